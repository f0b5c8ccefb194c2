/*
 * Checks that the models keep, bound and interpret their values, with clock, store, random seed
 * and cloud services under the control of each test. Several tests change a model, call
 * Container::Clear() and ask for the model again. The store outlives that clearing, so what comes
 * back has been read from it, and the model has to be fetched anew because the earlier reference
 * belongs to the old instance. The remote settings come from a fake service whose answers are
 * queued beforehand, and the test moves clock and frames until they arrive.
 */
#include "models/tests/models_test.h"

#include <thread>

#include "foundation/application_util.h"
#include "foundation/thread_util.h"
#include "models/cloud_services.h"
#include "models/game_user.h"
#include "models/global_ab_settings.h"
#include "models/minigame_settings.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "models/temporal_highscores.h"
#include "models/user.h"
#include "platform/app/app.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Clock::Advance counts in seconds, so a day is 24 * 60 * 60 of them.
constexpr double day = 86400;

struct Models : ModelsTest {};

TEST_F(Models, AreMadeOnceAndMayStandInForOthers)
{
    struct Lamp {
        virtual ~Lamp() = default;
        virtual int Light() = 0;
    };
    struct Lantern : Lamp {
        // Counts the loads during which the container handed back this very object. It ends at 1
        // only if Load ran once and the container already knew the instance while it was still
        // loading.
        int loaded = 0;
        void Load() { loaded += &Container::GetInstance<Lantern>() == this; }  // asks for itself meanwhile
        int Light() override { return loaded; }
    };
    // Lamp is abstract, so the container has nothing to make until a type is registered for it.
    EXPECT_THROW(Container::GetInstance<Lamp>(), std::logic_error);
    Container::RegisterSingleton<Lamp, Lantern>();
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's argument in two.
    EXPECT_THROW((Container::RegisterSingleton<Lamp, Lantern>()), std::logic_error);
    EXPECT_EQ(Container::GetInstance<Lamp>().Light(), 1);
    // Interface and implementation lead to one object. Two would mean two states, depending on
    // which type the caller asks for.
    EXPECT_EQ(&Container::GetInstance<Lamp>(), &Container::GetInstance<Lantern>());
}

TEST_F(Models, RememberTheUser)
{
    auto& user = User::instance();
    EXPECT_TRUE(user.haptic);
    EXPECT_EQ(user.targetedAds, std::nullopt);
    EXPECT_FALSE(user.startConsentGiven());
    EXPECT_EQ(user.firstAppVersionAsVersion(), std::vector({0, 0}));
    user.AppInstalled();
    // An unanswered question is not written at all, so "not asked yet" stays distinct from a
    // stored "no".
    EXPECT_FALSE(store.Has("User.targetedAds"));
    user.targetedAds = user.haptic = false;
    user.startConsentGivenAt = DateTime::Of(2026, 1, 2, 3, 4, 5);
    user.Save();
    EXPECT_EQ(store.GetText("User.startConsentGivenAt"), "2026-01-02 03:04:05Z");
    // The fallback 7 tells a stored 0 from a missing key, which would otherwise look the same.
    EXPECT_EQ(store.GetInt("User.haptic", 7), 0);

    Container::Clear();
    auto& again = User::instance();
    // The value has to come back as false and not as nullopt, or the player would count as never
    // having answered.
    EXPECT_EQ(again.targetedAds, false);
    EXPECT_EQ(again.firstAppVersion, ApplicationUtil::version);
    again.firstAppVersion = "abc";
    // Text that cannot be parsed gives the same 0, 0 as a version that was never set. Only the log
    // line tells the two apart.
    EXPECT_EQ(again.firstAppVersionAsVersion(), std::vector({0, 0}));
    EXPECT_THAT(log, Contains(HasSubstr("Cannot parse version: abc")));
}

