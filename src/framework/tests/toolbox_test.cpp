/*
 * Checks helpers for random points and boxes, number draws, scene loading, text formats, saved
 * values, members reached by name, conditions and web calls. The fixture offers a Ship whose
 * members are exposed by name and a collector of reported lines, so a test can tell a failure that
 * is reported from one that passes in silence. Web tests talk to a server they start themselves
 * and wait in real time, while the app's clock is moved by hand.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"
#include "foundation/tests/temp_folder.h"
#include "framework/singleton.h"
#include "framework/toolbox/conditions.h"
#include "framework/toolbox/randomizer_non_ripete.h"
#include "framework/toolbox/save_manager.h"
#include "framework/toolbox/scene_loader.h"
#include "framework/toolbox/scene_tools.h"
#include "framework/toolbox/shapes.h"
#include "framework/toolbox/versione.h"
#include "framework/toolbox/web_components.h"
#include "platform/base/clock.h"
#include "platform/os/system.h"
#include "platform/store/preferences.h"
#include "platform/tests/web_server.h"

namespace lumidor {
namespace {

using namespace VespinFramework;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// shots is not exposed: it counts the calls of Fire. escort may point to another Ship, which lets
// a path such as escort.lives go on into that one.
struct Ship : Component, NamedMembers {
    int lives = 3, shots = 0;
    float speed = 1.5f;
    bool ready = true;
    std::string state = "Idle";
    Ref<Ship> escort;

    Ship() : NamedMembers("Ship")
    {
        Expose("lives", lives);
        Expose("speed", speed);
        Expose("ready", ready);
        Expose("state", state);
        Expose("escort", escort);
        Expose("Fire", [this] { ++shots; });
    }
};

struct Toolbox : testing::Test {
    Toolbox()
    {
        Clock::SetByHand();
        SetNetworkReachable(true);
    }
    ~Toolbox() override
    {
        // host is static and would lead later tests to a server that is gone.
        NetworkManager::host.clear();
        SetNetworkReachable({});
        Clock::FollowMachine();
    }
    // Requests take real time.
    void RunUntil(const std::function<bool()>& done)
    {
        // At least 2 ms of real time and 0.02 s of app time pass in a round, so a hanging request
        // is given up after 20 s or more. The ASSERT below leaves only this helper, not the test
        // that called it.
        for (int i = 0; i < 10'000 && !done(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            app.RunFor(0.02);
        }
        ASSERT_TRUE(done());
    }
    App app;
    Ship& ship = app.Scene().Add("Ship").With<Ship>();
    ReportLines written;
};

TEST_F(Toolbox, RandomPositionsKeepApartAndGiveUpWithoutRoom)
{
    Box box(Vec3{4, 4, 0}, Vec3{-4, -4, 0});
    EXPECT_EQ(box.Clampa({9, 1, 2}), (Vec3{4, 1, 0}));
    auto positions = RandomInsideBox(6, 1.5f, box);
    ASSERT_EQ(positions.size(), 6u);
    for (auto& one : positions) {
        EXPECT_TRUE(IsInside(one, box));
        // The point itself is at distance 0 and counts too, so 1 means that no other is nearer
        // than 1.5.
        EXPECT_EQ(std::ranges::count_if(positions, [&](Vec3 other) { return Distance(one, other) < 1.5f; }),
                  1);
    }
    EXPECT_EQ(RandomOnSphere(6, 3, Sfera{}).size(), 1u);
    EXPECT_FALSE(IsInside({1, 0, 0}, Sfera{}, false));
}

TEST_F(Toolbox, ABoxFollowsWhatDefinesIt)
{
    Box corners(Vec3{3, 0, 5}, Vec3{1, 2, 4});
    EXPECT_EQ(corners.centro(), (Vec3{2, 1, 4.5f}));
    corners.verticeAngoloUno.x = -1;
    // The box takes up the moved corner here; x then runs from -1 to 1, and -5 is clamped to -1.
    corners.Aggiorna();
    EXPECT_EQ(ClampBox({-5, 1, 4}, corners).x, -1);

    Box objects(app.Scene(), ship.object);
    ship.object.SetAt({6, 2});
    objects.Aggiorna();
    EXPECT_EQ(objects.GetDimensioni(), (Vec3{6, 2, 0}));
}

TEST_F(Toolbox, DrawsEveryNumberOnceInACycleAndNoneTwiceInARow)
{
    RandomizerNonRipete numbers(5, 8);
    for (int cycle = 0, last = 0; cycle < 30; ++cycle) {
        std::vector drawn{numbers.Estrai(), numbers.Estrai(), numbers.Estrai()};
        EXPECT_THAT(drawn, UnorderedElementsAre(5, 6, 7));
        // Compares with the last number of the cycle before and stores this cycle's last in one
        // step. The starting 0 cannot be drawn, so the first cycle passes.
        EXPECT_NE(drawn[0], std::exchange(last, drawn[2]));
    }
    RandomizerNonRipete single(2, 3);
    // The upper bound is excluded, so 2 is the sole number and a repeat has to be allowed: 2 + 2 =
    // 4.
    EXPECT_EQ(single.Estrai() + single.Estrai(), 4);
}

TEST_F(Toolbox, ALoadedSceneWaitsToBeLetInAndReplacesTheLast)
{
    struct Score : Singleton<Score> {};
    for (auto name : {"First", "Second"})
        RegisterScene(name, [](SceneObject& scene) { scene.Add("Managers").Add("Score").With<Score>(); });
    CaricaScena("First");
    Ref<Score> score = Score::Instance();
    auto loader = CaricaScenaAsync("Second", ship);
    bool refused = false;
    // Asked before the scene is loaded, so the second callback is called within the call.
    loader->AttivaScena({}, [&] { refused = true; });
    EXPECT_TRUE(refused);
    app.RunFor(0.1);
    ASSERT_TRUE(loader->ScenaCaricata());
    EXPECT_FALSE(app.Scene().Child("Second")->IsActive());
    loader->AttivaScena();
    app.RunFor(0.1);
    EXPECT_TRUE(app.Scene().Child("Second")->IsActive());
    EXPECT_EQ(app.Scene().Child("First"), nullptr);
    EXPECT_THAT(FindObjectsOfTypeAll<Ship>(), ElementsAre(&ship));
    EXPECT_THAT(FindObjectsOfTypeAll<Score>(), ElementsAre(score.get())) << "singletons outlast their scene";

    CaricaScena("First");  // with one more, which is not needed
    UnloadScena("First");
    app.RunFor(0.1);
    // The singleton kept its Managers object when its scene went. The scene loaded again brought a
    // second one, which must not stay.
    EXPECT_EQ(std::ranges::count(app.Scene().Children(), "Managers", &SceneObject::name), 1);
}

TEST_F(Toolbox, PacketsDatesAndVersionsAsTexts)
{
    EXPECT_EQ(ConvertiInStringa("score", 5, false), R"({"chiave":"score","valore":5})");
    // true chooses the alphabet for addresses; the standard one would give fn5+Pz8/ here.
    EXPECT_EQ(ToBase64("~~~???", true), "fn5-Pz8_");
    EXPECT_EQ(FromBase64("fn5-Pz8_", true), "~~~???");
    EXPECT_EQ(Replace(",a,;b;", ",;", "-"), "a-b");
    EXPECT_EQ(ToDateTime("05/03/2024"), DateTime::Of(2024, 3, 5));
    EXPECT_THROW(ToDateTime("31/02/2024"), std::invalid_argument);
    // Counted in steps of 100 ns since the start of 1601, as Windows file times are.
    EXPECT_EQ(JsonDateTime(DateTime::Of(1970, 1, 1)).value, 116'444'736'000'000'000);
    EXPECT_LT(Versione("1.9.5"), Versione("1.10"));
    EXPECT_EQ(Versione("2.x.3.4").ToString(), "2.0.3");
}

TEST_F(Toolbox, TheFileStoreStaysInItsFolder)
{
    TempFolder folder;
    SaveManager::Inizializza(TipoPercorsoSalvataggio::Manuale, folder.path);
    EXPECT_EQ(SaveManager::Carica<int>("score"), 0);
    SaveManager::Salva("score", 5);
    EXPECT_EQ(SaveManager::Carica<int>("score"), 5);
    EXPECT_TRUE(SaveManager::Cancella("score", false));
    EXPECT_FALSE(SaveManager::Esiste("score", false));

    // The name leads out of the folder and is refused. With both flags set the value is kept after
    // all, but not as out.dat inside the folder, and CancellaTutto removes it as well.
    EXPECT_FALSE(SaveManager::Salva("../out", 1));
    EXPECT_TRUE(SaveManager::Salva("../out", 1, true, true));
    EXPECT_TRUE(SaveManager::Esiste("../out"));
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/out.dat"));
    SaveManager::CancellaTutto();
    EXPECT_FALSE(SaveManager::Esiste("../out"));
}

TEST_F(Toolbox, MembersAreReachedByName)
{
    SendMessage("Ship.Fire");
    EXPECT_EQ(ship.shots, 1);
    ship.escort = ship.object.Add("Escort").With<Ship>();
    ship.escort->lives = 7;
    EXPECT_EQ(SendMessage<float>("escort.lives", &ship), 7);
    EXPECT_EQ(SendMessage<std::string>("escort.lives", &ship), "7");
    ship.state = "12";
    EXPECT_EQ(SendMessage<int>("state", &ship), 12);
    ship.state = "True";
    EXPECT_TRUE(SendMessage<bool>("state", &ship));
    EXPECT_THAT(written, IsEmpty());
    ship.state = "99999999999";
    EXPECT_EQ(SendMessage<int>("state", &ship), 0) << "too large";
    EXPECT_FALSE(SendMessage("escort.escort.lives", &ship));
    // One line for the number too large for an int, one for the escort's own escort, which is
    // empty.
    EXPECT_EQ(written.size(), 2u);
}

TEST_F(Toolbox, ConditionsGoFromLeftToRightAndMissingMembersAreFalse)
{
    for (auto holds : {"ready && lives >= 3", "speed < 1.6f", "!ready || state == \"Idle\""})
        EXPECT_TRUE(ControllaCondizione(holds, &ship)) << holds;
    // && does not bind tighter than ||: (ready || ready) && lives > 3 is false with 3 lives, where
    // C++ precedence would give true.
    EXPECT_FALSE(ControllaCondizione("ready || ready && lives > 3", &ship));
    EXPECT_THAT(written, IsEmpty());
    for (auto logged : {"!missing", "ready || missing", "missing && lives > 3 || ready"}) {
        EXPECT_TRUE(ControllaCondizione(logged, &ship)) << logged;
        EXPECT_FALSE(written.Take().empty()) << logged;
    }
    // A comparison that cannot be made is false even with !=, and leaves a report.
    for (auto logged : {"", "ready && missing", "missing == 5", "missing != 5", "lives != speed",
                        "state < \"Z\"", "lives != 1x"}) {
        EXPECT_FALSE(ControllaCondizione(logged, &ship)) << logged;
        EXPECT_FALSE(written.Take().empty()) << logged;
    }
}

TEST_F(Toolbox, AFormIsEncodedAndAFailureFreesTheManager)
{
    WebServer server([](auto& path, auto& request) {
        return WebServer::Reply(path == "/echo" ? "200 OK" : "404 No", request);
    });
    NetworkManager network(ship);
    std::string answer, error;
    network.CaricaValore(server.base + "/gone", "x", {}, [&](auto& text) { error = text; });
    RunUntil([&] { return !error.empty(); });
    network.CaricaValore(server.base + "/echo", "a&b é", [&](auto& text) { answer = text; });
    RunUntil([&] { return !answer.empty(); });
    EXPECT_THAT(answer, EndsWith("ValoreCaricato=a%26b%20%C3%A9"));

    // No frames are run before the check: a missing address is refused within the call.
    network.ScaricaValore("", {}, [&](auto& text) { error = text; });
    EXPECT_EQ(error, "No address");
}

TEST_F(Toolbox, TheFirstStartIsReportedAfterAConnectionTest)
{
    std::atomic<int> tests = 0, reports = 0;
    WebServer server([&](auto& path, auto&) {
        ++(path.ends_with(".php") ? reports : tests);
        return WebServer::Reply("200 OK");
    });
    NetworkManager::host = server.base;
    ship.object.With<DownloadCounter>();
    RunUntil([&] { return reports == 1; });
    EXPECT_EQ(tests, 1);
    EXPECT_TRUE(Preferences::Current().Has("DownloadCounter_Registrato"));
}

TEST_F(Toolbox, AValueIsDownloadedOnceAtATime)
{
    std::atomic<int> requests = 0;
    WebServer server([&](auto&, auto&) { return WebServer::Reply("200 OK", std::to_string(++requests)); });
    auto& download = ship.object.With<ScaricaValoreInternet>();
    std::string value;
    download.callbackSuccesso.Add([&](auto& text) { value = text; });
    download.urlValoreDaScaricare = server.base + "/value.txt";
    download.ScaricaValore();
    // Comes while the first request is still running and is dropped. The server numbers its
    // answers, so a second request would show in value or in requests.
    download.ScaricaValore();
    RunUntil([&] { return !value.empty(); });
    EXPECT_EQ(value, "1");
    EXPECT_EQ(requests, 1);
}

}  // namespace
}  // namespace lumidor
