// What the app shows around a game: power buttons, the scores of the top bar, and how games end.
#include "framework/button.h"
#include "framework/tween/tween.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/results/two_player_result.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/tutorial/tutorial_popup_view.h"
#include "gameframework/widgets/game_level.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/turn.h"
#include "games/dev/gallery/game.h"
#include "games/dev/gallery/pages.h"
#include "models/global_ab_settings.h"
#include "models/popups/popup_manager.h"
#include "models/rate_app_popup_view.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/layout.h"

namespace lumidor::gallery {
namespace {

// Where a tile shows something over the whole screen. What it made before goes.
class Stage : public Component {
public:
    // Starts a tile's turn with an empty stage. The new object is inactive, so that its component
    // can be set up before it appears; callers go on with SetActive or with the component's own
    // Show.
    SceneObject& Clear()
    {
        object.DeleteAllChildren();
        return object.Add("Exhibit", {.anchor = Anchors::Fill, .active = false});
    }
    // Hands out the cleaning as a callback, for buttons. It holds a bare pointer to the stage and
    // must not be called once the stage is gone. To clean at once, call the result too, as in
    // stage.Close()().
    std::function<void()> Close()
    {
        return [this] { object.DeleteAllChildren(); };
    }
};

// One static object, filled with the same values at each call, so the reference stays valid for
// callbacks that run later.
const GameInfo& SampleGame()
{
    static GameInfo game;
    game.id = "GALLERY";
    game.title = "Gallery";
    game.gameIcon = "star";
    game.isTwoPlayer = true;
    game.gameColor = Palette::honey;
    return game;
}

// Gives the tile no place or size: the Grid that AddEnds puts on the parent lays it out.
void AddTile(SceneObject& grid, const std::string& name, std::function<void()> onTap)
{
    auto& tile = grid.Add(name);
    tile.With<Shape>(Palette::card, 32, 8);
    tile.Add("Label", {.size = {290, 60}}).With<Text>(name, TextStyle{.size = 40});
    tile.With<WButton>(std::move(onTap));
}

void AddPowerButtons(SceneObject& room)
{
    float x = 56;
    // Each call moves x on, so the order of the calls below is the order on the screen. Seven
    // buttons with margins of 56 stand (984 - 112) / 6, about 145, apart: the first at 56, the
    // last at 928.
    auto add = [&](PowerButtonLook look) -> PowerButton& {
        auto& button = AddPowerButton(room, look.label, look, {.at = {x, -56}, .anchor = Anchors::TopLeft});
        x += (exhibitWidth - 112) / 6;
        return button;
    };
    add({.icon = "undo", .label = "Undo"});
    add({.icon = "hint", .label = "Hint"}).SetNumber(3);
    add({.icon = "shuffle", .label = "Shuffle"}).SetNumber(0);
    add({.icon = "eraser", .label = "Sweep"}).SetCanRedoForFree();
    add({.icon = "lock", .label = "Unlock"}).SetLocked(true);
    auto& inactive = add({.icon = "hint", .label = "Hint"});
    inactive.SetNumber(2);
    inactive.SetInactive(true);
    add({.icon = "hint", .label = "Hint"}).SetProcessing(true);
}

// These hang themselves below the upper edge of a screen.
void AddScores(SceneObject& room)
{
    // Here y counts downwards from the room's upper edge: -46 lifts the score above it, while 104
    // and 224 put the other two below.
    auto place = [&](float y) {
        return Place{.at = {0, -y}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}};
    };
    auto& score = room.Add("Score", place(-46)).With<GameScoreSinglePlayer>();
    score.SetDifficulty(Difficulty::Medium);
    score.InitHighScores(4812, 8336, 12040);
    score.SetHighScore(4812, GameScoreSinglePlayer::Period::Today, true, true);
    score.SetScore(1234);
    auto& level = room.Add("Level", place(104)).With<GameLevel>();
    level.SetLevel(37, true);
    level.SetDifficulty(Difficulty::Hard);
    auto& duel = room.Add("Duel", place(224)).With<GameScorePvE>();
    duel.ShowScore(true, Difficulty::Easy);
    duel.SetScoreYou(113);
    duel.SetScoreBot(98);
    duel.MarkTurn(Player::RED);
}

// Also one that the menu has no use for, and so has not made.
template<class Popup>
void OpenPopup()
{
    auto& popups = PopupManager::Instance();
    if (!popups.FindPopupView<Popup>()) {
        AddPopup<Popup>(popups.object);
        popups.AddPopupsContainer(popups.object);
    }
    // A popup that is open already is left as it is, so a second tap does not open it twice.
    if (!popups.IsPopupOpen<Popup>()) popups.OpenPopup<Popup>();
}

void AddEnds(SceneObject& grid, Stage& stage)
{
    // Three columns of 312 with gaps of 24 make 984, the width of an exhibit. The 18 tiles fill
    // six rows, 6 * 96 + 5 * 18 = 666, which is the height that BuildHost asks for; another row
    // would take 114 more.
    grid.With<Grid>(3, Vec2{312, 96}, Vec2{24, 18});
    // A tap comes long after AddEnds has returned, so the tile copies kind and prepare and refers
    // to nothing but the stage. Prepare runs before Show, so that times, words and scores are set
    // when the end appears.
    auto addGame = [&](const char* name, GameOver::Kind kind, auto prepare) {
        AddTile(grid, name, [&stage, kind, prepare] {
            auto& end = stage.Clear().With<GameOver>(kind);
            prepare(end);
            end.Show(SampleGame(), Difficulty::Medium, [&stage](bool) { stage.Close()(); });
        });
    };
    addGame("Solved", GameOver::Kind::Success, [](GameOver& end) { end.SetPlayTime(192); });
    addGame("Lost", GameOver::Kind::Fail, [](GameOver&) {});
    addGame("Lost a word", GameOver::Kind::Fail,
            [](GameOver& end) { end.SetCorrectWord("lanterns", "English", true); });
    addGame("With a score", GameOver::Kind::WithScore, [](GameOver& end) {
        end.FillScores(4812, {4812, 8336, 12040}, {3200, 8336, 12040});
    });

    // Make puts a component on the inactive object and returns it, to be used through its base
    // class, so one path serves three kinds of result. The scores go in before the object is
    // activated. Each of the three buttons just clears the stage.
    auto addDuel = [&](const char* name, auto make) {
        AddTile(grid, name, [&stage, make] {
            auto& object = stage.Clear();
            TwoPlayerResult& result =
                make(object, ResultButtons{stage.Close(), stage.Close(), stage.Close()});
            result.ShowScores(14, 11);
            object.SetActive(true);
        });
    };
    using Object = SceneObject&;
    using Buttons = const ResultButtons&;
    // The return type auto& matters in these: a plain auto would return a copy, which cannot bind
    // to the reference in addDuel.
    addDuel(
        "You won", [](Object o, Buttons b) -> auto& { return o.With<Victory>(b); });
    addDuel(
        "Second of four", [](Object o, Buttons b) -> auto& {
            auto& victory = o.With<Victory>(b);
            victory.SetPosition(2);
            return victory;
        });
    addDuel(
        "Bot won",
        [](Object o, Buttons b) -> auto& { return o.With<DefeatOrDraw>(DefeatOrDraw::Kind::Defeat, b); });
    addDuel(
        "Draw",
        [](Object o, Buttons b) -> auto& { return o.With<DefeatOrDraw>(DefeatOrDraw::Kind::Draw, b); });
    addDuel(
        "Blue won", [](Object o, Buttons b) -> auto& { return o.With<FriendVictory>(Player::BLUE, b); });

    AddTile(grid, "Another life", [&stage] {
        // Sets the shared token count at each tap, as the Tokens tile does with 0, so the order of
        // the taps does not matter.
        TokenManager::Instance().SetTokenCount(12);
        stage.Clear().With<GameOverExtraLife>().Show(false, [&stage](bool) { stage.Close()(); });
    });
    AddTile(grid, "Tokens", [] {
        TokenManager::Instance().SetTokenCount(0);
        GlobalAbSettings::Instance().Values().OverrideValue(37, 0);  // few players see this popup
        BuyTokensPopupView::ShowBuyTokensPopupForReason(
            RewardedAdReason::Hint, nullptr, [] {}, [] {});
    });
    AddTile(grid, "Statistics", [] {
        // Notes one more win at each tap, so there is a result under the sample game's id even the
        // first time.
        Statistics::NoteTwoPlayerWin(SampleGame().id, Difficulty::Medium);
        GameMenu::instance->OpenStatistics(SampleGame(), Difficulty::Medium, [] {});
    });
    AddTile(grid, "Tutorial", [] {
        // Takes the gallery's own info, since that one sets tutorialNumPages; SampleGame does not.
        TutorialPopupView::Open(
            TheGame().info, [] {}, true);
    });
    AddTile(grid, "Report a word",
            [] { GameMenu::instance->ReportWord("bother", "74_WORDGUESS", "en", [] {}); });
    AddTile(grid, "Another game", [] { GameMenu::instance->ShowHouseAd(3, RewardedAdReason::Hint, [] {}); });
    AddTile(grid, "Rate the app", OpenPopup<RateAppV5PopupView>);
    AddTile(grid, "Rate by stars", OpenPopup<RateAppPopupView>);
    AddTile(grid, "Turn", [&stage] {
        auto& turn = stage.Clear();
        turn.With<Turn>(Turn::Look{"Your turn!"});
        turn.SetActive(true);
    });
}

// Tiles that slide together.
struct SmallBoard : Component {
    SmallBoard()
    {
        object.With<Shape>(Palette::well, 46);
        for (int i = 0; i < 16; ++i)
            object.Add("Cell", {.at = At(i), .size = size}).With<Shape>(Palette::wellLight, 30);
    }
    // Cells count from the left, in rows from the top, 189 apart and centred on the board. Cell 4
    // starts the second row at (-283.5, 94.5), and cell 7 ends it at (283.5, 94.5). The division
    // by 4 has to stay in integers, or the rows would slant.
    static Vec2 At(int cell) { return {189 * (float(cell % 4) - 1.5f), 189 * (1.5f - float(cell / 4))}; }

