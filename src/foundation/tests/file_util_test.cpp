/*
 * Writes files into a temporary folder and reads them back: zip archives, binary and JSON files
 * and Brotli packs. The zip tests start from one small valid archive and damage it in different
 * ways. The others save a value and load it again, from its path or as a provided resource.
 */
#include "foundation/save/file_util.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/save/base64.h"
#include "foundation/toolbox/binary_resources.h"
#include "report_lines.h"
#include "temp_folder.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::HasSubstr;

// A zip archive whose one deflated entry, in/a.txt, holds "ho ho ho ho ho".
std::string Archive()
{
    Bytes bytes = Base64::Decode(
        "UEsDBBQAAAAIAN1hml0DFLjsBwAAAA4AAAAIAAAAaW4vYS50eHTLyFfIQCAAUEsBAhQDFAAAAAgA3WGaXQMUuOwHAA"
        "AADgAAAAgAAAAAAAAAAAAAAIABAAAAAGluL2EudHh0UEsFBgAAAAABAAEANgAAAC0AAAAAAA==");
    return {bytes.begin(), bytes.end()};
}

struct Unzip : testing::Test {
    bool Extract(const std::string& archive)
    {
        FileUtil::WriteAll(folder.path + "/packed.zip", archive);
        return TryUnzipFile(folder.path + "/packed.zip", folder.path + "/out/");
    }
    TempFolder folder;
    ReportLines written;
};

TEST_F(Unzip, ExtractsIntoSubfolders)
{
    ASSERT_TRUE(Extract(Archive()));
    EXPECT_EQ(FileUtil::ReadAll(folder.path + "/out/in/a.txt"), "ho ho ho ho ho");
}

TEST_F(Unzip, RefusesAnEntryThatLeavesTheFolder)
{
    std::string archive = Archive();
    // The last "in/" stands in the directory at the end of the archive, not in the header before
    // the data. The replacement has the same length, so the offsets stay right. From out/ the
    // entry would land one level up, which is checked below.
    EXPECT_FALSE(Extract(archive.replace(archive.rfind("in/"), 3, "../")));
    EXPECT_THAT(written, Contains(HasSubstr("leaves the folder")));
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/a.txt"));
}

TEST_F(Unzip, DamageAnywhereNeverGivesWrongContent)
{
    const std::string file = folder.path + "/out/in/a.txt";
    // Damages one byte at a time. Some bytes do not matter to the content, so Extract may succeed
    // or fail; if a file appears, its content must be right.
    for (std::size_t at = 0; at < Archive().size(); ++at) {
        std::string archive = Archive();
        archive[at] ^= 0x55;
        // A file left by the round before would hide a wrong result.
        std::filesystem::remove(file);
        Extract(archive);
        if (std::filesystem::exists(file)) {
            EXPECT_EQ(FileUtil::ReadAll(file), "ho ho ho ho ho") << at;
        }
    }
    // The cut takes away the record at the end, without which a zip's directory cannot be found.
    EXPECT_FALSE(Extract(Archive().substr(0, 60)));
}

// Shows what saving and loading ask of a type: a Write to a BinaryWriter and a constructor that
// takes a BinaryReader.
struct Rating {
    float value = 0;
    explicit Rating(float value) : value(value) {}
    explicit Rating(BinaryReader& reader) : value(reader.ReadFloat()) {}
    void Write(BinaryWriter& writer) const { writer.WriteFloat(value); }
};

TEST(Files, WhatIsSavedLoadsAsAResource)
{
    TempFolder folder;
    // Hands a saved file to Resources under a name without extension. LoadTextFile finds "list"
    // although it is asked for "list.json".
    auto provide = [&](const char* name, const char* file) {
        std::string content = FileUtil::ReadAll(folder.path + file);
        Resources::Provide(name, {content.begin(), content.end()});
    };
    SaveToBinaryFile(folder.path + "/rating.bytes", Rating(2.5f));
    SaveToJsonFile(folder.path + "/list.json", std::vector{1, 2}, false);
    provide("rating", "/rating.bytes");
    provide("list", "/list.json");
    EXPECT_EQ(LoadFromBinaryFile<Rating>("rating").value().value, 2.5f);
    EXPECT_FALSE(LoadFromBinaryFile<Rating>("missing"));
    EXPECT_EQ(FileUtil::LoadTextFile("list.json"), "[1,2]");
    // Provided resources outlive the test unless they are dropped here.
    Resources::ForgetProvided();
}

TEST(Files, AreReadBackFromTheirPaths)
{
    TempFolder folder;
    SaveToJsonFile(folder.path + "/list.json", std::vector{1, 2}, false);
    EXPECT_EQ(LoadFromJsonFile<std::vector<int>>(folder.path + "/list.json", false, false),
              (std::vector{1, 2}));
    // The writer is a temporary and is destroyed at the end of this statement, so the pack is
    // complete before it is read. Low byte first, 0x0201 unpacks to 1, 2.
    GetBrotliCompressedWriter(folder.path + "/pack").WriteUInt16(0x0201);
    std::string packed = FileUtil::ReadAll(folder.path + "/pack");
    EXPECT_EQ(BrotliUnpack(Bytes(packed.begin(), packed.end())), (Bytes{1, 2}));
}

}  // namespace
}  // namespace lumidor
