/*
 * Checks how AbSettings draws a variant for an index, stores it, reads it back, and changes it on
 * request or by server text. The fixture puts encoded values straight into the store and reads
 * them back, so the stored form is tested as well as the answers. Many tests start from Existing,
 * a returning user with the values 0, 2 and unset; tables of cases run that same start through
 * many changes.
 */
#include "models/ab_settings.h"

#include "models/tests/models_test.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using UserSet = AbSettings::UserSet;

struct AbSets : ModelsTest {
    // The expectations below show the form: the first letter grows with the number of indices, D
    // for three and E for four; from the third letter on come the values, A for unset, B for 0, C
    // for 1, D for 2.
    void Keep(const std::string& values) { store.SetText("Model.k.values2", values); }
    std::string Kept() { return store.GetText("Model.k.values2"); }
    // The values 0, 2 and unset, of 3, 3 and 4 variants.
    AbSettings Existing(AbSettings::Options options = {})
    {
        // Stores the values anew at each call, which undoes what an earlier set changed.
        Keep("DABDA");
        return AbSettings("k", "game", {3, 3, 4}, std::move(options));
    }
};

TEST_F(AbSets, DrawAtTheFirstStartAndKeepTheValues)
{
    AbSettings set("k", "game", {3, 1, 5}, {.deprecated = {0}});
    EXPECT_TRUE(set.IsFirstTime());
    EXPECT_THAT(set.Values(), ElementsAre(-1, 0, testing::AllOf(testing::Ge(0), testing::Lt(5))));
    // Another seed, so that equal values below point to the store and not to a repeated draw.
    Random::SetRunSeed(99);
    AbSettings again("k", "game", {3, 1, 5});
    EXPECT_FALSE(again.IsFirstTime());
    EXPECT_EQ(again.Values(), set.Values());
    EXPECT_THAT(AbSettings("l", "game", {3, 1}, {.randomizeIfNothingSaved = false}).Values(), Each(-1));
}

TEST_F(AbSets, DrawEvenly)
{
    constexpr int users = 10'000, variants = 7;
    int counts[variants] = {};
    for (int i = 0; i < users; ++i) {
        Random::SetRunSeed(i);
        ++counts[AbSettings("user" + std::to_string(i), "game", {2, variants}).GetAbSetting(1)];
    }
    // About 1428.6 users are expected per variant; one that is off by 100 adds 7.0 to the sum.
    double chiSquare = 0, expected = double(users) / variants;
    for (int count : counts) chiSquare += (count - expected) * (count - expected) / expected;
    EXPECT_LT(chiSquare, 22.5);  // 6 degrees of freedom, 1 in 1000
}

TEST_F(AbSets, ReadWhatWasStored)
{
    EXPECT_THAT(Existing().Values(), ElementsAre(0, 2, -1));
    EXPECT_EQ(Existing().ToString(), "[0, 2, -1]");

    Keep("DABDA");  // an update added an index
    // An added index stays unset for a returning user and is not drawn; the stored text grows by
    // one letter.
    EXPECT_THAT(AbSettings("k", "game", {3, 3, 4, 2}).Values(), ElementsAre(0, 2, -1, -1));
    EXPECT_EQ(Kept(), "EABDAA");

    // The older key holds a plain list. It is read and stored anew under the current key, with the
    // index it lacks as unset.
    store.SetText("Model.older.values", "[1,0]");
    EXPECT_THAT(AbSettings("older", "game", {2, 2, 2}).Values(), ElementsAre(1, 0, -1));
    EXPECT_EQ(store.GetText("Model.older.values2"), "DACBA");

    Keep("DAB");  // cut short: a new user
    EXPECT_TRUE(AbSettings("k", "game", {1, 1, 1}).IsFirstTime());
    EXPECT_EQ(Kept(), "DABBB");
    EXPECT_THAT(log, Contains(HasSubstr("Error reading values2")));

    Keep("CA9B");  // damaged: there is no variant 60
    EXPECT_THAT(AbSettings("k", "game", {3, 3}).Values(), ElementsAre(-1, 0));
}

TEST_F(AbSets, AnswerForUnsetAndUnknownIndices)
{
    auto set = Existing({.deprecated = {2}});
    enum class Own { First, Second };
    EXPECT_EQ(set.GetAbSetting(Own::Second), 2);
    EXPECT_EQ(set.TryGetAbSetting(2), std::nullopt);
    EXPECT_EQ(set.GetAbSetting(3), -1);
    EXPECT_EQ(set.GetAbSetting(-1), -1);
    // The default counts for the unset index; a stored 0 is false even though the default is true.
    EXPECT_TRUE(set.GetBoolean(2, true));
    EXPECT_FALSE(set.GetBoolean(0, true));

    Json inf;
    // Both sets write into one object under different prefixes. The first leaves out index 2,
    // which is deprecated there; the second writes it as -1.
    set.AddToExtraInf(inf, false);
    Existing().AddToExtraInf(inf, true);
    EXPECT_EQ(inf.Text(), R"({"ab_var_0":0,"ab_var_1":2,"gab_0":0,"gab_1":2,"gab_2":-1})");
}

