/*
 * Works out where the piles lie and runs the lock on the bonus cell. BuildTable shares the top row
 * among cells and foundations, whose number depends on the rules, while the columns keep a fixed
 * width. CellLock changes in two ways: SetLockedRequiringRV sets the button at once, and
 * PlayUnlock fades it out and then calls the former with false.
 */
#include "games/cards/freecell/table_view.h"

#include "platform/draw/canvas.h"

namespace lumidor::freecell {
namespace {

// Pixels. The columns have room for larger cards than the row of cells and foundations above them.
constexpr float margin = 24, rowWidth = 1080 - 2 * margin, gap = 7, gapBeforeFoundations = 16;
// Eight cards have only seven gaps between them, so one gap is added before dividing: (1032 + 10)
// / 8 = 130.25 from column to column, and cards 120.25 wide.
constexpr float columnGap = 10, columnPitch = (rowWidth + columnGap) / numColumns;
constexpr float columnCardWidth = columnPitch - columnGap;
constexpr float topRow = 250, columnsRow = 480;

TableSettings SettingsFor(float cardWidth)
{
    return {.cardWidth = cardWidth,
            .columnCardWidth = columnCardWidth,
            .verticalDistance = Pixels(columnCardWidth * 0.56f),
            .verticalOffset = Pixels(110),
            .horizontalDistance = Pixels(104),
            .targetPileDistance = {Pixels(cardWidth * 0.6f), Pixels(120)},
            .dealFrom = {0, -6}};
}

}  // namespace

CardTable& BuildTable(SceneObject& parent, const Rules& rules)
{
    // Four cells, the bonus cell and four foundations make nine slots: (1032 - 16 + 7) / 9 is
    // about 113.7, for cards 106.7 wide. With five cells there are ten slots, and cards of 95.3.
    int numCells = rules.numCells + rules.addOneLockedFreePile, numSlots = numCells + numSuits;
    float slotPitch = (rowWidth - gapBeforeFoundations + gap) / numSlots, cardWidth = slotPitch - gap;

    auto& table = parent.Add("Piles").With<CardTable>(SettingsFor(cardWidth));
    for (int cell = 0; cell < numCells; ++cell)
        table.AddPile<PileBase>(CardAt(margin + cell * slotPitch, topRow, cardWidth), PileId::Cell(cell));
    for (int suit = 0; suit < numSuits; ++suit)
        table.AddPile<TargetPile>(
            CardAt(margin + gapBeforeFoundations + (numCells + suit) * slotPitch, topRow, cardWidth),
            Suit(suit));
    for (int column = 0; column < numColumns; ++column)
        table.AddColumn(CardAt(margin + column * columnPitch, columnsRow, columnCardWidth), column);
    return table;
}

CellLock::CellLock(std::function<void()> onTap)
    : unlockPowerButton(AddPowerButton(object, "Unlock",
                                       {.icon = "lock",
                                        .radius = 60,
                                        .face = Palette::white.WithAlpha(0),
                                        .ink = Palette::white.WithAlpha(0.65f)},
                                       {}, std::move(onTap))),
      unlockPowerButtonCanvasGroup(unlockPowerButton.object.With<Group>()),
      unlockEffect(AddSparks(object))
{}

// Resets the picture, alpha and touches that PlayUnlock changes, even when it hides the button, so
// that a later lock starts out closed and opaque.
void CellLock::SetLockedRequiringRV(bool newValue)
{
    GameTween::Cancel(unlockPowerButton);
    unlockPowerButton.object.SetActive(newValue);
    unlockPowerButton.SetNumber(0);
    unlockPowerButton.available->Get<Image>()->picture = "lock";
    unlockPowerButtonCanvasGroup.alpha = 1;
    unlockPowerButtonCanvasGroup.touchable = true;
}

void CellLock::PlayUnlock()
{
    constexpr float fadeDelay = 0.5f, fadeDuration = 1;
    PlayEffect(unlockEffect);
    unlockPowerButton.available->Get<Image>()->picture = "unlock";
    // Touches stop at once, because the button stays active for another 1.5 seconds: half a second
    // of delay and one of fading.
    unlockPowerButtonCanvasGroup.touchable = false;
    GameTween::Punch(*unlockPowerButton.available, 1.4f);
    GameTween::Alpha(unlockPowerButtonCanvasGroup, 0, fadeDuration).SetDelay(fadeDelay).SetOnComplete([this] {
        SetLockedRequiringRV(false);
    });
}

}  // namespace lumidor::freecell
