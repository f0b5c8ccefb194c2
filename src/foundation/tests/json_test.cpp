/*
 * Turns values into JSON text and back. LUMIDOR_RECORD lists the members that take part, and its
 * order is the order in the text. Reading is lenient about what is missing or unknown, but throws
 * JsonError for damaged text and for values that do not fit their type. The last test builds an
 * object by hand, without a record.
 */
#include "foundation/save/json.h"

#include <gtest/gtest.h>

#include <limits>
#include <map>
#include <set>

#include "foundation/difficulty.h"
#include "foundation/time/date_time.h"
#include "foundation/vec4.h"
#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor {
namespace {

struct Lamp {
    Vec2i at;
    float light = 0.5f;
    LUMIDOR_RECORD(at, light)
};

// A member of each kind that a record can nest. The initial values stay in force when a text
// leaves a member out.
struct Saved {
    int level = 1;
    std::uint64_t themes = 0;
    std::vector<Lamp> lamps;
    std::optional<int> record;
    std::string note = "new";
    Difficulty difficulty = Difficulty::Medium;
    std::map<int, std::vector<bool>> doors;
    int drawn = 0;  // not saved
    LUMIDOR_RECORD(level, themes, lamps, record, note, difficulty, doors)
};

TEST(Json, RecordsComeBackAsTheyWere)
{
    Saved saved{3,
                18446744073709551615u,
                {{{1, -2}, 0.1f}},
                7,
                "a \"b\"\n\x01 \\é",
                Difficulty::ExtraHard,
                {{5, {true, false}}}};
    std::string text = ToJson(saved);
    // The map's int key becomes a string, the enum its number, and the control character an
    // escape, while é stays as it is.
    EXPECT_EQ(text, R"({"level":3,"themes":18446744073709551615,"lamps":[{"at":{"x":1,"y":-2},"light":0.1}],)"
                    R"("record":7,"note":"a \"b\"\n\u0001 \\é","difficulty":4,"doors":{"5":[true,false]}})");
    EXPECT_EQ(FromJson<Saved>(text), saved);

    // Makes sure that the comparison above looks into nested records and would notice a
    // difference.
    saved.lamps[0].light = 0.2f;
    EXPECT_FALSE(FromJson<Saved>(text) == saved);
}

TEST(Json, WritesEachKindInItsForm)
{
    EXPECT_EQ(ToJson(5), "5");
    EXPECT_EQ(ToJson("abc"), "\"abc\"");
    EXPECT_EQ(ToJson('x'), "\"x\"");
    EXPECT_EQ(ToJson(std::optional<Lamp>()), "null");
    // A floating value keeps a decimal point even when it is whole.
    EXPECT_EQ(ToJson(128.0), "128.0");
    EXPECT_EQ(ToJson(std::vector<std::uint8_t>{1, 200}), "[1,200]");
    EXPECT_EQ(ToJson(std::set<std::string>{"b", "a"}), R"(["a","b"])");
    EXPECT_EQ(ToJson(Vec3(1, 2.5f, 0)), R"({"x":1.0,"y":2.5,"z":0.0})");
    EXPECT_EQ(ToJson(Vec4{1, 2, 3, 4}), R"({"x":1.0,"y":2.0,"z":3.0,"w":4.0})");
    // Alpha is not written.
    EXPECT_EQ(ToJson(Color(1, 0, 0, 0.3f)), "\"FF0000\"");
    EXPECT_EQ(ToJson(DateTime::Of(2024, 3, 5, 14, 7, 9).AddSeconds(0.25)), "\"2024-03-05T14:07:09.25\"");
    // The empty optional "record" is left out of an object, whereas on its own it is written as
    // null.
    EXPECT_EQ(ToJson(Saved(), JsonStyle::Indented), R"({
  "level": 1,
  "themes": 0,
  "lamps": [],
  "note": "new",
  "difficulty": 1,
  "doors": {}
})");
}

TEST(Json, ReadsWhatOthersWrite)
{
    EXPECT_EQ(FromJson<double>("128"), 128);
    // A fraction of zero is accepted for an int; 1.5 is refused further down.
    EXPECT_EQ(FromJson<int>("128.0"), 128);
    EXPECT_EQ(FromJson<Color>("\"FF0000\""), Color(1, 0, 0));
    EXPECT_EQ(FromJson<Vec2>(R"({"y":2})"), Vec2(0, 2));
    // The offset is read over: the clock time stays 14:07:09 and is not moved to UTC.
    EXPECT_EQ(FromJson<DateTime>("\"2024-03-05T14:07:09.5+01:00\""),
              DateTime::Of(2024, 3, 5, 14, 7, 9).AddSeconds(0.5));
    // Elements that the text lacks stay zero.
    EXPECT_EQ((FromJson<std::array<int, 3>>("[1,2]")), (std::array{1, 2, 0}));
    EXPECT_EQ(FromJson<std::vector<int>>("null"), std::vector<int>());
    for (double odd : {std::numeric_limits<double>::infinity(), -std::numeric_limits<double>::infinity()})
        EXPECT_EQ(FromJson<double>(ToJson(odd)), odd);
}

TEST(Json, KeepsTheValuesThatTheTextLacks)
{
    Saved start;
    start.level = 9;
    start.note = "kept";
    // Reading starts from the given value and overwrites only what the text names. The unknown key
    // is skipped with all that is nested in it.
    Saved read = FromJson(R"({"unknown":[1,{}],"level":4})", start);
    EXPECT_EQ(read.level, 4);
    EXPECT_EQ(read.note, "kept");
}

TEST(Json, RefusesWhatIsDamagedOrDoesNotFit)
{
    // Besides broken syntax: an array in place of the record, 2147483648 as one more than an int
    // holds, a negative number for an unsigned member, and a byte that is not UTF-8.
    for (std::string text :
         {"", "{", "[1,]", "{\"level\":1} x", "[]", "{\"level\":\"one\"}", "{\"level\":2147483648}",
          "{\"level\":1.5}", "{\"themes\":-1}", "{\"note\":\"\xff\"}"})
        EXPECT_THROW(FromJson<Saved>(text), JsonError) << text;
    // Nesting this deep must end in an error, not in an exhausted stack.
    EXPECT_THROW(Json::Parse(std::string(1'000'000, '[')), JsonError);
}

TEST(Json, ObjectsMadeByHandKeepTheirOrder)
{
    Json event;
    // Setting "name" again replaces its value but keeps its place in front.
    event.Set("name", "start").Set("level", 3).Set("name", "end");
    EXPECT_EQ(event.Text(), R"({"name":"end","level":3})");
    EXPECT_EQ(event.Find("level")->To<int>(), 3);
    EXPECT_EQ(event.Find("score"), nullptr);
}

}  // namespace
}  // namespace lumidor