    SceneObject& AddNumber(int cell, int number, Tint tint)
    {
        auto& tile = object.Add("Tile", {.at = At(cell), .size = size});
        tile.With<Shape>(tint, 30, 8);
        tile.Add("Number", {.size = size})
            .With<Text>(std::to_string(number),
                        TextStyle{.size = 80, .tint = Palette::white, .weight = Weight::Bold});
        return tile;
    }
    void Show()
    {
        // Walks over a copy, since Destroy may change the list of children. The name tells numbers
        // from cells, so AddNumber has to keep calling them Tile.
        for (auto* child : std::vector(object.Children()))
            if (child->name == "Tile") child->Destroy();
        moving = AddNumber(4, 8, Palette::honey);
        AddNumber(7, 8, Palette::honey);
    }
    // Lays the 16 over the two eights, which stay beneath it until the next Show.
    void Merge() { AddNumber(7, 16, Palette::coral); }

    static constexpr Vec2 size{172, 172};
    Ref<SceneObject> moving;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board", {.at = TutorialBuilder::boardAt, .size = TutorialBuilder::boardSize})
                      .With<SmallBoard>();
    // The finger moves in the area's coordinates, so the board's place is added. The tile is a
    // child of the board and slides to the plain At(7).
    Vec2 from = TutorialBuilder::boardAt + SmallBoard::At(4),
         to = TutorialBuilder::boardAt + SmallBoard::At(7);
    TutorialBuilder tutorial(area);
    // The order matters: Start lays out the tiles and sets board.moving, which the first Call
    // slides, and Merge comes after MoveTo, so that the 16 appears where the eights have met.
    tutorial.Page("A page of a tutorial", "The finger shows what to do.")
        .Start([&board] { board.Show(); })
        .Press(from)
        .Call([&board] {
            GameTween::Move(*board.moving, SmallBoard::At(7), 0.5f)
                .SetLocalCoordinate()
                .SetCurve(Ease::InOutCubic);
        })
        .MoveTo(to)
        .Call([&board] { board.Merge(); })
        .Lift();
    // Start lays the tiles out anew, which also removes the 16 of the page before.
    tutorial.Page("Well done!", "Tap here to continue to the **next step** of the tutorial!")
        .Start([&board] { board.Show(); })
        .Tap(from)
        .Wait(0.5)
        .Tap(to);
}

void BuildHost(SceneObject& page)
{
    auto& canvas = page.FindAbove<Canvas>()->object;
    // Each visit builds the page anew, but the stage hangs on the canvas, outside the room that
    // Gallery::Show empties. So it is looked up first; without that every visit would leave
    // another one behind.
    auto* stage = canvas.Find<Stage>();
    if (!stage) stage = &canvas.Add("Stage", {.anchor = Anchors::Fill}).With<Stage>();
    AddPowerButtons(AddExhibit(page, "Power buttons", 160));
    AddScores(AddExhibit(page, "Scores", 400));
    AddEnds(AddExhibit(page, "Ends, and questions on the way", 666), *stage);
}

}  // namespace lumidor::gallery
