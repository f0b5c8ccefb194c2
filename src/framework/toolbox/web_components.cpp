/*
 * Sends web requests through a NetworkManager, one to count an install and one to fetch a text for
 * event listeners.
 */
#include "framework/toolbox/web_components.h"

#include "foundation/thread_util.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

constexpr char registeredKey[] = "DownloadCounter_Registrato";

}  // namespace

void DownloadCounter::OnStart()
{
    ThreadUtil::CallLater(*this, delay, [this] {
        // The key is tested only here; NuovoUtente does not look at it, so a direct call reports
        // again.
        if (urlFilePHP.empty() || Preferences::Current().Has(registeredKey)) return;
        networkManager_.CheckConnection([this] { NuovoUtente(); });
    });
}

void DownloadCounter::NuovoUtente()
{
    networkManager_.ScaricaValore(urlFilePHP);
    Preferences::Current().SetInt(registeredKey, 1);  // whatever the answer: better lost than counted twice
}

void ScaricaValoreInternet::ScaricaValore()
{
    // std::ref hands over the events themselves, not copies, so listeners added while the request
    // runs are reached too.
    networkManager_.ScaricaValore(urlValoreDaScaricare, std::ref(callbackSuccesso),
                                  std::ref(callbackFallimento));
}

void ScaricaValoreInternet::OnStart()
{
    if (onStart) ScaricaValore();
}

void ScaricaValoreInternet::OnActivated()
{
    if (onEnable) ScaricaValore();
}

}  // namespace lumidor
