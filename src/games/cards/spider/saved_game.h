// A game in progress as a checkpoint: the whole table, the counters and both stacks of moves.
#pragma once
#include "games/cards/spider/round.h"

namespace lumidor::spider {

void SaveToCheckPointWriter(BitWriter& writer, const Round& round);
// Reads all versions. Throws unless every card is there once and both stacks fit the table.
Round RestoreFromCheckPointReader(BitReader& reader, bool useSingleDeck);

// The same as Base64 text.
std::string SerializeState(const Round& round);
Round DeserializeState(const std::string& text, bool useSingleDeck);

// Keeps one checkpoint under a key of the preference store.
class CheckPointSaverLoader {
public:
    explicit CheckPointSaverLoader(std::string saveKey) : saveKey(std::move(saveKey)) {}

    std::optional<Round> LoadCheckPoint(bool useSingleDeck) const;  // a damaged one is logged
    void SaveCheckPoint(const Round& round) const;
    void ClearSavedCheckPoint() const;

private:
    std::string saveKey;
};

}  // namespace lumidor::spider
