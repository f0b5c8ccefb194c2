/*
 * Feeds Format with numbers, texts, broken patterns and different languages and compares the
 * results. The current culture decides the separators and is shared by the whole process, so the
 * fixture sets English before and after each test. A pattern that cannot be parsed comes back as
 * it is, and a number format that does not apply is ignored.
 */
#include "foundation/text/format.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "foundation/difficulty.h"
#include "foundation/text/culture.h"
#include "report_lines.h"

namespace lumidor {
namespace {

struct FormatTest : testing::Test {
    void SetUp() override { Speak(SystemLanguage::English); }
    void TearDown() override { Speak(SystemLanguage::English); }
    static void Speak(SystemLanguage language) { Culture::Use(*Culture::Of(language)); }
};

TEST_F(FormatTest, WritesNumbers)
{
    struct Case {
        const char* format;
        FormatValue value;
        const char* text;
    };
    constexpr double none = std::numeric_limits<double>::quiet_NaN();
    // Rounding works on the short decimal form and takes halves away from zero: 2.675 gives 2.68
    // although the double lies below it, and 2.25 gives 2.3. A negative number that rounds to zero
    // loses its sign. Floats keep their own short form, so 0.1f is 0.1 and not the longer digits
    // of its double.
    for (auto& [format, value, text] : {
             // Naming the type once lets the entries below do with braces.
             Case{"{0}", 1234567, "1234567"},
             {"{0}", 0.1f, "0.1"},
             {"{0}", -2.50, "-2.5"},
             {"{0}", 100000.0, "100000"},
             {"{0}", 1e20, "1E+20"},
             {"{0}", -2.5e-7, "-2.5E-07"},
             {"{0}", std::numeric_limits<std::int64_t>::min(), "-9223372036854775808"},
             {"{0:N1}", none, "NaN"},
             {"{0:N0}", 1234567, "1,234,567"},
             {"{0:n0}", -999, "-999"},
             {"{0:N3}", 1234.5678, "1,234.568"},
             {"{0:N}", 0.005, "0.01"},
             {"{0:F3}", 1234.5f, "1234.500"},
             {"{0:F0}", 0.5, "1"},
             {"{0:F0}", 0.49, "0"},
             {"{0:F2}", 2.675, "2.68"},  // below it as a double
             {"{0:F1}", 9.96, "10.0"},
             {"{0:F1}", -0.04, "0.0"},
             {"{0:F2}", 0.999, "1.00"},
             {"{0:F2}", 0.0004, "0.00"},
             {"{0:D3}", -7, "-007"},
             {"{0:X2}", 10, "0A"},
             {"{0:00}", 7, "07"},
             {"{0:0.0}", 12.34, "12.3"},
             {"{0:0.0}", 3, "3.0"},
             {"{0:0.0}", 0.002, "0.0"},
             {"{0:0.##}", 1.101, "1.1"},
             {"{0:#,##0.##}", 1234.5, "1,234.5"},
             {"{0,6:F1}|", 2.25, "   2.3|"},
             {"{0,-4}|", 12, "12  |"},
         })
        EXPECT_EQ(Format(format, value), text) << format;
}

TEST_F(FormatTest, FillsPlaceholdersAndKeepsWhatMakesNoSense)
{
    EXPECT_EQ(Format("{1} of {0}, {1}", 5, "three"), "three of 5, three");
    // The empty optional writes nothing between True and Hard.
    EXPECT_EQ(Format("{0}{1}{2}", true, std::optional<int>(), Difficulty::Hard), "TrueHard");
    // Doubled braces pair from the left: "{{", then "{0}", then "}}".
    EXPECT_EQ(Format("{{0}} {{{0}}}", 1), "{0} {1}");
    // Inserted text is not searched for placeholders again.
    EXPECT_EQ(Format("{0}", "{0}"), "{0}");
    // There is only argument 0, so "{1}" counts as broken too.
    for (auto broken : {"{1}", "{", "}", "{}", "{x}", "a{0", "{-1}", "{0;2}", "{99999999999999999999}",
                        "{0,x}", "{0,9999999}"})
        EXPECT_EQ(Format(broken, 1), broken);
    // An unknown letter and an excessive precision fall back to the plain form; a number format
    // does nothing to a text.
    EXPECT_EQ(Format("{0:Q7} {0:N999} {1:N2}", 1.5, "text"), "1.5 1.5 text");
}

TEST_F(FormatTest, FollowsTheLanguage)
{
    Speak(SystemLanguage::German);
    // N groups the digits, while a plain 1000 stays ungrouped; the decimal comma applies to both.
    EXPECT_EQ(Format("{0:N2} {1} {2}", 1234.5, 0.5, 1000), "1.234,50 0,5 1000");
    Speak(SystemLanguage::French);
    // French groups with a no-break space, not an ordinary one.
    EXPECT_EQ(Format("{0:N2}", 1234.5), "1\u00A0234,50");
}

TEST_F(FormatTest, TellsOfAChangedLanguageOnce)
{
    ReportLines written;
    // The second request for the same language stays silent. Portuguese falls back to English, and
    // asking for it again repeats neither the notice nor the change.
    for (auto language : {SystemLanguage::Italian, SystemLanguage::Italian, SystemLanguage::Portuguese,
                          SystemLanguage::Portuguese})
        CultureInfoUtil::ApplyLanguage(language);
    EXPECT_EQ(Format("{0}", 0.5), "0.5");
    EXPECT_THAT(written,
                testing::ElementsAre("info: Applied CultureInfo Italian (was: English (United States))",
                                     "info: Unsupported language: Portuguese - falling back to en-US",
                                     "info: Applied CultureInfo English (United States) (was: Italian)"));
}

}  // namespace
}  // namespace lumidor
