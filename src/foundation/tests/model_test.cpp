/*
 * Writes values through a model and reads them back, through its getters and straight from the
 * preference store, so that key layout and stored text are pinned down along with the round trip.
 * The fixture installs a store of its own for each test and collects what the getters report. Odd
 * or broken values are then planted under the same keys to show which getters fall back to the
 * default, which answer nullopt and which throw.
 */
#include "foundation/save/model.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/user_settings.h"
#include "platform/store/preferences.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The using-declarations stand in a struct, so they make these getters and setters public and
// callable from the tests. storageName supplies the first part of every key this model uses.
struct Lantern : ModelBase {
    using ModelBase::ModelBase;
    std::string_view storageName() const override { return "Lantern"; }

    using ModelBase::GetPrefBool, ModelBase::GetPrefBoolNull, ModelBase::GetPrefDateTime,
        ModelBase::GetPrefDoubleWithIntFallback, ModelBase::GetPrefKey, ModelBase::GetPrefLong,
        ModelBase::GetPrefLongWithIntFallback, ModelBase::SetPrefBool, ModelBase::SetPrefDateTime,
        ModelBase::SetPrefDouble, ModelBase::SetPrefInt, ModelBase::SetPrefLong, ModelBase::SetPrefString;
};

// Members are built before the constructor body and destroyed after the destructor body, so the
// pointer given to Preferences is valid for as long as it is installed.
struct ModelTest : testing::Test {
    ModelTest() { Preferences::Use(&store); }
    ~ModelTest() override { Preferences::Use(nullptr); }

    Preferences store{""};
    ReportLines log;
};

TEST_F(ModelTest, KeysJoinStoreIdAndField)
{
    EXPECT_EQ(Lantern().GetPrefKey("x"), "Lantern.x");
    // An empty id is not the same as no id: it still adds its separator, so Lantern("") and
    // Lantern() keep their values under different keys.
    EXPECT_EQ(Lantern("").GetPrefKey("x"), "Lantern..x");
    EXPECT_EQ(Lantern("abc").GetPrefKey("x"), "Lantern.abc.x");
    Model("abc").SetInt("x", 5);
    EXPECT_EQ(store.GetInt("Model.abc.x"), 5);
}

TEST_F(ModelTest, TruthValues)
{
    Lantern model;
    EXPECT_TRUE(model.GetPrefBool("on", true));
    EXPECT_EQ(model.GetPrefBoolNull("on"), std::nullopt);
    model.SetPrefBool("on", false);
    EXPECT_FALSE(model.GetPrefBool("on", true));
    EXPECT_EQ(model.GetPrefBoolNull("on"), false);
    // A 2 is neither of the stored truth values. GetPrefBoolNull answers nullopt as if nothing
    // were there, while GetPrefBool says false and not its default of true.
    model.SetPrefInt("on", 2);
    EXPECT_FALSE(model.GetPrefBool("on", true));
    EXPECT_EQ(model.GetPrefBoolNull("on"), std::nullopt);
}

TEST_F(ModelTest, LongAndDoubleNumbers)
{
    Lantern model;
    EXPECT_EQ(model.GetPrefLong("n", 3), 3);
    // INT64_MIN does not fit into an int, so it shows that the full 64 bits survive the store.
    // Nothing has been logged by the end of this block, since no getter had to fall back.
    model.SetPrefLong("n", INT64_MIN);
    EXPECT_EQ(model.GetPrefLong("n", 3), INT64_MIN);
    EXPECT_EQ(model.GetPrefLongWithIntFallback("n", 3), INT64_MIN);
    model.SetPrefDouble("d", 0.1);
    EXPECT_EQ(model.GetPrefDoubleWithIntFallback("d", 0), 0.1);
    EXPECT_THAT(log, IsEmpty());

    // A text that is no number makes GetPrefLong log an error and return the default.
    model.SetPrefString("n", "many");
    EXPECT_EQ(model.GetPrefLong("n", 3), 3);
    // With an int under the key, both fallback getters return the stored 7 and not their defaults
    // of 3 and 3.9, but each leaves a warning.
    model.SetPrefInt("n", 7);
    EXPECT_EQ(model.GetPrefLongWithIntFallback("n", 3), 7);
    EXPECT_EQ(model.GetPrefDoubleWithIntFallback("n", 3.9), 7);
    EXPECT_THAT(log,
                ElementsAre("error: GetPrefLong(n, 3) - Error parsing string 'many' to long, so returning "
                            "defaultValue:3",
                            HasSubstr("warning: GetPrefLongWithIntFallback(n, 3)"),
                            HasSubstr("warning: GetPrefDoubleWithIntFallback(n, 3.9)")));
}