TEST_F(Models, RememberSettingsLevelsAndFavourites)
{
    auto& settings = SettingsModel::instance();
    EXPECT_TRUE(settings.musicEnabled && settings.volume == 1);
    // A quarter has an exact binary form, so the stored float can be compared with equality.
    settings.volume = 0.25f;
    settings.musicEnabled = false;
    settings.Save();
    EXPECT_EQ(store.GetFloat("SettingsModel.volume"), 0.25f);

    int saved = 0;
    auto& game = GameUser::FindOrInitialize("92_FLOW");
    game.OnSaved.Add([&] { ++saved; });
    // Raising the level saves by itself: OnSaved fires once although the test never calls Save,
    // and the level is there again after the clearing below.
    game.IncreaseLevelNumber();
    EXPECT_EQ(&GameUser::FindOrInitialize("92_FLOW"), &game);
    EXPECT_EQ(saved, 1);

    auto& favorites = FavoriteGames::instance();
    favorites.AddFavoriteGameID("a");
    favorites.AddFavoriteGameID("x");
    favorites.AddFavoriteGameID("b");
    // Taking one out of the middle keeps the order of the others, in the stored text as well as in
    // the list read back.
    favorites.RemoveFavoriteGameID("x");
    EXPECT_EQ(store.GetText("FavoriteGames.FavoriteGameIDs"), "a, b");

    Container::Clear();
    EXPECT_EQ(SettingsModel::instance().volume, 0.25f);
    EXPECT_FALSE(SettingsModel::instance().musicEnabled);
    EXPECT_EQ(GameUser::FindOrInitialize("92_FLOW").levelNumber, 1);
    EXPECT_EQ(GameUser::FindOrInitialize("108_FILL").levelNumber, 0);
    EXPECT_THAT(FavoriteGames::instance().GetFavoriteGameIDs(), ElementsAre("a", "b"));
}

// The daily scores are stored newest first, one place for each day, and the clock decides which
// place is today's. Counting from the first call as day 0, scores are tracked on days 0, 1, 4, 32
// and 63.
TEST_F(Models, KeepTheBestScoresOfEachDay)
{
    auto& scores = TemporalHighscores::FindOrInitialize("G", 2);
    scores.TrackScore(0);
    // A score of 0 also makes an entry.
    EXPECT_EQ(store.GetText("TemporalHighscores.G.2.dailyScores"), "0");
    scores.TrackScore(5);
    Clock::Advance(day);
    scores.TrackScore(3);
    scores.TrackScore(2);
    // The 2 does not replace the better 3 of the same day, and yesterday's 5 still leads the week.
    EXPECT_EQ(std::tuple(scores.GetToday(), scores.GetWeek(), scores.GetAllTime()), std::tuple(3, 5, 5));

    Clock::Advance(3 * day);
    scores.TrackScore(4.5);
    // Days 2 and 3 passed without a score and are filled with zeros, so that a place in the list
    // keeps telling the age: 4.5 is from day 4, 3 from day 1 and 5 from day 0.
    EXPECT_EQ(store.GetText("TemporalHighscores.G.2.dailyScores"), "4.5,0,0,3,5");
    Clock::Advance(4 * day);
    // On day 8 the 5 is eight days old, which is too old for the week but not for the month. The
    // week's best is therefore 4.5, which this getter gives as the whole number 4.
    EXPECT_EQ(std::tuple(scores.GetToday(), scores.GetWeek(), scores.GetMonth()), std::tuple(0, 4, 5));
    Clock::Advance(24 * day);
    scores.TrackScore(1);
    EXPECT_EQ(scores.GetMonthAsDouble(), 4.5);  // the 5 is 32 days old
    Clock::Advance(31 * day);
    scores.TrackScore(1);
    // On day 63 even the score of day 32 is 31 days old, so everything before today drops out of
    // the list. The all-time score is kept under its own key and still knows the 5.
    EXPECT_EQ(store.GetText("TemporalHighscores.G.2.dailyScores"), "1");
    EXPECT_EQ(scores.GetAllTime(), 5);

    // An all-time score that is not finite or far too large is not believed. The best of the daily
    // scores takes its place, here the 1.
    for (auto* damaged : {"1e300", "nan"}) {
        store.SetText("TemporalHighscores.G.2.allTimeHighscore", damaged);
        Container::Clear();
        EXPECT_EQ(TemporalHighscores::FindOrInitialize("G", 2).GetAllTime(), 1) << damaged;
    }
    // One unreadable entry discards the whole list: the 7 in front of it is not kept, and today
    // counts as 0.
    store.SetText("TemporalHighscores.G.2.dailyScores", "7,x");
    store.Delete("TemporalHighscores.G.2.allTimeHighscore");
    // The key is deleted first because the value changes its type from text to integer. The
    // integer has to be read as well, or players with such an entry would lose their best score.
    store.SetInt("TemporalHighscores.G.2.allTimeHighscore", 12);  // as it was once stored
    Container::Clear();
    auto& damaged = TemporalHighscores::FindOrInitialize("G", 2);
    EXPECT_EQ(std::tuple(damaged.GetToday(), damaged.GetAllTime()), std::tuple(0, 12));
}

