/*
 * Keeps an unfinished game as JSON text in the preferences, under a separate key for each
 * difficulty, so games at different levels don't overwrite each other.
 */
#include "games/cards/hearts/save_model.h"

#include "foundation/save/json.h"
#include "foundation/text/format.h"
#include "platform/store/preferences.h"

namespace lumidor::hearts {

std::string HeartsSaveModel::KeyFor(Difficulty difficulty)
{
    return Format("{0}.{1}", SaveKey, difficulty);
}

std::optional<FlatGame> HeartsSaveModel::Load(Difficulty difficulty)
{
    std::string text = Preferences::Current().GetText(KeyFor(difficulty));
    if (text.empty()) return {};
    return FromJson<FlatGame>(text);
}

void HeartsSaveModel::Save(Difficulty difficulty, const std::optional<FlatGame>& flatGame)
{
    auto& store = Preferences::Current();
    // Without a game the key itself goes, so no finished game is left to resume.
    if (flatGame)
        store.SetText(KeyFor(difficulty), ToJson(*flatGame, JsonStyle::Indented));
    else
        store.Delete(KeyFor(difficulty));
    store.FlushSoon();
}

}  // namespace lumidor::hearts
