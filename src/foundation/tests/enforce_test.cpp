/*
 * Runs the checks of Enforce, SoftEnforce and MAssert and compares what they return and what they
 * write. A check that holds returns true and stays silent; one that fails returns false and writes
 * a line with the values, the message and the caller. Each test of the fixture catches these lines
 * in its own ReportLines. The tests also pin how values of different types are compared and turned
 * into text.
 */
#undef LUMIDOR_DEVELOPMENT
// Makes the switch a variable, so that one test can run with it on and off. It has to stand before
// the include, and the variable must be visible wherever the macro is expanded.
#define LUMIDOR_DEVELOPMENT isDevelopment
#include "foundation/log/enforce.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "foundation/difficulty.h"
#include "foundation/text/texts.h"
#include "platform/base/color.h"
#include "platform/base/math.h"
#include "platform/base/ref.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

bool isDevelopment = true;
constexpr float none = std::numeric_limits<float>::quiet_NaN();

struct EnforceTest : testing::Test {
    ReportLines written;
};

TEST_F(EnforceTest, FactsThatHoldSayNothing)
{
    int asked = 0;
    // Counts how often the text is really made; checks that hold must not call it.
    auto message = [&] { return ++asked, "never made"; };
    std::vector<int> three{1, 2, 3}, no;
    std::optional<int> absent;
    EXPECT_TRUE(Enforce::True(true, message));
    EXPECT_TRUE(Enforce::False(false));
    EXPECT_TRUE(Enforce::Equal(three.size(), 3, message));
    // Unlike ==, Equal takes two NaNs as equal.
    EXPECT_TRUE(Enforce::Equal(none, none));
    EXPECT_TRUE(Enforce::Equal(0.f, -0.f));
    EXPECT_TRUE(Enforce::Equal(absent, std::optional<int>()));
    EXPECT_TRUE(Enforce::Equal(std::string("seven"), "seven"));
    EXPECT_TRUE(Enforce::NotEqual(Difficulty::Easy, Difficulty::Hard));
    // Compared by value. A plain > would turn -1 into a huge unsigned number and fail.
    EXPECT_TRUE(Enforce::GreaterThan(three.size(), -1));
    // NaN ranks below every number, so -1 is greater.
    EXPECT_TRUE(Enforce::GreaterThan(-1.f, none));
    EXPECT_TRUE(Enforce::LessThanOrEqual(5, 5));
    EXPECT_TRUE(Enforce::InRange(0, 0, three.size()));
    EXPECT_TRUE(Enforce::Empty(no));
    EXPECT_TRUE(Enforce::NotEmpty(three));
    EXPECT_TRUE(Enforce::NullOrEmpty<std::vector<int>>(nullptr));
    EXPECT_TRUE(Enforce::SequenceEqual(three, std::array{1, 2, 3}));
    EXPECT_EQ(asked, 0);
    EXPECT_THAT(written, IsEmpty());
}

TEST_F(EnforceTest, FactsThatFailTellValuesMessageAndCaller)
{
    int asked = 0;
    auto message = [&] { return ++asked, std::string("no moves"); };
    std::vector<int> two{1, 2}, three{1, 2, 3};
    // Name and line are passed by hand here, so the expected text does not change when lines of
    // this test move.
    EXPECT_FALSE(Enforce::True(false, "", "Start", 10));
    EXPECT_FALSE(Enforce::GreaterThan(3, 5, message, "Start", 42));
    EXPECT_FALSE(Enforce::LessThan(5, 5, {}, "Start", 1));
    EXPECT_FALSE(Enforce::InRange(5, 0, 5, "column", "Tap", 2));
    // NaN ranks below the lower bound and is therefore outside the range.
    EXPECT_FALSE(Enforce::InRange(none, 0.f, 5.f, "", "Tap", 3));
    EXPECT_FALSE(Enforce::Equal(Difficulty::Hard, Difficulty::Easy, "", "Load", 4));
    EXPECT_FALSE(Enforce::SequenceEqual(two, three, "", "Check", 7));
    // The cast makes a temporary string that lives until the call is over, so its address holds
    // for the check.
    EXPECT_FALSE(Enforce::NotNullOrEmpty(&static_cast<const std::string&>(""), "", "Read", 8));
    // Of all the failing checks just one was given this message, and it made the text once.
    EXPECT_EQ(asked, 1);
    EXPECT_THAT(
        written,
        ElementsAre("error: Enforce failed ('True'): , caller:Start:10",
                    "error: Enforce failed - '3' should be > '5', but isn't: no moves, caller:Start:42",
                    "error: Enforce failed - '5' should be < '5', but isn't: , caller:Start:1",
                    "error: Enforce failed - '5' should be >= '0' and < '5', but isn't: column, caller:Tap:2",
                    "error: Enforce failed - 'NaN' should be >= '0' and < '5', but isn't: , caller:Tap:3",
                    "error: Enforce failed: 'Hard' should equal 'Easy': , caller:Load:4",
                    "error: Enforce failed: '[1, 2]' should equal '[1, 2, 3]': , caller:Check:7",
                    "error: Enforce failed - collection is null/empty: , caller:Read:8"));
}