TEST_F(Models, AskForARatingNowAndThen)
{
    Container::RegisterSingleton<RateApp, LumidorRateApp>();
    int session = 1;
    bool adFree = false;
    // Both hooks are static and hold references to locals of this test. The session is read at
    // each call, so the loop below moves the model on just by counting up.
    RateApp::currentSession = [&] { return session; };
    RateApp::activateNoAdsInSession = [&] { adFree = true; };
    auto& rating = RateApp::instance();
    std::vector<std::pair<int, int>> asked;  // session and chance
    for (; session <= 30; ++session)
        for (int chance = 1; chance <= 3; ++chance)
            if (rating.Trigger()) asked.emplace_back(session, chance);
    // The question comes at the second chance of session 2 and then every ten sessions. Chances in
    // between are counted too, which makes 30 * 3 = 90.
    EXPECT_THAT(asked, ElementsAre(std::pair(2, 2), std::pair(12, 2), std::pair(22, 2)));
    EXPECT_EQ(store.GetInt("RateApp.triggersCount"), 90);

    rating.NoteRated();
    EXPECT_TRUE(adFree);
    // Session 32 would be the next in the rhythm of 2, 12 and 22. Once rated, the model neither
    // asks nor goes on counting.
    session = 32;
    EXPECT_FALSE(rating.Trigger() || rating.Trigger());
    EXPECT_EQ(rating.triggersCount, 90);
    // The hooks outlive the test while the locals they refer to do not, so harmless ones take
    // their place.
    RateApp::currentSession = [] { return 1; };
    RateApp::activateNoAdsInSession = [] {};
}

// --- A/B values of the app -------------------------------------------------------------------------

TEST_F(Models, DrawTheAppsVariantsWithinTheirBounds)
{
    // One draw proves little about bounds, so 200 seeds each start with nothing stored and with
    // new models. Without both steps the later rounds would only read back the first draw.
    for (int i = 0; i < 200; ++i) {
        Random::SetRunSeed(i);
        store.DeleteAll();
        Container::Clear();
        auto& settings = GlobalAbSettings::Instance();
        EXPECT_GT(settings.StatisticsFor2p(), 0);
        EXPECT_LT(settings.NumberDropAutoFallDefaultAbValue(), 2);
        EXPECT_EQ(settings.Values().GetAbSetting(12), -1);
        EXPECT_LT(MinigameSettings::Instance().Z248EnableXHardAbValue(), 2);
    }
    // A returning player keeps the stored values.
    store.SetText("Model.MainView_global_ab.values2",
                  "zA" + std::string(27, 'A') + "B" + std::string(12, 'A') + "E" + std::string(10, 'A'));
    Container::Clear();
    // The draws above were always greater than 0 here and less than 2 in the next line. The 0 and
    // the 3 therefore show that the stored text was read and nothing was drawn anew.
    EXPECT_EQ(GlobalAbSettings::Instance().StatisticsFor2p(), 0);
    EXPECT_EQ(GlobalAbSettings::Instance().NumberDropAutoFallDefaultAbValue(), 3);
}

