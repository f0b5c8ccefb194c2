// Hammer empties a stack, Grab moves one, Refresh deals a new hand; each is free once in a game. Opening a
// locked cell is paid for in the same way.
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "gameframework/tokens/token_manager.h"
#include "games/sorting/hexagon_sort/controller.h"

namespace lumidor::hexagon_sort {
namespace {

// How many filled stacks HammerRandomStacks empties at most when a lost game goes on.
constexpr int stacksHammeredForLife = 2;

}  // namespace

// Each free-use flag turns into the number on its button: 1 while the free use is left, 0 after
// it. Unlocking a cell has no free use, so its number stays 0.
void HexagonSortController::LoadAmountOfPowerUps()
{
    buttonHammer->SetNumber(round.hasFreeHammer);
    buttonGrab->SetNumber(round.hasFreeGrab);
    buttonRefresh->SetNumber(round.hasFreeRefresh);
    buttonUnlockTile->SetNumber(0);
}

// Refresh is left out here, just as OnRefreshClicked doesn't ask CanTapPowerUpButton: these two
// conditions should change together.
void HexagonSortController::UpdateAvailablePowerButtons()
{
    buttonHammer->SetInactive(!CanTapPowerUpButton());
    buttonGrab->SetInactive(!CanTapPowerUpButton());
}

// `give` receives the Spend and decides when to call it: Refresh does so at once, Hammer and Grab
// only when a stack is hit or placed. `hasFreeUse` is held by reference in a callback that may run
// later, so it has to be a field that outlives the click, as those of `round` do. A positive
// change gives the free use back, zero or a negative one takes it away.
void HexagonSortController::UsePower(PowerButton& button, RewardedAdReason reason, bool& hasFreeUse,
                                     std::function<void(Spend)> give)
{
    if (!CanUsePowerUp()) return;
    OnPowerUpButtonClick({.button = button,
                          .reason = reason,
                          .givePowerUp = std::move(give),
                          .adjustNumberOfHints = [&hasFreeUse](int change) { hasFreeUse = change > 0; },
                          .autoHideAndShowBanners = true});
}

void HexagonSortController::OnHammerClicked()
{
    if (!CanTapPowerUpButton()) return;
    UsePower(*buttonHammer, RewardedAdReason::RemoveObjects, round.hasFreeHammer,
             [this](Spend spend) { EnableHammer(spend); });
}

void HexagonSortController::OnGrabClicked()
{
    if (!CanTapPowerUpButton()) return;
    UsePower(*buttonGrab, RewardedAdReason::RemoveObjects, round.hasFreeGrab,
             [this](Spend spend) { EnableGrab(spend); });
}

void HexagonSortController::OnRefreshClicked()
{
    UsePower(*buttonRefresh, RewardedAdReason::Shuffle, round.hasFreeRefresh,
             [this](Spend spend) { UseRefreshHand(spend); });
}

// Refresh has no mode that could be left unused, so it pays right away instead of storing the
// Spend in `spendCurrency`.
void HexagonSortController::UseRefreshHand(const Spend& spend)
{
    spend();
    RefreshHand(true);
}

// While a chain runs and there are no tokens, the cell is only remembered in `stackRvTapped` and
// nothing is opened yet. With at least one token the unlocking goes ahead even during a chain.
void HexagonSortController::OnUnlockTileTapped(Vec2i cell)
{
    // An offer waits: the chain may still end the game.
    if (isProcessingPlay && TokenManager::Instance().TokenCount() == 0) {
        stackRvTapped = cell;
        return;
    }
    // The cell is captured by value because the callback can outlast this call. The lock leaves
    // `round` first, since OpenLocks works from the grid it is handed.
    auto OnUnlockTile = [this, cell](Spend spend) {
        round.RemoveRVLock(cell);
        boardView->OpenLocks(round.grid, int(GetScore()));
        spend();
    };
    auto ignore = [](int change) {
        PrefixedLog(LOG_PREFIX).Info(Format("OnUnlockTileTapped callback called - ignoring - v:{0}", change));
    };
    OnPowerUpButtonClick({.button = buttonUnlockTile,
                          .reason = RewardedAdReason::UnlockBonusCell,
                          .givePowerUp = OnUnlockTile,
                          .adjustNumberOfHints = ignore});
}

// --- the modes of Hammer and Grab ---------------------------------------------------------------------

void HexagonSortController::EnableHammer(Spend spend)
{
    // The payment is kept until the power is used. Closing the mode doesn't clear it, but the next
    // EnableHammer or EnableGrab overwrites it, and it is called only from a hit or a finished
    // grab.
    spendCurrency = std::move(spend);
    SetPowerMode(PowerMode::Hammer);
    ShowPowerUpUI("Hammer");
}

void HexagonSortController::EnableGrab(Spend spend)
{
    spendCurrency = std::move(spend);
    SetPowerMode(PowerMode::Grab);
    ShowPowerUpUI("Grab");
}

void HexagonSortController::ShowPowerUpUI(const char* name)
{
    powerUpUI->SetActive(true);
    powerUpDescription->Set(name);
}

// Leaving a mode hides the panel here, but entering one doesn't show it: ShowPowerUpUI does that,
// as it knows the name to display.
void HexagonSortController::SetPowerMode(PowerMode mode)
{
    powerMode = mode;
    if (mode == PowerMode::None) powerUpUI->SetActive(false);
    boardView->ActivePossibleTiles(mode != PowerMode::None);
    UpdateView();
}

void HexagonSortController::UpdateView()
{
    powerUpBar->SetActive(powerMode == PowerMode::None);
    boardView->SetHammerMode(powerMode == PowerMode::Hammer);
}

// A mode that is left without use costs nothing.
void HexagonSortController::OnClosePowerUp()
{
    if (CanUsePowerUp()) SetPowerMode(PowerMode::None);
}

// Returns true whenever a mode was on, even if OnClosePowerUp found that it can't be closed now.
// False means that there was no mode to leave.
bool HexagonSortController::OnBackKey()
{
    if (powerMode == PowerMode::None) return false;
    OnClosePowerUp();
    return true;
}

// The exchange empties the field before the call, so one Spend can't be paid twice. With nothing
// stored this does nothing.
void HexagonSortController::TryToSpeendCurrency()
{
    if (auto spend = std::exchange(spendCurrency, {})) spend();
}

// Hammer and Grab share this test. It finds no stack while a chain is running, so neither power
// can take pieces from under it.
std::optional<Vec2i> HexagonSortController::StackForPowerAt(Vec3 at) const
{
    auto cell = boardView->CheckHitStackRaycast(at);
    return cell && round.grid.Get(*cell).HasPieces() && !isProcessingPlay ? cell : std::nullopt;
}

// True tells OnTouchBegan that the touch is used up. After false the same touch may still begin to
// turn the board.
bool HexagonSortController::TryToHammerStack(Vec3 at)
{
    auto cell = StackForPowerAt(at);
    if (cell) StartRoutine(HammerStack(*cell, false));
    return cell.has_value();
}

// In a normal hit the round changes and the power is paid for before the first wait, so the
// animation only shows what is already settled. From game over, HammerRandomStacks has emptied the
// cells itself and nothing is charged.
Routine HexagonSortController::HammerStack(Vec2i cell, bool isFromGameOver)
{
    Block(HammerSwinging);
    if (!isFromGameOver) {
        round.Hammer(cell);
        TryToSpeendCurrency();
    }
    co_await boardView->SwingHammerCo(cell);
    UpdateAvailablePowerButtons();
    SetPowerMode(PowerMode::None);
    Unblock(HammerSwinging);
}

// The life is saved before the hammers fall.
Routine HexagonSortController::HammerRandomStacks()
{
    std::vector<Vec2i> cells = Shuffled(round.GetFilledStacks());
    // The minimum matters: resizing a list of one cell to two would add a default cell and hammer
    // that as well. Five filled stacks give 2 cells, one gives 1, none gives 0.
    cells.resize(std::min(int(cells.size()), stacksHammeredForLife));
    for (Vec2i cell : cells) round.Hammer(cell);
    isGameOver = false;
    Save();
    // The hammers fall one after the other, as each swing is awaited before the next begins.
    for (Vec2i cell : cells) co_await HammerStack(cell, true);
}

}  // namespace lumidor::hexagon_sort
