/*
 * Reads and writes a game as JSON text in the preferences under whatever key the caller gives;
 * KeyFor makes the usual one from the difficulty.
 */
#include "games/cards/hearts/saved_game.h"

#include "foundation/save/json.h"
#include "foundation/text/format.h"
#include "platform/store/preferences.h"

namespace lumidor::hearts {

std::string HeartsSaveModel::KeyFor(Difficulty difficulty)
{
    return Format("{0}.{1}", SaveKey, difficulty);
}

std::optional<FlatGame> HeartsSaveModel::Load(const std::string& key)
{
    std::string text = Preferences::Current().GetText(key);
    // An empty text means no game and is not given to the parser.
    if (text.empty()) return {};
    return FromJson<FlatGame>(text);
}

void HeartsSaveModel::Save(const std::string& key, const std::optional<FlatGame>& flatGame)
{
    auto& store = Preferences::Current();
    if (flatGame)
        store.SetText(key, ToJson(*flatGame, JsonStyle::Indented));
    else
        store.Delete(key);
    store.FlushSoon();
}

}  // namespace lumidor::hearts
