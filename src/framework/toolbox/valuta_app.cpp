/*
 * Decides when to ask for a rating and carries out the answer. OnStart loads the launch count and
 * the first date, shouldShow weighs them against the thresholds, and ChiediValutazione opens the
 * window. An answer is kept in Preferences across runs, while a postponement lives only in this
 * object.
 */
#include "framework/toolbox/valuta_app.h"

#include "foundation/application_util.h"
#include "foundation/text/texts.h"
#include "foundation/time/date_time.h"
#include "framework/transition.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

constexpr char answeredKey[] = "ValutaApp_promptValutaMostrato";
constexpr char launchesKey[] = "ValutaApp_accensioni";
constexpr char firstLaunchKey[] = "ValutaApp_dataPrimoAccesso";

}  // namespace

void ValutaApp::OnStart()
{
    auto& store = Preferences::Current();
    // After an answer the counters stay at 0 for this run, so with the default thresholds
    // CancellaSalvataggio brings the prompt back after a restart at the earliest.
    if (store.Has(answeredKey)) return;
    // The very first launch counts only from the next one on, so that it never prompts.
    if (store.Has(launchesKey)) accensioni_ = store.GetInt(launchesKey) + 1;
    store.SetInt(launchesKey, std::max(accensioni_, 1));
    std::int64_t now = DateTime::Now().ticks;
    // A missing or unreadable date falls back to now, which starts the waiting days afresh.
    dataPrimoAccesso_ = ParseNumber<std::int64_t>(store.GetText(firstLaunchKey)).value_or(now);
    store.SetText(firstLaunchKey, NumberText(dataPrimoAccesso_));
    store.FlushSoon();
}

bool ValutaApp::shouldShow() const
{
    if (Preferences::Current().Has(answeredKey) || promptMostratoInQuestaSessione_) return false;
    // With the defaults, launch 15 is the first to qualify (14 stored plus 1), provided five full
    // days have passed.
    return accensioni_ >= accensioniNecessarie &&
           DateTime::Now().ticks - dataPrimoAccesso_ >= giorniNecessari * DateTime::ticksPerDay;
}

bool ValutaApp::ChiediValutazione()
{
    if (!shouldShow()) return false;
    Appear(finestraValutazione);
    return true;
}

void ValutaApp::ValutaNo()
{
    Preferences::Current().SetInt(answeredKey, 1);
    // The window is destroyed in the callback, so that a closing animation can finish first.
    Disappear(finestraValutazione, [window = finestraValutazione] { window->Destroy(); });
}

void ValutaApp::ValutaYes()
{
    ValutaNo();
    ApriMarket();
}

void ValutaApp::ValutaDopo()
{
    promptMostratoInQuestaSessione_ = true;
    Disappear(finestraValutazione);
}

void ValutaApp::SpedisciMail()
{
    // Ends the prompting even when there is no address to write to.
    ValutaNo();
    auto& [mail, subject, body] = parametriMail;
    if (mail.empty()) return;
    ApplicationUtil::OpenURL("mailto:" + mail + "?subject=" + PercentEncoded(subject) +
                             "&body=" + PercentEncoded(body));
}

void ValutaApp::ApriMarket() const
{
    if (!linkPlayStoreAndroid.empty()) ApplicationUtil::OpenURL(linkPlayStoreAndroid);
}

void ValutaApp::CancellaSalvataggio()
{
    Preferences::Current().Delete(answeredKey);
}

}  // namespace lumidor
