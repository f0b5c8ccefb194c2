// A game in progress as bytes: the game, and then the events that the table has not shown yet.
//
// Each type has its own Write and Read. These readers never throw: they give the error of the first field
// that is out of range. Whether the fields agree with each other is checked here, at the end.
#pragma once
#include "games/cards/card_party/core/rules.h"

namespace lumidor::card_party {

inline constexpr int numSeats = 4;  // of the table; the person has the first

// std::throw_with_nested adds a cause.
struct CpSaveException : std::runtime_error {
    using runtime_error::runtime_error;
};

struct SavedGame {
    std::shared_ptr<CpGame> game;
    CpEventLog eventLog;

    // Only a game that can be played on at the table.
    static Result<SavedGame> Read(BinaryReader& reader);
};

// --- for the readers ------------------------------------------------------------------------------------

template<class Reader>
auto Catching(Reader read) -> Result<decltype(read())>
try {
    return read();
} catch (...) {
    return std::current_exception();
}

template<class T>
T ValueOrThrow(const Result<T>& result)
{
    if (result.IsError()) std::rethrow_exception(result.Error());
    return result.Value();
}

// The message may hold a {0} for the value.
void RefuseUnless(bool isValid, const char* message, int value = 0);

}  // namespace lumidor::card_party
