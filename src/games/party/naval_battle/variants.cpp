#include "games/party/naval_battle/variants.h"

#include "foundation/log/enforce.h"

namespace lumidor::naval_battle {
namespace {

constexpr float byValue[] = {0.6f, 0.6f, 0.6f, 0.6f, 0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1.08f};
constexpr float byOldValue[] = {1, 0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1, 1, 1.08f};  // from -1

}  // namespace

float GetAdj(int index, int value, int valueOfIndex0)
{
    if (value >= 0 && value < std::ssize(byValue)) return byValue[value];
    if (value != -1) {
        Enforce::Fail(Format("Invalid abVal:{0} for index:{1}", value, index), "GetAdj", 176);
        return 1;
    }
    if (valueOfIndex0 >= -1 && valueOfIndex0 + 1 < std::ssize(byOldValue))
        return byOldValue[valueOfIndex0 + 1];
    Enforce::Fail(Format("Invalid abVal:{0} for index:0", valueOfIndex0), "GetAdj", 190);
    return 1;
}

}  // namespace lumidor::naval_battle