TEST_F(AbSets, ChangeOneValue)
{
    auto set = Existing();
    log.clear();
    set.OverrideValue(1, 2);
    EXPECT_TRUE(log.empty());
    set.OverrideValue(1, 3);
    EXPECT_THAT(log, ElementsAre(HasSubstr("setting value for 1 to 3"), HasSubstr("Enforce failed")));
    set.OverrideValue(7, 0);
    set.OverrideValue(-1, 0);
    EXPECT_THAT(set.Values(), ElementsAre(0, 2, -1));
    // Unlike 3, which is out of range for three variants, -1 is accepted: it unsets the index, and
    // the store shows it at once.
    set.OverrideValue(1, -1);
    EXPECT_EQ(Kept(), "DABAA");
    set.DisableAllSettings();
    EXPECT_EQ(Kept(), "DAAAA");
}

TEST_F(AbSets, DrawLateAfterSomeVisits)
{
    auto waits = [&](double seconds) {
        Clock::Advance(seconds);
        // The values are put back by Existing, with index 2 unset, so the visits must be counted
        // outside the set.
        auto set = Existing();
        EXPECT_TRUE(set.EnsureAbSettingSet(2, 2));
        return set.GetAbSetting(2) == -1;
    };
    // The clock moves on by 0, 89, 178, 238 and 298 seconds in all. 89 after the first visit is
    // too soon to count, 178 is not; 60 after the second is too soon, 120 is not. Time is thus
    // taken from the last visit that counted, and the third draws the value.
    EXPECT_TRUE(waits(0));
    EXPECT_TRUE(waits(89));
    EXPECT_TRUE(waits(89));  // the second visit
    EXPECT_TRUE(waits(60));
    EXPECT_FALSE(waits(60));

    auto set = Existing({.deprecated = {2}});
    EXPECT_FALSE(set.EnsureAbSettingSet(2));
    EXPECT_FALSE(set.EnsureAbSettingSet(3));
    EXPECT_TRUE(set.EnsureAbSettingSet(0));
}

TEST_F(AbSets, NarrowForWhomItIsMeant)
{
    constexpr auto fresh = UserSet::OnlyNewUsers, set = UserSet::AllUsersWithValueSet,
                   all = UserSet::AllUsers;
    using Change = std::function<bool(AbSettings&)>;
    struct Case {
        const char* name;
        Change change;
        bool answer;
        std::vector<int> allowed;  // of index 1, which is 2 before
        bool fillsUnset = false;   // index 2
    };
    // max is exclusive: 0 to 2 allows 0 and 1, so 0 to 3 narrows nothing for three variants.
    auto reduce = [](int index, int min, int max, UserSet users) {
        return [=](AbSettings& s) { return s.ReduceRange(index, min, max, users); };
    };
    auto only = [](int index, std::vector<int> values, UserSet users) {
        return [=](AbSettings& s) { return s.OnlyIncludeValues(index, values, users); };
    };
    auto without = [](int index, std::vector<int> values, UserSet users) {
        return [=](AbSettings& s) { return s.ExcludeValues(index, values, users); };
    };
    for (auto& c : {
             Case{"existing user", reduce(1, 0, 2, fresh), true, {2}},
             Case{"outside", reduce(1, 0, 2, set), true, {0, 1}},
             Case{"inside", reduce(1, 1, 3, set), true, {2}},
             Case{"unset stays", reduce(2, 0, 2, set), true, {2}},
             Case{"unset drawn", reduce(2, 0, 2, all), true, {2}, true},
             Case{"not narrower", reduce(1, 0, 3, all), false, {2}},
             Case{"below 0", reduce(1, -1, 2, all), false, {2}},
             Case{"empty", reduce(1, 1, 1, all), false, {2}},
             Case{"only 1", only(1, {1}, set), true, {1}},
             Case{"only 2", only(1, {0, 2}, set), true, {2}},
             Case{"only, unset", only(2, {1, 3}, all), true, {2}, true},
             Case{"only unknown", only(1, {3}, all), false, {2}},
             Case{"without 2", without(1, {2, 0}, set), true, {1}},
             Case{"without, unset", without(2, {0}, all), true, {2}},
             Case{"without any", without(1, {0, 1, 2}, all), false, {2}},
             Case{"without below 0", without(1, {-1}, all), false, {2}},
             Case{"unknown index", without(5, {0}, all), false, {2}},
         }) {
        SCOPED_TRACE(c.name);
        auto existing = Existing();
        EXPECT_EQ(c.change(existing), c.answer);
        // A value outside the new range is drawn again, so a row lists what may come out.
        EXPECT_THAT(c.allowed, Contains(existing.GetAbSetting(1)));
        EXPECT_EQ(existing.GetAbSetting(2) != -1, c.fillsUnset);
    }
    AbSettings newUser("new", "game", {2, 2});
    EXPECT_TRUE(newUser.ReduceRange(0, 1, 2, fresh));
    EXPECT_EQ(newUser.GetAbSetting(0), 1);
}