TEST_F(Models, TellWhatTheAppsVariantsMean)
{
    using Tokens = GlobalAbSettings::TokenBehaviourType;
    auto& settings = GlobalAbSettings::Instance();
    // Overrides one value and hands back the same settings. Overrides add up in the course of the
    // test, so the order of the lines below matters.
    auto with = [&](int index, int value) -> GlobalAbSettings& {
        settings.Values().OverrideValue(index, value);
        return settings;
    };
    EXPECT_TRUE(settings.HapticsEnabledByDefault());
    EXPECT_FALSE(settings.UseKeyboardTapForLightFeedback());
    EXPECT_TRUE(settings.BeLenientInCancelingDueToScrollStart());
    EXPECT_EQ(settings.ShowMiniGameSettingsHint(), 5);
    EXPECT_EQ(with(22, 2).ShowMiniGameSettingsHint(), 2);
    // Index 22 still holds 2 from the line before, so index 44 takes precedence when both are set.
    EXPECT_EQ(with(44, 3).ShowMiniGameSettingsHint(), 3);
    EXPECT_EQ(with(37, 0).TokenBehaviour(), Tokens::AlwaysShowPopup);
    EXPECT_EQ(with(37, 2).TokenBehaviour(), Tokens::OnlyOnceInSession);
    EXPECT_EQ(with(37, 24).TokenBehaviour(), Tokens::Never);
    EXPECT_FALSE(settings.ShowTutorialFirstTime());
    EXPECT_TRUE(with(13, 1).ShowTutorialFirstTime());
    // Index 13 is still 1 here: a 2 at index 17 switches the tutorial off in spite of it, and a 3
    // lets it appear again.
    EXPECT_FALSE(with(17, 2).ShowTutorialFirstTime());
    EXPECT_TRUE(with(17, 3).ShowTutorialFirstTime());
    EXPECT_EQ(with(14, 5).MoveBlockPuzzleUpAmount(), 5);
    // Up to 5 the amount equals the value, but 6 stands for 8, so the value cannot simply be
    // passed on as the amount.
    EXPECT_EQ(with(14, 6).MoveBlockPuzzleUpAmount(), 8);
    EXPECT_FALSE(with(46, 4).DefaultToEnglish(Language::French));
    EXPECT_TRUE(with(46, 9).DefaultToEnglish(Language::French));
    // Index 46 still holds the 9 that turned French players to English. German is not affected by
    // it.
    EXPECT_FALSE(settings.DefaultToEnglish(Language::German));
    EXPECT_TRUE(with(27, 1).Doing2pStats(true));
    EXPECT_FALSE(settings.Doing2pStats(false));
    EXPECT_TRUE(with(47, 7).NoQuitForBetweenLevelAds());
    EXPECT_FALSE(with(47, 5).NoQuitForBetweenLevelAds());  // no such device here

    // Only the number after the system's name counts, not the API level behind it. A number in the
    // name of another system gives -1, as does a text without any.
    for (auto [os, version] : {std::pair("Android OS 13 / API-33 (TP1A)", 13),
                               {"android os x", -1},
                               {"Debian GNU/Linux 12", -1},
                               {"", -1}})
        EXPECT_EQ(GlobalAbSettings::AndroidVersionIn(os), version) << os;
}

TEST_F(Models, KeepWhatPlayersSwitchInGames)
{
    // Both entries have to be stored before the settings are first asked for, because they stand
    // for a player who has been here before.
    store.SetText("TemporalHighscores.23_DAMA.1.allTimeHighscore", "3");
    store.SetText("Model.57_DOTSBOXES_ab.values2", "AA");
    auto& settings = MinigameSettings::Instance();
    auto& values = settings.Values();
    EXPECT_EQ(settings.AbSettingValForCheckersTakesForced(), -1);  // played before
    EXPECT_TRUE(settings.CheckersTakesForced && settings.LudoFourToWin && settings.FreecellAutoMove);
    EXPECT_FALSE(settings.PoolUseGuideline);
    EXPECT_FALSE(settings.DotsBoxesAutocomplete || settings.UnblockUseCarsLook || settings.LudoAutoRollDice);
    // As long as the player has not touched the switch, it follows the variant. The assignment
    // below then outweighs the variant for good.
    values.OverrideValue(9, 3);
    EXPECT_FALSE(settings.LudoFourToWin);
    settings.LudoFourToWin = true;
    Container::Clear();
    EXPECT_TRUE(MinigameSettings::Instance().LudoFourToWin);
    // The variant's default is still false after the reload, so the true above comes from the
    // player's stored choice.
    EXPECT_FALSE(MinigameSettings::Instance().LudoFourToWin.Default());
    EXPECT_EQ(store.GetInt("Model.MinigameSettings.ludo_fourToWin"), 1);
}

TEST_F(Models, TellWhatTheGamesVariantsMean)
{
    auto& settings = MinigameSettings::Instance();
    auto& values = settings.Values();
    // With -1 at all three indices no variant has a say, which leaves the plain curve 12.
    for (int index : {3, 4, 6}) values.OverrideValue(index, -1);
    EXPECT_EQ(settings.WaterSortDifficultyCurve(), 12);
    // Each row builds on the ones before. With index 3 left at 0, which alone gave curve 3, a 2 at
    // index 4 gives 14, so index 4 outweighs index 3. Likewise 9 at index 6 gives 17 although
    // index 4 still holds 0.
    for (auto [index, value, curve] :
         {std::tuple(3, 20, 14), {3, 0, 3}, {4, 2, 14}, {4, 0, 10}, {6, 3, 10}, {6, 9, 17}}) {
        values.OverrideValue(index, value);
        EXPECT_EQ(settings.WaterSortDifficultyCurve(), curve) << index << " " << value;
    }
    // A missing variant and the value 9 both end at the same set of buttons.
    for (auto [value, buttons] : {std::pair(-1, PowerButtonsAvailable::UndoRefreshHint),
                                  {1, PowerButtonsAvailable::None},
                                  {2, PowerButtonsAvailable::UndoHammer},
                                  {6, PowerButtonsAvailable::UndoHammerHint},
                                  {9, PowerButtonsAvailable::UndoRefreshHint}}) {
        values.OverrideValue(19, value);
        EXPECT_EQ(settings.PowerButtonsAvailable(), buttons) << value;
    }
    // The function is asked at each query, so the new value at index 22 takes effect without
    // registering it again.
    MinigameSettings::SetGameHasExtraHard("CHESS", [&] { return settings.ChessEnableXHard(); });
    values.OverrideValue(22, 0);
    EXPECT_FALSE(settings.GameHasExtraHard("CHESS") || settings.GameHasExtraHard("59_SUDOKU"));
    values.OverrideValue(22, 1);
    EXPECT_TRUE(settings.GameHasExtraHard("CHESS") && settings.GameHasExtraHard("125_AMAZE"));
}

