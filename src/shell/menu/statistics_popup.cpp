/*
 * Shows a game's statistics as a card of rows between the game's head and an OK button. Open hands
 * over the close callback and calls Show, which rebuilds the rows and moves head, card and button
 * closer together when there are few. The callback waits in the popup until CloseStarted runs it.
 */
#include "shell/menu/statistics_popup.h"

#include "foundation/log/enforce.h"
#include "gameframework/game_info.h"
#include "gameframework/statistics/statistics.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr Vec2 row{788, 142};
constexpr float mostRows = 940;  // more than fit make the rows lower
constexpr float aboveAndBelow = 12;
constexpr float headLine = 495, cardTop = 430, okLine = -675;  // around as many rows as fit

// Accents are too dark for letters on a dark card, and honey is too pale for a light one.
Tint LettersIn(Tint accent)
{
    if (accent == Palette::honey) return Palette::honeyText;
    return {accent.light, accent.Shaded(-0.3f).dark};
}

// One row: a name, and its value at the right.
class StatisticsTile : public Component {
public:
    StatisticsTile(const Statistic& statistic, Tint tint, bool hasLineAbove)
    {
        // Show gives the object its size before this component is added, so the row's final height
        // can be read here.
        float height = object.Size().y;
        if (hasLineAbove)
            object.Add("Line", {.size = {0, 3}, .anchor = Anchors::FillTop}).With<Shape>(Palette::line, 1);
        // In a row 788 wide the name spans -394 to 146 and the value 154 to 394, so 8 stay free
        // between them.
        object.Add("Name", {.at = {-124, 0}, .size = {540, height}})
            .With<LocalizedRichText>(statistic.key, TextStyle{.size = 48, .align = Align::Left});
        object.Add("Value", {.at = {274, 0}, .size = {240, height}})
            .With<Text>(statistic.value,
                        TextStyle{.size = 64, .tint = tint, .weight = Weight::Bold, .align = Align::Right});
    }
};

}  // namespace

StatisticsPopupView::StatisticsPopupView()
{
    AddCloseButton();
    head_ = Page().Add("Game").With<GameHead>();
    // With its pivot at the top the card hangs from its place, and more rows make it grow
    // downwards only.
    rows_ = AddCard(Page(), "Statistics", {.size = {900, 0}, .pivot = {0.5f, 1}});
    rows_->With<Column>();
    okButton_ = AddButton(Page(), {.text = "OK", .onTap = [this] { ClosePressed(); }}, {.size = {700, 150}});
}

void StatisticsPopupView::Open(const GameInfo& gameInfo, Difficulty difficulty,
                               std::function<void()> onCloseCallback)
{
    PopupManager::Instance().OpenPopup<StatisticsPopupView>([&](auto& popup) {
        popup.onCloseCallback_ = std::move(onCloseCallback);
        popup.Show(gameInfo, difficulty);
    });
}

void StatisticsPopupView::Show(const GameInfo& gameInfo, Difficulty difficulty)
{
    head_->Show(gameInfo, ToCamelCaseString(difficulty));
    PaintButton(*okButton_, gameInfo.gameColor);
    auto statistics = Statistics::GetStatistics(gameInfo, difficulty);
    Enforce::NotEmpty(statistics, "nothing to show");
    // Dividing by one more than the count leaves at least a row's height spare. Four rows get
    // min(142, 188) = 142 and leave 372; nine get 94 each and leave 94.
    float height = std::min(row.y, mostRows / float(statistics.size() + 1));
    float spare = mostRows - float(statistics.size()) * height;
    // Head and card move down by half the spare room and the button moves up by as much, so the
    // gaps between them stay equal. With 372 to spare they stand at 309, 244 and -489.
    head_->object.SetAt({0, headLine - spare / 2});
    rows_->SetAt({0, cardTop - spare / 2});
    okButton_->object.SetAt({0, okLine + spare / 2});
    // Rows of an earlier showing would otherwise stay above the new ones.
    rows_->DeleteAllChildren();
    rows_->Add("Above", {.size = {row.x, aboveAndBelow}});
    // Has to go by reference: the first row is known by its address, and a copy would give it a
    // line above too.
    for (auto& statistic : statistics)
        rows_->Add("Statistic", {.size = {row.x, height}})
            .With<StatisticsTile>(statistic, LettersIn(gameInfo.gameColor),
                                  &statistic != &statistics.front());
    rows_->Add("Below", {.size = {row.x, aboveAndBelow}});
}

void StatisticsPopupView::CloseStarted()
{
    // Empties the member before the call, so that one opening runs its callback once at most, even
    // if closing starts again from within it.
    if (auto onClose = std::exchange(onCloseCallback_, nullptr)) onClose();
}

}  // namespace lumidor
