/*
 * Builds the table and moves it between turns. Between two people the whole table turns by 180
 * degrees; against the computer card and dice shift instead. Both movement routines end at once if
 * the table is already in place, and otherwise wait as long as their tween runs. The help lies in
 * a group of its own, opened by Focus and closed by Unfocus.
 */
#include "games/party/five_dice/table_view.h"

#include "platform/input/double_click.h"

namespace lumidor::five_dice {
namespace {

constexpr float originalBoardYPosition = 315, originalDicesYPosition = -330;
constexpr float boardYPositionOnBotTurn = 235, dicesYPositionOnBotTurn = -440;
constexpr float buttonsY = -604, helpBelowLabel = 190;  // a toast fits below the buttons
constexpr float rotationDuration = 0.6f, boardChangesDuration = 0.35f, overlayDuration = 0.2f;
const Ease rotationCurve = Ease::InOutCubic;
constexpr int messageOrder = 100;

float AngleOf(Player side)
{
    return side == Player::RED ? 0 : 180;
}

}  // namespace

// The popup words are a child of the card, so card must be initialised first; the members are
// declared in that order.
TableView::TableView()
    : card(object.Add("Card", {.at = {0, originalBoardYPosition}}).With<CardView>()),
      dice(object.Add("Dice", {.at = {0, originalDicesYPosition}}).With<DiceView>()),
      buttons(object.Add("Buttons", {.at = {0, buttonsY}, .active = false}).With<ButtonsView>()),
      bonusAchievedObject(card.object.Add("BonusAchieved").With<PopupWords>())
{
    bonusAchievedObject.object.With<SortingGroup>(messageOrder);
    bonusAchievedObject.Text().SetFormatted("Bonus +{0}!", bonusAmount);
    AddHelp();
}

void TableView::AddHelp()
{
    auto& overlay = object.Add("Overlay");
    overlay.With<SortingGroup>(messageOrder);
    tutorialCanvasGroup_ = overlay.With<Group>(0.f);
    // While the help is hidden, its wide veil must not catch presses meant for the table.
    tutorialCanvasGroup_->touchable = false;
    auto& veil = overlay.Add("Veil", {.size = {6000, 6000}});
    veil.With<Shape>(Palette::veil.WithAlpha(0.35f), 0.f);
    OnPress(veil, [this] { Unfocus(); });
    auto& dialogue = overlay.Add("Dialogue", {.size = {920, 230}});
    dialoguePivot_ = dialogue;
    dialogue.With<Shape>(Palette::ink, 44.f).shadow = 30;
    tutorialText_ = dialogue.Add("Text", {.size = {840, 200}})
                        .With<LocalizedRichText>(
                            "", TextStyle{.tint = Palette::paper, .weight = Weight::Bold, .wraps = true});
}

void TableView::LoadedGameRotateBoard(Player side)
{
    object.SetTurn(AngleOf(side));
}

Routine TableView::RotateRoutine(Player side)
{
    if (std::abs(object.Turn() - AngleOf(side)) <= 0.001f) co_return;
    GameTween::Value(object, object.Turn(), AngleOf(side), rotationDuration)
        .SetCurve(rotationCurve)
        .SetOnUpdate([this](float angle) { object.SetTurn(angle); });
    co_await Seconds(rotationDuration);
}

Routine TableView::MoveBoardRoutine(bool isComputersTurn)
{
    float boardTargetYPosition = isComputersTurn ? boardYPositionOnBotTurn : originalBoardYPosition;
    float dicesTargetYPosition = isComputersTurn ? dicesYPositionOnBotTurn : originalDicesYPosition;
    float boardLastYPosition = card.object.At().y;
    // The card's height tells which layout is in place: 315 and 235 are 80 apart, far more than
    // the tolerance.
    if (std::abs(boardLastYPosition - boardTargetYPosition) < 1) co_return;
    GameTween::Value(object, 0.f, 1.f, boardChangesDuration)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([=, this](float share) {
            card.object.SetAt({0, Lerp(boardLastYPosition, boardTargetYPosition, share)});
            // The scale is 1 at the start, 0.5 after a quarter of the time, 0 at half and 1 again
            // at the end. The dice change their height just past the middle, when they are close
            // to their smallest.
            dice.object.SetScale((std::cos(2 * pi * share) + 1) / 2);
            if (share > 0.5f) dice.object.SetAt({0, dicesTargetYPosition});
        });
    co_await Seconds(boardChangesDuration);
}

void TableView::Focus(const char* message, SceneObject& label)
{
    // Help that is open or still fading out keeps a new one from starting.
    if (tutorialCanvasGroup_->alpha > 0) return;
    tutorialText_->Set(message);
    // Taken in the table's own coordinates, so the offset also fits when the table is turned for
    // BLUE.
    dialoguePivot_->SetAt({0, object.ToLocal(label.Position()).y - helpBelowLabel});
    EndDoubleClick();  // it would close the help
    FadeHelp(true);
}

bool TableView::Unfocus()
{
    // touchable switches at once while alpha takes 0.2 s, so it is touchable that tells whether
    // the help is open.
    if (!tutorialCanvasGroup_->touchable) return false;
    FadeHelp(false);
    return true;
}

void TableView::FadeHelp(bool shows)
{
    tutorialCanvasGroup_->touchable = shows;
    // An earlier fade would otherwise go on and work against this one.
    GameTween::Cancel(tutorialCanvasGroup_->object);
    GameTween::Alpha(*tutorialCanvasGroup_, shows, overlayDuration).SetCurve(Ease::Linear);
}

}  // namespace lumidor::five_dice