TEST_F(ModelTest, Dates)
{
    Lantern model;
    DateTime moment = DateTime::Of(2024, 3, 5, 14, 7, 9);
    EXPECT_EQ(model.GetPrefDateTime("at", moment), moment);
    model.SetPrefDateTime("at", moment);
    EXPECT_EQ(store.GetText("Lantern.at"), "2024-03-05 14:07:09Z");
    EXPECT_EQ(model.GetPrefDateTime("at", {}), moment);
    // The second accepted form has the day first and no Z: 05/03 is the 5th of March, the same
    // moment as the one stored above.
    model.SetPrefString("at", "05/03/2024 14:07:09");
    EXPECT_EQ(model.GetPrefDateTime("at", {}), moment);
    // The first two have the right form but name a day and an hour that do not exist. Take empties
    // the log, so each round compares just its own error.
    for (std::string wrong : {"2024-02-30 14:07:09Z", "2024-03-05 24:07:09Z", "yesterday"}) {
        model.SetPrefString("at", wrong);
        EXPECT_EQ(model.GetPrefDateTime("at", {}), DateTime());
        EXPECT_THAT(log.Take(), ElementsAre("error: Couldn't parse " + wrong));
    }
}

TEST_F(ModelTest, ValuesOfAnyKind)
{
    Model model("abc");
    // For a missing key, Get returns the default it was given and TryGet returns nullopt.
    EXPECT_EQ(model.Get("list", std::vector{1}), std::vector{1});
    EXPECT_EQ(model.TryGet<int>("list"), std::nullopt);
    model.Set("list", std::vector{1, 2});
    EXPECT_EQ(store.GetText("Model.abc.list"), "[1,2]");
    EXPECT_EQ(model.Get<std::vector<int>>("list"), (std::vector{1, 2}));

    // An empty text still counts as a stored value; the key is gone only after Remove.
    model.SetString("list", "");
    EXPECT_TRUE(model.HasKey("list"));
    model.Remove("list");
    EXPECT_FALSE(model.HasKey("list"));
    EXPECT_THAT(log, IsEmpty());
}

TEST_F(ModelTest, DamagedAndLargeValues)
{
    Model model("abc");
    model.SetString("list", "[1,");
    // Get lets the JsonError through, while TryGet catches it and returns nullopt. The two log
    // lines are both TryGet's, so Get reports nothing before it throws.
    EXPECT_THROW(model.Get<std::vector<int>>("list"), JsonError);
    EXPECT_EQ(model.TryGet<std::vector<int>>("list"), std::nullopt);
    EXPECT_THAT(log.Take(), ElementsAre("error: TryGet - exception thrown trying to de-serialize: '[1,'",
                                        HasSubstr("exception: ")));

    model.Set("text", std::string(5000, 'x'));
    EXPECT_EQ(model.TryGet<std::string>("text")->size(), 5000u);
    // The JSON text is 5000 letters plus two quotes, hence 5002. The message shows its first 400
    // characters, the opening quote and 399 letters, and then the dots.
    EXPECT_THAT(log,
                ElementsAre("warning: TryGet - Fetched key text, has very large string of len:5002 that will "
                            "now de-serialize: '\"" +
                            std::string(399, 'x') + "...'"));
}

TEST_F(ModelTest, SharedUserSettings)
{
    auto& settings = ThandrelSharedUserSettings::Instance();
    EXPECT_FALSE(settings.DarkModeEnabled());
    EXPECT_EQ(settings.LocalizationIndex(), -1);
    settings.SetDarkModeEnabled(true);
    settings.SetLocalizationIndex(2);
    // The flag is stored as the int 1, under the key parts Model, QK_UserSettings and the field.
    EXPECT_EQ(store.GetInt("Model.QK_UserSettings.darkMode"), 1);
    EXPECT_EQ(store.GetInt("Model.QK_UserSettings.locIndex"), 2);
    EXPECT_TRUE(settings.DarkModeEnabled());
}

}  // namespace
}  // namespace lumidor
