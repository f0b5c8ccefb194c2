// The languages that the app speaks. Stored as numbers: the order stays.
#pragma once
#include "foundation/enum_names.h"

namespace lumidor {

LUMIDOR_ENUM(Language, English, German, French, Italian, Spanish, Portuguese);

}  // namespace lumidor
