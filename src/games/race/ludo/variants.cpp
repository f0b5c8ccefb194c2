#include "games/race/ludo/variants.h"

#include "foundation/log/enforce.h"

namespace lumidor::ludo {

std::vector<int> Variants::Counts()
{
    return {9, 9, 9, 7, 7,  7, 9, 3, 8, 8, 8,  8,  5,  11, 6,  9,  6,  11, 6,  5,  5,  5,  9, 9,
            3, 3, 5, 6, 11, 6, 5, 6, 6, 9, 12, 12, 11, 11, 15, 11, 11, 11, 11, 12, 13, 14, 2};
}

std::vector<int> Variants::Deprecated()
{
    return {0,
            1,
            2,
            3,
            4,
            5,
            7,
            GoodValueOld,
            FourToWinOption,
            AutoRollOption,
            8,
            SafeSquareToast,
            DiceTapRadius,
            RollToast,
            ReducedChangeTurnDelayOld};
}

int Variants::Get(int index) const
{
    return index < std::ssize(values_) ? values_[index] : -1;
}

std::optional<int> Variants::Below(int index, int limit) const
{
    if (Get(index) < 0 || !Enforce::LessThan(Get(index), limit)) return {};
    return Get(index);
}

float Variants::Lookup(int index, std::span<const float> table, float otherwise, const char* complaint) const
{
    int value = Get(index);
    if (value >= std::ssize(table)) Enforce::Fail(Format(complaint, value, index));
    return value >= 0 && value < std::ssize(table) ? table[value] : otherwise;
}

float Variants::ChangeTurnDelayLowering() const
{
    constexpr float newer[] = {0.35f, 0.4f, 0.4f, 0.4f, 0.4f, 0.4f, 0.45f, 0.5f, 0.55f, 0.6f, 0.65f};
    constexpr float older[] = {0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.35f, 0.4f};
    if (Get(ReducedChangeTurnDelay) >= 0)
        return Lookup(ReducedChangeTurnDelay, newer, 0,
                      "Unexpected value for abVal39 (ReducedChangeTurnDelayNEW):{0}");
    return Lookup(ReducedChangeTurnDelayOld, older, 0,
                  "Unexpected value for abVal6 (ReducedChangeTurnDelayOLD):{0}");
}

float Variants::GetAutoRollPlayerRollAgainDelay() const
{
    constexpr float delays[] = {0.15f, 0.2f, 0.25f, 0.3f, 0.3f, 0.35f, 0.4f, 0.45f, 0.5f};
    return Lookup(AutoRollAgainDelay, delays, 0.3f,
                  "GetAutoRollPlayerRollAgainDelay() - unexpected abVal:{0}");
}

float Variants::GetAutoRollDelayAdj(Experiment index) const
{
    constexpr float changes[] = {-0.25f, -0.2f, -0.15f, -0.1f, -0.05f, 0, 0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f};
    return Lookup(index, changes, 0, "GetAutoRollDelayAdj({1}) - unexpected abVal:{0}");
}

float Variants::GetNoMovePossibleDelay() const
{
    constexpr float delays[] = {0, 0.1f, 0.2f, 0.2f, 0.3f, 0.4f};
    return Lookup(NoMovePossibleDelay, delays, 0.2f, "GetNoMovePossibleDelay() - unexpected abVal:{0}");
}

int Variants::SecondsOfSafeSquareToast() const
{
    int value = Get(SafeSquareToast);
    return value < 0 ? 7 : value >= 3 && value <= 5 ? value + 2 : 4;
}

float Variants::GetMoveSoundPlayPoint() const
{
    return 1 - 0.02f * Below(MoveSoundPlayPoint, 7).value_or(0);
}

float Variants::GetDistAdj(Experiment radius) const
{
    constexpr float shares[] = {0, 0.1f, 0.2f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f};
    return shares[Below(radius, Counts()[radius]).value_or(0)];
}

}  // namespace lumidor::ludo