TEST_F(Models, ForgetProgressOnce)
{
    auto& settings = MinigameSettings::Instance();
    // The offer depends on a value of the global settings, not on one of the games.
    GlobalAbSettings::Instance().Values().OverrideValue(43, 1);
    auto offered = [&](int level) {
        return settings.ShouldShowProgressReset("92_FLOW", Difficulty::Hard, level);
    };
    EXPECT_TRUE(offered(2));
    // At level 1 there is no progress worth resetting, so the offer starts at level 2.
    EXPECT_FALSE(offered(1));
    settings.AddPendingProgressReset("92_FLOW", Difficulty::Hard);
    // A reset that is already pending is not offered a second time.
    EXPECT_FALSE(offered(2));
    EXPECT_FALSE(settings.HasPendingProgressReset("92_FLOW", Difficulty::Easy, true));
    // Passing true takes the pending reset away with the answer, so the same question is answered
    // with no the next time. Asking for another difficulty, as above, leaves it in place.
    EXPECT_TRUE(settings.HasPendingProgressReset("92_FLOW", Difficulty::Hard, true));
    EXPECT_FALSE(settings.HasPendingProgressReset("92_FLOW", Difficulty::Hard, true));
}

// --- remote settings -------------------------------------------------------------------------------

struct ServicesOnTheWeb : CloudServices {
    std::map<std::string, std::string> values, userProperties;
    std::deque<FetchResult> answers;  // of the next fetches
    FetchResult last;
    int fetches = 0;

    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer({}); }
    void FixDependencies(std::function<void()> done) override { done(); }
    // Calls done on another thread, as a real service may, but waits for that thread, so the
    // outcome does not depend on timing. The result is stored first because done may ask for
    // LastFetch. Each fetch uses up one entry of answers, so a test has to queue as many as it
    // expects.
    void Fetch(Done done) override
    {
        ++fetches;
        last = answers.front();
        answers.pop_front();
        std::thread(done).join();
    }
    FetchResult LastFetch() const override { return last; }
    void LogEvent(const std::string&, const Json&) override {}
    // A key without a value gives nullopt, which lets the settings tell "not sent" from an empty
    // text.
    std::optional<std::string> FetchedValue(const std::string& key) override
    {
        auto found = values.find(key);
        return found == values.end() ? std::nullopt : std::optional(found->second);
    }
    void SetUserProperty(const std::string& name, const std::string& value) override
    {
        userProperties[name] = value;
    }
    void ReportLine(const std::string&) override {}
    void ReportException(const std::string&) override {}
};

using enum CloudServices::FetchStatus;

struct RemoteSettings : ModelsTest {
    RemoteSettings()
    {
        ThreadUtil::Initialize();
        app.RunFrame();
        LumidorRemoteConfig::cloudServices = [this](auto use) { use(&services); };
    }
    // The static hook holds a pointer to this fixture and has to go before the services do.
    ~RemoteSettings() override { LumidorRemoteConfig::cloudServices = {}; }

    App app;
    ServicesOnTheWeb services;
    LumidorRemoteConfig& config = LumidorRemoteConfig::instance();
};

