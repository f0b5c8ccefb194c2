// The players of a game, in the order of their seats.
#pragma once
#include <utility>

#include "games/cards/card_party/core/card.h"

namespace lumidor::card_party {

LUMIDOR_ENUM(CpPlayerKind, User, Cpu);

struct CpPlayerId {
    int Index = 0;  // in the list of players

    static CpPlayerId FromIndex(int index) { return {index}; }
    bool operator==(const CpPlayerId&) const = default;
    std::string ToString() const { return "Player" + std::to_string(Index); }
};

struct CpPlayer {
    static constexpr int NullIdBinaryValue = 255;

    CpPlayerId Id;
    CpPlayerKind Kind = CpPlayerKind::User;
    std::string Name;
    CpCards Hand;                // in the order in which the cards came
    int DiscardedCardCount = 0;  // not saved

    bool IsUser() const { return Kind == CpPlayerKind::User; }
    std::string ToString() const { return Id.ToString(); }

    // --- the saved form, see saved_game.h ---------------------------------------------------------------
    static bool ValidateKind(CpPlayerKind kind) { return kind <= CpPlayerKind::Cpu; }
    void Write(BinaryWriter& writer) const;
    static void WriteId(CpPlayerId id, BinaryWriter& writer);
    static void WriteNullableId(std::optional<CpPlayerId> id, BinaryWriter& writer);
    static Result<CpPlayer> Read(BinaryReader& reader, CpPlayerId id);
    static Result<CpPlayerId> ReadId(BinaryReader& reader);
    static Result<std::optional<CpPlayerId>> ReadNullableId(BinaryReader& reader);
};

// For a player who may be absent.
inline std::optional<CpPlayerId> IdOf(const CpPlayer* player)
{
    return player ? std::optional(player->Id) : std::nullopt;
}

// Nobody joins or leaves once it is built, so pointers to its players stay valid.
class CpPlayerList {
public:
    static constexpr int MinPlayerCount = 2, MaxPlayerCount = 10;  // of a saved game

    class Builder {
    public:
        void AddPlayer(CpPlayerKind kind, std::string name)
        {
            AddPlayer(
                {.Id = CpPlayerId::FromIndex(int(players_.size())), .Kind = kind, .Name = std::move(name)});
        }
        void AddPlayer(CpPlayer player) { players_.push_back(std::move(player)); }
        CpPlayerList Build() { return CpPlayerList(std::exchange(players_, {})); }

    private:
        std::vector<CpPlayer> players_;
    };

    int Count() const { return int(players_.size()); }
    // These throw std::out_of_range.
    const CpPlayer& operator[](int position) const { return players_.at(position); }
    const CpPlayer& operator[](CpPlayerId id) const { return players_.at(id.Index); }
    CpPlayer& operator[](CpPlayerId id) { return players_.at(id.Index); }

    auto begin() const { return players_.begin(); }
    auto end() const { return players_.end(); }
    auto begin() { return players_.begin(); }
    auto end() { return players_.end(); }

private:
    explicit CpPlayerList(std::vector<CpPlayer> players) : players_(std::move(players)) {}

    std::vector<CpPlayer> players_;
};

}  // namespace lumidor::card_party
