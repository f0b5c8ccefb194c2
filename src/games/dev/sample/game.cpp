#include "games/dev/sample/game.h"

#include "foundation/save/state_loader.h"
#include "foundation/text/format.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "games/dev/sample/round.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "ui/smart_toast.h"

namespace lumidor::sample {
namespace {

constexpr int columns = 3;
constexpr float tileSize = 288, pitch = 312;

struct SavedGame {
    Round round;
    int hints = 3;  // free ones
    LUMIDOR_RECORD(round, hints)
};

class SampleController : public LevelControllerExt {
public:
    std::vector<Ref<Shape>> faces;
    std::vector<Ref<Text>> numbers;
    std::vector<Ref<Image>> hearts;
    Ref<PowerButton> hint;

    void OnStart() override
    {
        LevelControllerExt::OnStart();
        ActivateRestartButton();
        slot_.emplace(Format("SAMPLE_{0}", EnumName(difficultySetting)));
        if (slot_->LoadState([this](auto& text) { return Load(text); }))
            OnDidLoad();  // asks whether to go on; "no" comes back as a restart
        else
            Restart();
    }

    void Tap(int tile)
    {
        if (!canTap() || now_.round.IsTapped(tile)) return;
        bool right = now_.round.Tap(tile);
        PlayAudio(right ? "tap" : "error");
        right ? inOrder_.OnCorrectEvent() : inOrder_.OnConfusedInputEvent();
        Show();
        Save();
        if (now_.round.IsSolved())
            GameOverSuccess();
        else if (now_.round.IsLost())
            ShowExtraLifePopup([this](bool gotLife) { gotLife ? GoOn() : GameOverFail(); });
    }

    void AskForHint()
    {
        if (!canTap()) return;
        OnPowerUpButtonClick({.button = hint,
                              .givePowerUp =
                                  [this](auto consume) {
                                      faces[std::size_t(now_.round.TileToTap())]->tint = Palette::honey;
                                      consume();
                                  },
                              .adjustNumberOfHints = [this](int change) { now_.hints += change; }});
    }

    bool CanRestart() override { return true; }
    void Restart() override
    {
        now_.round = Round::Shuffled(Random::Current());
        Show();
    }
    bool GameHasDoneSomething() override { return now_.round.next > 1 || now_.round.hearts < 3; }
    void GameIsAboutToExit() override { Save(); }
    std::string DescribeState() override
    {
        return Format("next {0}, hearts {1}, hints {2}", now_.round.next, now_.round.hearts, now_.hints);
    }

private:
    bool Load(const std::string& text)
    {
        auto saved = FromJson<SavedGame>(text);
        if (!saved.round.IsSound()) return false;
        now_ = saved;
        Show();
        return true;
    }
    void Save()
    {
        slot_->SaveState([this] { return ToJson(now_); }, gameWon() || !GameHasDoneSomething());
    }
    void GoOn()
    {
        now_.round.hearts = 1;
        Show();
    }
    void Show()
    {
        for (int i = 0; i < Round::size; ++i) {
            faces[std::size_t(i)]->tint = now_.round.IsTapped(i) ? Palette::leaf : Palette::card;
            numbers[std::size_t(i)]->Set(std::to_string(now_.round.tiles[std::size_t(i)]));
        }
        for (int i = 0; i < 3; ++i) hearts[std::size_t(i)]->alpha = i < now_.round.hearts ? 1 : 0.2f;
        hint->SetNumber(now_.hints);
    }

    SavedGame now_;
    std::optional<StateLoader> slot_;
    SmartToast& inOrder_ = CreateSmartToast("inOrder", "Tap the numbers in their order!", 4);
};

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<SampleController>();

    for (int i = 0; i < Round::size; ++i) {
        Vec2 at{pitch * float(i % columns - 1), pitch * float(1 - i / columns)};
        auto& tile = canvas.Add(Format("Tile{0}", i), {.at = at, .size = {tileSize, tileSize}});
        controller.faces.push_back(tile.With<Shape>(Palette::card, 36.f, 12.f));
        auto& number = tile.Add("Number", {.size = {200, 160}});
        controller.numbers.push_back(number.With<Text>("", TextStyle{.size = 140, .weight = Weight::Bold}));
        tile.With<WButton>([&controller, i] { controller.Tap(i); }).sound = {};  // the game answers
    }
    for (int i = 0; i < 3; ++i) {
        auto& heart = canvas.Add("Heart", {.at = {90 * float(i - 1), 600}, .size = {72, 72}});
        controller.hearts.push_back(heart.With<Image>("heart", Palette::coral));
    }
    controller.hint = AddPowerButton(canvas, "Hint", {.icon = "hint", .label = "Hint"}, {.at = {0, -700}});
    controller.hint->button->callback.onTap.AddPersistentListener([&controller] { controller.AskForHint(); });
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
