/*
 * Converts vectors, colours and dates to JSON and back. Vectors become objects with one number for
 * each component, written and read by one pair of templates that take the member names as a string
 * of single letters. Colours and dates become texts. The readers treat bad texts differently: a
 * JsonError while reading a colour is logged and gives a default colour, while a date that can't
 * be parsed throws JsonError to the caller.
 */
#include "foundation/log/log.h"
#include "foundation/save/json.h"
#include "foundation/text/format.h"
#include "foundation/time/date_time.h"
#include "foundation/vec4.h"
#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor {
namespace {

// An object with one member for each letter of the names.
template<class... Numbers>
Json WriteVector(std::string_view names, Numbers... numbers)
{
    Json json;
    std::size_t i = 0;
    (json.Set(names.substr(i++, 1), numbers), ...);
    return json;
}

// Members that are missing stay as they are.
template<class... Numbers>
void ReadVector(const Json& json, std::string_view names, Numbers&... numbers)
{
    json.AsObject();
    std::size_t i = 0;
    auto read = [&](auto& number) {
        // The letter is used up even when its member is missing. With "xy" and only a y in the
        // JSON, x is left alone and y still gets its own value.
        if (auto* member = json.Find(names.substr(i++, 1))) member->ReadInto(number);
    };
    (read(numbers), ...);
}

}  // namespace

Json Vec2Conv::WriteJson(const Vec2& value)
{
    return WriteVector("xy", value.x, value.y);
}

Vec2 Vec2Conv::ReadJson(const Json& json)
{
    Vec2 value;
    ReadVector(json, "xy", value.x, value.y);
    return value;
}

Json Vec3Conv::WriteJson(const Vec3& value)
{
    return WriteVector("xyz", value.x, value.y, value.z);
}

Vec3 Vec3Conv::ReadJson(const Json& json)
{
    Vec3 value;
    ReadVector(json, "xyz", value.x, value.y, value.z);
    return value;
}

Json Vec4Conv::WriteJson(const Vec4& value)
{
    return WriteVector("xyzw", value.x, value.y, value.z, value.w);
}

Vec4 Vec4Conv::ReadJson(const Json& json)
{
    Vec4 value;
    ReadVector(json, "xyzw", value.x, value.y, value.z, value.w);
    return value;
}

Json Vec2iConv::WriteJson(const Vec2i& value)
{
    return WriteVector("xy", value.x, value.y);
}

Vec2i Vec2iConv::ReadJson(const Json& json)
{
    Vec2i value;
    ReadVector(json, "xy", value.x, value.y);
    return value;
}

Json ColorConv::WriteJson(const Color& value)
{
    return Json::Of(value.ToHex());
}

Color ColorConv::ReadJson(const Json& json)
{
    try {
        // A JsonError from either call ends in the handler below; exceptions of other types pass
        // through to the caller.
        return Color::Parse(json.AsText());
    } catch (const JsonError& error) {
        Log::Error(Format("Failed to parse color {0} : {1}", "Color", error.what()));
        return {};
    }
}

Json DateTimeConv::WriteJson(const DateTime& value)
{
    return Json::Of(value.ToIso());
}

DateTime DateTimeConv::ReadJson(const Json& json)
{
    auto date = DateTime::ParseIso(json.AsText());
    // ParseIso reports failure by an empty result, which becomes an exception here that shows the
    // JSON in question.
    if (!date) throw JsonError("Expected a date, found " + json.Text());
    return *date;
}

}  // namespace lumidor
