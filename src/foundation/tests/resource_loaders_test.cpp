/*
 * Feeds made-up resources to the loaders and checks what comes out as lines, tables, JSON values,
 * bits and cached chunks. Packed data goes through BrotliPack first, and damaged packs must throw
 * instead of yielding partial data. The last test goes the other way, from the saving tool to a
 * file on disk.
 */
#include "foundation/save/resource_loaders.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "foundation/save/brotli.h"
#include "foundation/save/file_store.h"
#include "foundation/tests/bytes_of.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

// Provided resources are held outside the fixture, so they are dropped after each test lest the
// next one find them.
struct ResourceLoaders : testing::Test {
    ~ResourceLoaders() override { Resources::ForgetProvided(); }
};

TEST_F(ResourceLoaders, PackedTexts)
{
    Resources::Provide("words", BrotliPack(BytesOf("one\r\ntwo\n")));
    // Lines are split at the line feed alone: the carriage return stays with its line, and the
    // final line feed leaves an empty last line.
    EXPECT_THAT(LoadFile("words", true), ElementsAre("one\r", "two", ""));
    EXPECT_EQ(LoadFromBrotliFileToBitReader("words").ReadBits(8), 'o');
    Resources::Provide("levels", BrotliPack(BytesOf("[[1,2],[3]]")));
    EXPECT_EQ((LoadFromJsonFile<std::vector<std::vector<int>>>("levels", true)),
              (std::vector<std::vector<int>>{{1, 2}, {3}}));
}

TEST_F(ResourceLoaders, PlainTables)
{
    // Spaces around the cells are dropped, and a line with a lone comma still has two cells, both
    // empty.
    Resources::Provide("table", BytesOf("a , b ,c\n,"));
    EXPECT_THAT(LoadCsv("table"), ElementsAre(ElementsAre("a", "b", "c"), ElementsAre("", "")));
}

TEST_F(ResourceLoaders, OnePackAmongMany)
{
    Bytes pack = BrotliPack(BytesOf("xyz")), all = {1, 2, 3};
    all.insert(all.end(), pack.begin(), pack.end());
    all.push_back(9);
    // The span must cover the pack exactly, without the three bytes before it and the 9 behind it,
    // since unpacking refuses surplus bytes.
    auto reader = LoadFromBrotliCompressedBytesToBinaryReader(std::span(all).subspan(3, pack.size()));
    EXPECT_EQ(reader.ReadBytes(3), BytesOf("xyz"));
    EXPECT_TRUE(reader.Finished());
}

TEST_F(ResourceLoaders, MissingAndDamagedOnesThrow)
{
    EXPECT_THROW(LoadFile("nowhere", true), std::runtime_error);
    Bytes pack = BrotliPack(Bytes(100'000, 7));
    // The damaged packs are an empty one, one without its last byte, one with a byte too many and
    // one with its first byte inverted.
    Bytes cut(pack.begin(), pack.end() - 1), longer = pack, spoiled = pack;
    longer.push_back(0);
    spoiled[0] ^= 0xFF;
    for (auto& damaged : {Bytes(), cut, longer, spoiled})
        EXPECT_THROW(BrotliUnpack(damaged), std::runtime_error);
}

struct Bucket {
    int puzzles;
    explicit Bucket(BitReader& reader) : puzzles(reader.ReadByte()) {}
};

TEST_F(ResourceLoaders, ChunksAreLoadedOnce)
{
    Resources::Provide("puzzles_35", BrotliPack(Bytes{12}));
    FileStore<Bucket> store;
    EXPECT_EQ(store.GetChunk("puzzles", 36), nullptr);
    ASSERT_NE(store.GetChunk("puzzles", 35), nullptr);
    // The miss above is remembered, so a resource that turns up later under the right name, chunk
    // name plus underscore and number, is not picked up by this store.
    Resources::Provide("puzzles_36", BrotliPack(Bytes{12}));
    EXPECT_EQ(store.GetChunk("puzzles", 36), nullptr);  // not looked for again
    Resources::ForgetProvided();
    // The resource is gone by now, so the 12 comes from the chunk the store kept.
    EXPECT_EQ(store.GetChunk("puzzles", 35)->puzzles, 12);
}

TEST_F(ResourceLoaders, ToolsWritePackedFiles)
{
    auto folder = std::filesystem::temp_directory_path() / "lumidor_packed_test";
    // The levels folder does not exist beforehand; saving has to create it.
    SaveToBrotliFile(folder / "levels/easy.bytes", "one two");
    std::ifstream in(folder / "levels/easy.bytes", std::ios::binary);
    Bytes bytes{std::istreambuf_iterator<char>(in), {}};
    std::filesystem::remove_all(folder);
    EXPECT_EQ(BrotliUnpack(bytes), BytesOf("one two"));
}

}  // namespace
}  // namespace lumidor