// Calls Enforce without naming a caller from places whose names are hard to derive: a constructor,
// a method with parentheses in its parameter type, nested lambdas and an operator, all within a
// template.
template<class T>
struct Pile {
    Pile() { Enforce::Fail(); }
    std::vector<T> Cards(std::function<void()>)
    {
        Enforce::Fail();
        // Lambdas have no name of their own to report; both levels must lead back to Cards.
        [](auto) { [] { Enforce::Fail(); }(); }(0);
        return {};
    }
    // The result of Fail converts to the return type, so a failing method can end in one
    // statement.
    T operator[](int) { return Enforce::Fail(); }
};

TEST_F(EnforceTest, NamesTheMethodAroundIt)
{
    Pile<int> pile;
    pile.Cards({});
    pile[0];
    std::vector<std::string> callers;
    // A line ends in ", caller:Cards:12". The part after the last comma, split at its colons, has
    // the name at index 1.
    for (auto& line : written) callers.push_back(Split(Split(line, ',').back(), ':').at(1));
    EXPECT_THAT(callers, ElementsAre(".ctor", "Cards", "Cards", "Item"));
}

TEST_F(EnforceTest, DestroyedObjectIsNullOnlyForTheEngine)
{
    auto object = std::make_unique<Tracked>();
    // One reference outlives its object, the other never had one.
    Ref<Tracked> gone = object.get(), never;
    object.reset();
    // NotNull and Null ask whether the reference was ever set; the Kelvar checks count a destroyed
    // object as null too.
    EXPECT_TRUE(Enforce::NotNull(gone));
    EXPECT_TRUE(Enforce::NullKelvar(gone));
    EXPECT_TRUE(Enforce::Null(never));
    EXPECT_THAT(written, IsEmpty());
    EXPECT_FALSE(Enforce::NotNullKelvar(gone, "board", "Show", 5));
    EXPECT_THAT(written, ElementsAre("error: Enforce failed - value is null: board, caller:Show:5"));
}

TEST_F(EnforceTest, SoftChecksWarnAndAssertionsVanish)
{
    EXPECT_FALSE(SoftEnforce::InRange(7, 0, 7, "slot", "Apply", 3));
    int evaluated = 0;
    for (bool development : {true, false}) {
        isDevelopment = development;
        // With the switch off the arguments are not even evaluated, so the count stays at 1 after
        // the second round.
        MAssert::Equal(++evaluated, 7, "", "Apply", 4);
    }
    EXPECT_EQ(evaluated, 1);
    EXPECT_THAT(
        written,
        ElementsAre(
            "warning: SoftEnforce failed - '7' should be >= '0' and < '7', but isn't: slot, caller:Apply:3",
            "error: MAssert failed: '1' should equal '7': , caller:Apply:4"));
}

// Can be compared but has no text form, so a failed check has to fall back on something that names
// the type.
struct Opaque {
    int n;
    bool operator==(const Opaque&) const = default;
};

TEST_F(EnforceTest, TakesValuesOfAnyTypeAndComparesThemByContent)
{
    // Two different addresses with the same characters: the content is compared, not the pointers.
    EXPECT_TRUE(Enforce::Equal(std::string("abc").c_str(), "abc"));
    EXPECT_TRUE(Enforce::LessThan(none, 1));
    EXPECT_THAT(written, IsEmpty());
    EXPECT_FALSE(Enforce::GreaterThanOrEqual(none, 0));
    // Empties the log, so that the list below starts with the next failure.
    written.Take();

    Tracked thing;
    Enforce::Equal(Vec2i{1, 2}, Vec2i{3, 4});
    // Alpha is written only when it is not full: 0.5 becomes the 80 at the end.
    Enforce::Equal(Color(1, 0, 0), Color(0, 0, 1, 0.5f));
    // A reference shows as its address, an empty one as nothing.
    Enforce::Equal(Ref(thing), Ref<Tracked>());
    Enforce::Equal(std::vector{Vec2(1, 2)}, std::vector<Vec2>());
    Enforce::Equal(Opaque{1}, Opaque{2});
    using testing::ContainsRegex, testing::HasSubstr;
    EXPECT_THAT(written, ElementsAre(HasSubstr("'[1,2]' should equal '[3,4]'"),
                                     HasSubstr("'#FF0000' should equal '#0000FF80'"),
                                     ContainsRegex("'0x[0-9A-F]+' should equal ''"),
                                     HasSubstr("'[[1,2]]' should equal '[]'"), HasSubstr("Opaque>'")));
}

}  // namespace
}  // namespace lumidor
