/*
 * Pins the edge cases of the text helpers: letters of several bytes, empty search texts,
 * overlapping matches and input that is no number. The expected values treat a text as UTF-8
 * letters and not as bytes.
 */
#include "foundation/text/texts.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Texts, ChangeCaseInAllLanguages)
{
    EXPECT_EQ(ToUpperSafe("Übung, cœur, señal, coração 3!"), "ÜBUNG, CŒUR, SEÑAL, CORAÇÃO 3!");
    EXPECT_EQ(ToLowerSafe("ÜBUNG, CŒUR, SEÑAL, CORAÇÃO 3!"), "übung, cœur, señal, coração 3!");
    // ß has no single capital letter and stays. ÷ lies among the small Latin-1 letters, 0x20 above
    // ×, so a plain shift of that range would change it.
    EXPECT_EQ(ToUpperSafe("groß 中文 ÷"), "GROß 中文 ÷");
    EXPECT_EQ(ToUpperSafe('x'), 'X');
    EXPECT_EQ(ToLowerSafe('['), '[');
    // A lead byte without its second byte passes through unchanged.
    EXPECT_EQ(ToUpperSafe("broken \xC3"), "BROKEN \xC3");
}

TEST(Texts, AreCutAtLetters)
{
    EXPECT_EQ(Truncate("abcdef", 3), "abc...");
    EXPECT_EQ(Truncate("abc", 3), "abc");
    // Three letters are four bytes here, as ö takes two.
    EXPECT_EQ(Truncate("größer", 3, ""), "grö");
}

TEST(Texts, ReplaceFirst)
{
    EXPECT_EQ(ReplaceFirst("one two one", "one", "1"), "1 two one");
    EXPECT_EQ(ReplaceFirst("one", "x", "1"), "one");
    EXPECT_EQ(ReplaceFirst("one", "", "> "), "> one");
}

TEST(Texts, TruncateAfterN)
{
    EXPECT_EQ(TruncateAfterN("a,b,c", ",", 2), "a,b");
    EXPECT_EQ(TruncateAfterN("a,b,c", ",", 2, true), "a,b,");
    EXPECT_EQ(TruncateAfterN("a,b,c", ",", 3), "a,b,c");
    // A count of 0 leaves the text whole instead of emptying it.
    EXPECT_EQ(TruncateAfterN("a,b,c", ",", 0), "a,b,c");
    // Matches may overlap: the second "aa" starts at 1, so one letter is left.
    EXPECT_EQ(TruncateAfterN("aaaa", "aa", 2), "a");
}

TEST(Texts, AreTakenApart)
{
    EXPECT_THAT(Split("a,,b", ','), ElementsAre("a", "", "b"));
    EXPECT_THAT(Split("", ','), ElementsAre(""));
    EXPECT_EQ(Trimmed(" \ta b\r\n"), "a b");
    EXPECT_EQ(Trimmed("  "), "");
    EXPECT_EQ(ParseNumber<int>("-12"), -12);
    // The whole text has to be the number, and it has to fit into an int.
    for (auto* text : {"", "1x", " 1", "1.5", "99999999999"}) EXPECT_EQ(ParseNumber<int>(text), std::nullopt);
    EXPECT_EQ(ParseNumber<double>("1.5"), 1.5);
}

TEST(Texts, GetFirstInteger)
{
    // A minus counts only directly before the digits that are found first. In "--3" the first
    // minus has no digit behind it, which gives 0 and not -3.
    for (auto [text, number] :
         {std::pair("level-12x", -12), {"5-3", 5}, {"--3", 0}, {"ab", 0}, {"x7y8", 7}, {"", 0}, {"-", 0}})
        EXPECT_EQ(GetFirstInteger(text), number) << text;
}

TEST(Texts, AllIndexesOf)
{
    // Case is ignored and matches do not overlap: "Aa" at 1 is passed over because the match at 0
    // covers its first letter.
    EXPECT_THAT(AllIndexesOf("aAaa", "aa"), ElementsAre(0, 2));
    EXPECT_THAT(AllIndexesOf("abc", ""), IsEmpty());
}

TEST(Texts, AreReversedAndCut)
{
    EXPECT_EQ(Reversed("añb"), "bña");
    EXPECT_EQ(RemoveFirst("banana", "an"), "bana");
    EXPECT_EQ(TruncateAtFirst("a--b--c", "--", true), "a--");
    EXPECT_EQ(TruncateAtFirstOfAnyOf("ab;c,d", ",;"), "ab");
    EXPECT_EQ(TruncateAtFirstOfAnyOf("abc", ",;", true), "abc");
}

}  // namespace
}  // namespace lumidor