TEST_F(RemoteSettings, ArriveAndStay)
{
    services.answers = {{Success}};
    services.values = {{"adsInterstitialsInterval", "45"},
                       {"adsInGameInterstitialsInterval", "2.5"},
                       {"adsInGameInterstitialsInitialDelay", "2147483647"},
                       {"anrWatcherTimeout", "soon"},
                       {"testGroup", "blue"},
                       {"trackingsHttpEventSamplings", R"({"*":10,"0.0.1":3})"},
                       {"abSettingsServerOverrides", "Global:a:37:v1"}};
    auto& variants = GlobalAbSettings::Instance();
    // The 9 differs from the 1 sent by the server, so the check further down shows that the
    // server's override wins.
    variants.Values().OverrideValue(37, 9);
    config.Initialize();
    // The fetch has already been answered on its own thread, but the values are taken over only
    // when the app runs a frame.
    EXPECT_FALSE(config.initialized());
    Clock::Advance(1.5);
    app.RunFrame();
    EXPECT_TRUE(config.initialized());
    EXPECT_GE(config.initializationDelay(), 1.5f);
    EXPECT_EQ(config.adsInterstitialsInterval, 45);
    EXPECT_EQ(config.adsInGameInterstitialsInterval, 2.5f);
    // Huge numbers are cut off at 1e9. Further down, a key that was not sent keeps its default of
    // 128, and "soon", which is no number, gives 0.
    EXPECT_EQ(config.adsInGameInterstitialsInitialDelay, 1e9f);
    EXPECT_EQ(config.adsMinFreeRam, 128);
    EXPECT_EQ(config.anrWatcherTimeout, 0);
    // The sampling is the 10 listed under the asterisk, not the 3 listed for version 0.0.1.
    EXPECT_EQ(config.trackingsHttpEventSampling, 10);
    EXPECT_EQ(services.userProperties["test_group"], "blue");
    EXPECT_EQ(variants.Values().GetAbSetting(37), 1);
    config.Initialize();
    EXPECT_THAT(log, Contains(HasSubstr("Initialize already started!")));

    Container::Clear();
    // The new instance has not fetched anything, so the 45 comes from the store.
    EXPECT_EQ(LumidorRemoteConfig::instance().adsInterstitialsInterval, 45);
    EXPECT_EQ(Preferences::Current().GetInt("LumidorRemoteConfig.trackingsHttpEventSampling"), 10);
}

TEST_F(RemoteSettings, AreAskedForAgainAfterAFailure)
{
    // The number beside Throttled is the wait in seconds. The 5 is raised to about 30: after 29
    // seconds there is still one fetch, after 31 there are two. The 60 is kept, so the third fetch
    // follows only between 58 and 61 seconds later.
    services.answers = {{Throttled, 5}, {Throttled, 60}, {Success}};
    config.Initialize();
    app.RunFrame();
    EXPECT_TRUE(config.retryingInitialize());
    app.RunFor(29);
    EXPECT_EQ(services.fetches, 1);
    app.RunFor(2);
    EXPECT_EQ(services.fetches, 2);
    app.RunFor(58);
    EXPECT_TRUE(config.retryingInitialize());
    app.RunFor(3);
    EXPECT_TRUE(config.initialized());
}

TEST_F(RemoteSettings, AreLookedAtAgainWhileTheFetchIsPending)
{
    services.answers = {{Pending}};
    config.Initialize();
    app.RunFor(7);
    EXPECT_FALSE(config.initialized() || config.retryingInitialize());
    // The result changes without a new fetch. The settings find it by looking at LastFetch again,
    // which the single fetch counted below confirms.
    services.last = {Success};
    app.RunFor(3);
    EXPECT_TRUE(config.initialized());
    EXPECT_EQ(services.fetches, 1);
}

TEST_F(RemoteSettings, AreDoneWithoutWhenNobodyAnswers)
{
    LumidorRemoteConfig::cloudServices = {};
    config.Initialize();
    // Without services there is nothing to wait for, so no retry is planned either.
    EXPECT_FALSE(config.initialized() || config.retryingInitialize());
    EXPECT_THAT(log, Contains(HasSubstr("CloudServices not available!")));
}

TEST_F(RemoteSettings, NameExpiredVersions)
{
    std::string own = ApplicationUtil::version;
    // The entries are separated by commas and one match is enough. A bare version means equality,
    // and "<" excludes the version itself. In the fifth row 0.9.0 does not decide it, but the
    // version lies below 99.0.0. An entry that is no version matches nothing.
    for (auto [versions, expired] : {std::pair(std::string(), false),
                                     {own, true},
                                     {"= " + own, true},
                                     {"<" + own, false},
                                     {"0.9.0, <99.0.0", true},
                                     {"x, 0.1.0", false}}) {
        config.expiredVersions = versions;
        EXPECT_EQ(config.isAppVersionExpired(), expired) << versions;
    }
}

}  // namespace
}  // namespace lumidor
