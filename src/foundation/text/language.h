// The app's languages. Stored as numbers: don't reorder them.
#pragma once
#include "foundation/enum_names.h"

namespace lumidor {

LUMIDOR_ENUM(Language, English, German, French, Italian, Spanish, Portuguese);

}  // namespace lumidor
