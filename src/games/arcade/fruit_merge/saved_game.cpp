/*
 * Packs a position, or the counters that an undo leaves alone, into Base64 text bit by bit and
 * unpacks it again. The text carries no field names, so a reading function must ask for the same
 * fields in the same order and widths as its writer. In a position the fruits come before the
 * pile's own values, because the ids of new fruits are checked against the fruits already read. A
 * value out of range throws, so no half-read position is returned.
 */
#include "games/arcade/fruit_merge/saved_game.h"

#include <stdexcept>

#include "foundation/log/timed_log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"
#include "games/arcade/fruit_merge/jar.h"

namespace lumidor::fruit_merge {
namespace {

constexpr int endMarker = 69420, longestStreak = 100000;
constexpr float halfRadiansInDegree = pi / 360;  // a quaternion holds half the angle
// Writing and reading both walk this list, so its order is part of the text's format.
constexpr std::array streaks{&FruitState::framesSinceSpawn, &FruitState::framesInARowThatPushedNeighbours,
                             &FruitState::framesInARowThatPushedFromWall,
                             &FruitState::framesInARowThatPushedFromBottomWall};

// One buffer serves all records, since a position is written before every drop.
Base64Writer& StateWriter()
{
    static Base64ReusableWriter stateWriter = [] {
        Base64ReusableWriter writer;
        writer.Allocate(1024);
        return writer;
    }();
    // The same object is handed out each time, so one text must be finished before the next is
    // begun.
    return stateWriter.GetAndResetWriter();
}

// Accepts -limit but not limit itself, and refuses NaN too, as that fails both comparisons.
float ReadFloat(Base64Reader& reader, float limit = 1000)
{
    float value = reader.ReadSignedFloat();
    Require(value >= -limit && value < limit);
    return value;
}

Vec2 ReadPoint(Base64Reader& reader)
{
    // Braces evaluate from left to right, so x is read before y.
    return {ReadFloat(reader), ReadFloat(reader)};
}

void Write(Base64Writer& writer, Stopwatch seconds)
{
    writer.Add(seconds.has_value());
    if (seconds) writer.AddSignedFloat(*seconds);
}

Stopwatch ReadStopwatch(Base64Reader& reader)
{
    if (!reader.ReadBool()) return {};
    // The usual limit of 1000 seconds would refuse a game longer than about 17 minutes.
    return ReadFloat(reader, 1e9f);
}

void SerializeFruit(Base64Writer& writer, const FruitRecord& fruit)
{
    // A turn of 90 becomes pi / 4, stored as a sine and a cosine of about 0.707; atan2 gives pi /
    // 4 on reading, and so 90 again.
    float half = fruit.turn * halfRadiansInDegree;
    writer.Add(fruit.state.index, 6);
    for (float value : {fruit.pos.x, fruit.pos.y, 0.f, 0.f, 0.f, std::sin(half), std::cos(half),
                        fruit.velocity.x, fruit.velocity.y, fruit.angularVelocity})
        writer.AddSignedFloat(value);
    writer.Add(fruit.state.ballId, 30);
    // Taming marks a settled fruit with 999999 frames, which 18 bits can't hold; it comes back as
    // 100000.
    for (auto streak : streaks) writer.AddSigned(std::min(fruit.state.*streak, longestStreak), 18);
    Write(writer, fruit.state.timeOutOfBounds);
    Write(writer, fruit.state.timeSinceDropped);
}

FruitRecord DeserializeFruit(Base64Reader& reader)
try {
    FruitRecord fruit;
    fruit.state.index = reader.ReadInt(6);
    fruit.pos = ReadPoint(reader);
    // The kind must be a valid index, and the place less than one unit from where the jar would
    // clamp it.
    Require(fruit.state.index < numKinds && Distance(fruit.pos, jar::GetClampedPos(fruit.pos, {})) < 1);
    reader.ReadVector3();  // the depth, and the quaternion's x and y
    Vec2 sineAndCosine = ReadPoint(reader);
    fruit.turn = std::atan2(sineAndCosine.x, sineAndCosine.y) / halfRadiansInDegree;
    fruit.velocity = ReadPoint(reader);
    fruit.angularVelocity = ReadFloat(reader, 1e5f);
    fruit.state.ballId = reader.ReadInt(30);
    for (auto streak : streaks) fruit.state.*streak = reader.ReadSignedInt(18);
    fruit.state.timeOutOfBounds = ReadStopwatch(reader);
    fruit.state.timeSinceDropped = ReadStopwatch(reader);
    return fruit;
} catch (const std::exception&) {
    PrefixedLog("DeserializeStateCore() #DESERIALIZE").Error("Error loading a fruit");
    throw;  // whoever loads tells why
}

void WriteFruits(Base64Writer& writer, const std::vector<FruitRecord>& fruits, int countBits)
{
    writer.Add(fruits.size(), countBits);
    for (auto& fruit : fruits) SerializeFruit(writer, fruit);
}

std::vector<FruitRecord> ReadFruits(Base64Reader& reader, int countBits)
{
    std::vector<FruitRecord> fruits;
    for (int left = reader.ReadInt(countBits); left > 0; --left) fruits.push_back(DeserializeFruit(reader));
    return fruits;
}

}  // namespace

std::string SerializeStateCore(const Position& position)
{
    auto& pile = position.pile;
    auto& writer = StateWriter();
    SerializeFruit(writer, position.currentFruit);
    WriteFruits(writer, position.nextPreviewFruits, 6);
    WriteFruits(writer, position.allBalls, 18);
    writer.Add(pile.numMoves, 30);
    writer.Add(pile.ballN, 30);
    writer.Add(pile.newlySpawnedFruits.size(), 18);
    for (int id : pile.newlySpawnedFruits) writer.Add(id, 30);
    writer.Add(pile.score, 30);
    Write(writer, pile.timeSinceLastSpawn);
    writer.Add(pile.currentHighestIndex, 6);
    writer.AddSignedFloat(position.lastDropFruitXPos);
    writer.Add(pile.lastDropFruitCollisionPoint);
    writer.AddSigned(pile.lastDroppedFruitId, 32);
    writer.AddSigned(endMarker, 30);
    return writer.OutputToString();
}

Position DeserializeStateCore(const std::string& text)
{
    Base64Reader reader(text);
    // The braces fix the order of the three reads; as arguments of a function call they could run
    // in another order.
    Position position{DeserializeFruit(reader), ReadFruits(reader, 6), ReadFruits(reader, 18)};
    // Six bits could announce up to 63 previews, but only one to three are accepted.
    Require(!position.nextPreviewFruits.empty() && position.nextPreviewFruits.size() <= 3);
    auto& pile = position.pile;
    pile.numMoves = reader.ReadInt(30);
    pile.ballN = reader.ReadInt(30);
    for (int left = reader.ReadInt(18); left > 0; --left) {
        int id = reader.ReadInt(30);
        Require(
            std::ranges::any_of(position.allBalls, [id](auto& fruit) { return fruit.state.ballId == id; }));
        pile.newlySpawnedFruits.push_back(id);
    }
    pile.score = reader.ReadInt(30);
    pile.timeSinceLastSpawn = ReadStopwatch(reader);
    pile.currentHighestIndex = reader.ReadInt(6);
    position.lastDropFruitXPos = ReadFloat(reader);
    if (reader.ReadBool()) pile.lastDropFruitCollisionPoint = ReadPoint(reader);
    pile.lastDroppedFruitId = reader.ReadSignedInt(32);
    // A reader that has slipped by a few bits is unlikely to find the marker here.
    Require(reader.ReadSignedInt(30) == endMarker);
    return position;
}

std::string SerializeStateExtra(const Extra& extra)
{
    auto& writer = StateWriter();
    writer.Add(extra.numUndosRemaining, 12);
    writer.Add(extra.numUndos, 30);
    writer.Add(extra.numSweeps, 30);
    Write(writer, extra.timeSoFarOnThisGame);
    return writer.OutputToString();
}

Extra DeserializeStateExtra(const std::string& text)
{
    Base64Reader reader(text);
    // The time is written from a plain float, so its presence bit is set; value() throws if a
    // damaged text says otherwise.
    return {reader.ReadInt(12), reader.ReadInt(30), reader.ReadInt(30), ReadStopwatch(reader).value()};
}

}  // namespace lumidor::fruit_merge