TEST_F(AbSets, TakeCorrectionsFromTheServer)
{
    struct Case {
        std::string text;
        bool answer;
        std::vector<int> values;  // 0, 2, unset before
        std::string line = "";
    };
    std::string fifty = "0";
    for (int i = 1; i < 50; ++i) fifty += "+0";
    // Entries have the form set:users:index:action and run in order until one is malformed, even
    // one for another set: a change made before it stays, one after it is not made. An unknown
    // index is only logged and passed over. In these rows v sets a value, r keeps a range with
    // both ends included, and x excludes values joined by +.
    for (auto& c : {
             Case{"", true, {0, 2, -1}},
             Case{"other:a:0:v1, game : a : 0 : v 1 ", true, {1, 2, -1}},
             Case{"game:n:0:r1-2", true, {0, 2, -1}},
             Case{"game:a:1:r0-0,game:a:0:x0+2", true, {1, 0, -1}},
             Case{"game:a:0:e,game:A:0:v2", true, {2, 2, -1}, "doesn't make sense"},
             Case{"game:a:3:v1,game:a:0:v1", true, {1, 2, -1}, "of '3' in line: 'game:a:3:v1' in"},
             Case{"game:a:0:v1,", false, {1, 2, -1}, "Invalid serverOverride in line: ''"},
             Case{"other:a:0,game:a:0:v1", false, {0, 2, -1}, "Invalid serverOverride"},
             Case{"game:b:0:v1", false, {0, 2, -1}, "Invalid users spec of 'b'"},
             Case{"game:a:x:v1", false, {0, 2, -1}, "Invalid index (non-int) of 'x'"},
             Case{"game:a:0:", false, {0, 2, -1}, "too short"},
             Case{"game:a:0:v", false, {0, 2, -1}, "too short"},
             Case{"game:a:0:r1", false, {0, 2, -1}, "Invalid range"},
             Case{"game:a:0:r2-1", false, {0, 2, -1}, "val2 not > val1"},
             Case{"game:a:0:r0-2", false, {0, 2, -1}, "constricting"},
             Case{"game:a:0:v3", false, {0, 2, -1}, "out of range"},
             Case{"game:a:0:x" + fifty, false, {0, 2, -1}, "Invalid number of values"},
             Case{"game:a:0:z1", false, {0, 2, -1}, "Invalid action of 'z'"},
         }) {
        SCOPED_TRACE(c.text);
        store.DeleteAll();
        log.clear();
        auto set = Existing({.serverOverrides = c.text});
        EXPECT_EQ(set.ServerOverridesSucceededOnInit(), c.answer);
        EXPECT_EQ(set.Values(), c.values);
        if (!c.text.empty()) {
            EXPECT_THAT(log, Contains(HasSubstr(c.line)));
        }
        EXPECT_TRUE(set.UpdateServerOverrides(c.text));  // the same again: nothing is done
    }
    auto set = Existing();
    // e gives an unset index a value; with users A it reaches this returning user.
    EXPECT_TRUE(set.UpdateServerOverrides("game:A:2:e"));
    EXPECT_NE(set.GetAbSetting(2), -1);
}

TEST_F(AbSets, VaryWhenHintsRest)
{
    store.SetText("Model.k.values2", "BA" + std::string(1, 'A'));
    AbSettings set("k", "game", {14});
    struct Case {
        int value, shows;
        bool waits, limits;
        int limit;
    };
    // Value 6 waits at 9 shows but not at 8; 9 and 11 wait at 0 already. 11 and 12 apply the hard
    // limit, 12 with 5 instead of 6.
    for (auto c : {Case{-1, 99, false, false, 6}, Case{6, 8, false, false, 6}, Case{6, 9, true, false, 6},
                   Case{9, 0, true, false, 6}, Case{11, 0, true, true, 6}, Case{12, 0, false, true, 5}}) {
        set.OverrideValue(0, c.value);
        auto variation = set.GetToastVariation(0, c.shows);
        EXPECT_EQ(std::tuple(variation.waitExtraNEvents, variation.applyHardLimit, variation.hardLimit),
                  std::tuple(c.waits, c.limits, c.limit))
            << c.value;
    }
}

}  // namespace
}  // namespace lumidor
