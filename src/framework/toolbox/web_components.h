// Components that make one web request. They send nothing while their address is empty.
#pragma once
#include "framework/toolbox/network_manager.h"
#include "platform/base/event.h"

namespace lumidor {

// Reports the first start of the app, once for each install.
class DownloadCounter : public Component {
public:
    std::string urlFilePHP =
        NetworkManager::AddressOf("/Games/VespinFramework/DownloadCounter/DownloadCounter.php");
    float delay = 4;  // real seconds after its start

    void NuovoUtente();
    void OnStart() override;

private:
    NetworkManager networkManager_{*this};
};

// Downloads a text and hands it to its events.
class ScaricaValoreInternet : public Component {
public:
    std::string urlValoreDaScaricare = NetworkManager::ConnectionTestAddress();
    bool onStart = false, onEnable = false;
    Event<const std::string&> callbackSuccesso, callbackFallimento;  // with the text, or the error

    void ScaricaValore();
    void OnStart() override;
    void OnActivated() override;

private:
    NetworkManager networkManager_{*this};
};

}  // namespace lumidor
