/*
 * Walks one reader over "a,bc,d" from start to end, so what a line expects depends on the position
 * that the calls above it left.
 */
#include "foundation/text/string_reader.h"

#include <gtest/gtest.h>

namespace lumidor {
namespace {

TEST(MyStringReader, ReadsPartsUpToTheEnd)
{
    MyStringReader reader("a,bc,d");
    std::string part;
    EXPECT_EQ(reader.ReadToSeparator(',', true), "a");
    EXPECT_TRUE(reader.TryReadToSeparator(part, ',', false));
    EXPECT_EQ(part, "bc");
    EXPECT_EQ(reader.PeekChar(), ',');
    EXPECT_EQ(reader.ReadChar(), ',');
    // False means no separator was found; the rest, "d", is handed out all the same.
    EXPECT_FALSE(reader.TryReadToSeparator(part, ',', true));
    EXPECT_EQ(part, "d");
    EXPECT_TRUE(reader.Finished());
    EXPECT_FALSE(reader.TryReadToSeparator(part, ',', true));
    EXPECT_EQ(part, "");
    EXPECT_THROW(reader.ReadChar(), std::out_of_range);
    EXPECT_EQ(reader.ReadToEnd(), "");
}

}  // namespace
}  // namespace lumidor
