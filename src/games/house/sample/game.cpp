/*
 * Plays a small game of tapping numbered tiles in order, with hearts, hints and a saved round.
 * BuildScene creates the controller and hands it the shapes and texts to fill; taps come back
 * through Tap and AskForHint. The Round holds the whole state of play, and Show paints the scene
 * from it after a change.
 */
#include "games/house/sample/game.h"

#include "foundation/format.h"
#include "foundation/state_loader.h"
#include "framework/button.h"
#include "gameframework/game_scene.h"
#include "gameframework/level_controller_ext.h"
#include "games/house/sample/round.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "ui/smart_toast.h"

namespace lumidor::sample {
namespace {

constexpr int columns = 3;
constexpr float tileSize = 288, pitch = 312;

// faces and numbers are indexed by tile and must hold Round::size entries, and hearts must be set,
// before OnStart runs, since starting a round calls Show.
class SampleController : public LevelControllerExt {
public:
    std::vector<Ref<Shape>> faces;
    std::vector<Ref<Text>> numbers;
    Ref<Text> hearts;

    void OnStart() override
    {
        LevelControllerExt::OnStart();
        ActivateRestartButton();
        // The name contains the difficulty, so each difficulty has a save of its own.
        slot_.emplace(Format("SAMPLE_{0}", EnumName(difficultySetting)));
        if (slot_->LoadState([this](auto& text) { return Load(text); }))
            OnDidLoad();  // asks whether to go on; "no" comes back as a restart
        else
            Restart();
    }

    void Tap(int tile)
    {
        // A tile that was already tapped is ignored, so a double tap is not judged as a mistake.
        if (!canTap() || round_.IsTapped(tile)) return;
        bool right = round_.Tap(tile);
        PlayAudio(right ? "tap" : "error");
        right ? inOrder_.OnCorrectEvent() : inOrder_.OnConfusedInputEvent();
        Show();
        // Checked after Show, so that the last tap is visible before the round ends or the popup
        // asks about another life.
        if (round_.IsSolved())
            GameOverSuccess();
        else if (round_.IsLost())
            ShowExtraLifePopup([this](bool gotLife) { gotLife ? GoOn() : GameOverFail(); });
    }

    void AskForHint()
    {
        if (!canTap()) return;
        OnPowerUpButtonClick({.givePowerUp = [this](auto consume) {
            // The tint stays until the next Show, which repaints every face. The power-up is
            // consumed after the tile has been marked.
            faces[std::size_t(round_.TileToTap())]->tint = Palette::honey;
            consume();
        }});
    }

    bool CanRestart() override { return true; }
    void Restart() override
    {
        round_ = Round::Shuffled(Random::Current());
        Show();
    }
    // A fresh round has next at 1 and 3 hearts. A wrong tap that costs a heart counts as well,
    // even if next has not moved.
    bool GameHasDoneSomething() override { return round_.next > 1 || round_.hearts < 3; }
    void GameIsAboutToPause() override { Save(); }
    void GameIsAboutToExit() override { Save(); }
    std::string DescribeState() override { return ToJson(round_); }

private:
    bool Load(const std::string& text)
    {
        // Read into a local first, so a save that is not sound leaves round_ as it was.
        auto saved = FromJson<Round>(text);
        if (!saved.IsSound()) return false;
        round_ = saved;
        Show();
        return true;
    }
    void Save()
    {
        // The flag is true for a round that is won or not yet begun, where there is nothing to go
        // on with.
        slot_->SaveState([this] { return ToJson(round_); }, gameWon() || !GameHasDoneSomething());
    }
    void GoOn()
    {
        round_.hearts = 1;
        Show();
    }
    void Show()
    {
        for (int i = 0; i < Round::size; ++i) {
            faces[std::size_t(i)]->tint = round_.IsTapped(i) ? Palette::leaf : Palette::card;
            numbers[std::size_t(i)]->Set(std::to_string(round_.tiles[std::size_t(i)]));
        }
        // One plus per heart: 3 give "+++", 0 an empty text. The count must not be negative, as
        // the cast would turn it into a huge length.
        hearts->Set(std::string(std::size_t(round_.hearts), '+'));
    }

    Round round_;
    std::optional<StateLoader> slot_;
    SmartToast& inOrder_ = CreateSmartToast("inOrder", "Tap the numbers in their order!", 4);
};

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<SampleController>();

    for (int i = 0; i < Round::size; ++i) {
        // Counts from the upper left, in whole-number division. Tile 0 is at (-312, 312); tile 5
        // is in column 2, row 1, so at (312, 0).
        Vec2 at{pitch * float(i % columns - 1), pitch * float(1 - i / columns)};
        auto& tile = canvas.Add(Format("Tile{0}", i), {.at = at, .size = {tileSize, tileSize}});
        controller.faces.push_back(tile.With<Shape>(Palette::card, 36.f, 12.f));
        auto& number = tile.Add("Number", {.size = {200, 160}});
        controller.numbers.push_back(number.With<Text>("", TextStyle{.size = 140, .weight = Weight::Bold}));
        // i is copied because it changes with the loop, while the controller is a component that
        // outlasts this function.
        tile.With<WButton>([&controller, i] { controller.Tap(i); });
    }
    auto& hearts = canvas.Add("Hearts", {.at = {0, 640}, .size = {400, 80}});
    controller.hearts = hearts.With<Text>("", TextStyle{.size = 72, .tint = Palette::coral});

    auto& hint = canvas.Add("Hint", {.at = {0, -700}, .size = {124, 124}});
    hint.With<Shape>(Palette::card, 62.f, 8.f);
    hint.Add("Icon", {.size = {72, 72}}).With<Image>("hint", Palette::ink);
    hint.With<WButton>([&controller] { controller.AskForHint(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "SAMPLE";
    info.title = "Sample";
    info.icon = "star";
    info.includeInRelease = false;
    info.hasStreakAsScore = true;
    info.hasStatistics = true;
    return {.info = info, .bank = "sample", .scene = BuildScene};
}

}  // namespace lumidor::sample
