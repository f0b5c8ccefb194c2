// A self-contained "rate this app" prompt that waits for enough launches and days. The menu has a flow of its
// own.
//
// The window's buttons call the four answers. All but "later" end the prompting for good.
#pragma once
#include <cstdint>
#include <string>

#include "framework/singleton.h"

namespace lumidor {

class ValutaApp : public Singleton<ValutaApp> {
public:
    struct ParametriMail {
        std::string mail, oggetto = "What I don't like", messaggio;
    };

    std::string linkPlayStoreAndroid;  // nothing opens while this, or the mail address, is empty
    ParametriMail parametriMail;
    int accensioniNecessarie = 15, giorniNecessari = 5;
    Ref<SceneObject> finestraValutazione;

    explicit ValutaApp(SceneObject& window) : finestraValutazione(window) {}

    bool shouldShow() const;
    bool ChiediValutazione();  // shows the window if it is time, and tells whether it is

    void ValutaYes();
    void ValutaNo();
    void ValutaDopo();  // not again in this run
    void SpedisciMail();

    void ApriMarket() const;
    static void CancellaSalvataggio();  // forgets the answer
    void OnStart() override;            // counts the launch

private:
    int accensioni_ = 0;
    std::int64_t dataPrimoAccesso_ = 0;  // in ticks of local time
    bool promptMostratoInQuestaSessione_ = false;
};

}  // namespace lumidor
