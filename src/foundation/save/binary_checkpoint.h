// A binary checkpoint: the game writes it, it is stored as Base64, and the game restores itself from it.
//
//     auto checkpoint = BinaryCheckPoint::Create([&](BitWriter& writer) { cards.Save(writer); });
//     if (checkpoint) model.SetString("game", checkpoint->ToBase64String());
//
//     auto checkpoint = BinaryCheckPoint::FromBase64String(model.GetString("game", ""));
//     bool restored = checkpoint.Restore([&](BitReader& reader) { return cards.Load(reader); });
//
// Errors of the game's functions are logged: then there is no checkpoint, or nothing was restored.
#pragma once
#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/save/bit_stream.h"

namespace lumidor {

class BinaryCheckPoint {
public:
    explicit BinaryCheckPoint(Bytes data) : checkpointData_(std::move(data)) {}

    // The function takes a BinaryWriter& for whole values, or a BitWriter&.
    template<class F>
    static std::optional<BinaryCheckPoint> Create(const F& writeAction)
    {
        if constexpr (std::invocable<const F&, BinaryWriter&>)
            return CreateOfValues(writeAction);
        else
            return CreateOfBits(writeAction);
    }
    // The function takes either reader, and answers whether it restored the game.
    bool Restore(const std::function<bool(BitReader&)>& readAction) const;

    std::string ToBase64String() const;
    // Throws std::invalid_argument for a text that is not Base64.
    static BinaryCheckPoint FromBase64String(std::string_view text);

private:
    static std::optional<BinaryCheckPoint> CreateOfValues(
        const std::function<void(BinaryWriter&)>& writeAction);
    static std::optional<BinaryCheckPoint> CreateOfBits(const std::function<void(BitWriter&)>& writeAction);

    Bytes checkpointData_;
};

}  // namespace lumidor
