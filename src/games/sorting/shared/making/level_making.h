// What the level makers of ring sort and water sort have in common.
#pragma once
#include <cstdio>
#include <functional>
#include <optional>
#include <set>
#include <span>

#include "foundation/save/brotli.h"
#include "foundation/seeded_random.h"
#include "games/sorting/shared/level_store.h"
#include "games/sorting/shared/solvers/packed_state.h"

namespace lumidor::sorting {

// An index, each as likely as its weight.
int DrawWeighted(std::span<const int> weights, SeededRandom& random);

// How many of so many games are solved by pouring at random, from 0 to 1.
float ShareSolvedAtRandom(const StateP2_32Bit& start, int plays, SeededRandom& random);

// Grows with the length of the shortest solution and with the rarity of stumbling on any: about 10 for the
// first levels, 80 where thinking begins, over 300 for hard ones.
float RateDifficulty(int moves, float shareSolved);

Bytes ReadResource(const std::string& folder, const std::string& name);
void WriteResource(const std::string& folder, const std::string& name, const Bytes& bytes);  // all or nothing
bool HasResource(const std::string& folder, const std::string& name);
void RemoveResource(const std::string& folder, const std::string& name);

// What a run has made so far. It lies in the folder until the packs are written.
template<class Level>
struct WorkSoFar {
    static constexpr const char* name = "unfinished";

    int nextSeed = 0;
    std::vector<Level> levels;

    static WorkSoFar Read(const std::string& folder)
    {
        if (!HasResource(folder, name)) return {};
        BitReader reader(ReadResource(folder, name));
        WorkSoFar work{reader.ReadInt32(), {}};
        for (int left = reader.ReadInt32(); left > 0; --left) {
            work.levels.push_back(Level::Read(reader));
            work.levels.back().vals = reader.ReadBytes(reader.ReadUInt16());
        }
        return work;
    }
    void Write(const std::string& folder) const
    {
        BitWriter writer;
        writer.WriteInt32(nextSeed);
        writer.WriteInt32(int(levels.size()));
        for (auto& level : levels) {
            level.Write(writer);
            writer.WriteUInt16(std::uint16_t(level.vals.size()));  // a record may hold only their seed
            writer.WriteBytes(level.vals);
        }
        WriteResource(folder, name, writer.Finish());
    }
};

// Calls `tryToMake` with one seed after the other until the store is full; no board comes twice. The result
// is sorted by difficulty. A run that was stopped goes on from its last whole pack's worth of levels.
template<class Level>
std::vector<Level> MakeLevels(const std::string& folder,
                              const std::function<std::optional<Level>(SeededRandom&)>& tryToMake)
{
    auto work = WorkSoFar<Level>::Read(folder);
    std::set<Bytes> boards;
    for (auto& level : work.levels) boards.insert(level.vals);
    while (int(work.levels.size()) < Level::numStored) {
        SeededRandom random(work.nextSeed++);
        auto level = tryToMake(random);
        if (!level || !boards.insert(level->vals).second) continue;
        work.levels.push_back(*level);
        if (work.levels.size() % Level::numPerPack != 0) continue;
        work.Write(folder);
        std::fprintf(stderr, "%zu levels of %d tried\n", work.levels.size(), work.nextSeed);
    }
    std::ranges::stable_sort(work.levels, {}, &Level::difficulty);
    return work.levels;
}

template<class Level>
void WritePacks(const std::string& folder, const std::vector<Level>& levels)
{
    for (int first = 0; first < Level::numStored; first += Level::numPerPack) {
        int count = std::min(Level::numPerPack, Level::numStored - first);
        BitWriter writer;
        writer.WriteUInt16(std::uint16_t(count));
        for (auto& level : std::span(levels).subspan(first, count)) level.Write(writer);
        WriteResource(folder, PackName(Level::gameId, first / Level::numPerPack),
                      BrotliPack(writer.Finish()));
    }
}

// Of the packs in the folder, in their order. Reading them checks them.
template<class Level>
std::vector<float> ReadDifficulties(const std::string& folder)
{
    std::vector<float> difficulties;
    for (int pack = 0; int(difficulties.size()) < Level::numStored; ++pack) {
        BitReader reader(BrotliUnpack(ReadResource(folder, PackName(Level::gameId, pack))));
        for (int left = reader.ReadUInt16(); left > 0; --left)
            difficulties.push_back(Level::Read(reader).difficulty);
    }
    return difficulties;
}

// The program: `FOLDER` makes packs and ranges, `FOLDER ranges` only the ranges.
template<class Level>
int RunLevelMaker(int argc, char** argv, const std::function<std::optional<Level>(SeededRandom&)>& tryToMake,
                  void (*writeRanges)(const std::string& folder, std::span<const float> difficulties))
{
    if (argc < 2) {
        std::fprintf(stderr, "Usage: %s FOLDER [ranges]\n", argv[0]);
        return 2;
    }
    SetReportFilter(ReportLevel::Error);
    bool succeeded = Guarded("Making levels", [&] {
        if (argc < 3) {
            WritePacks(argv[1], MakeLevels(argv[1], tryToMake));
            RemoveResource(argv[1], WorkSoFar<Level>::name);
        }
        writeRanges(argv[1], ReadDifficulties<Level>(argv[1]));
    });
    return succeeded ? 0 : 1;
}

}  // namespace lumidor::sorting
