// The text forms of vectors, colours, addresses and types that have none of their own.
#include <cxxabi.h>

#include <cmath>
#include <cstdlib>
#include <memory>

#include "foundation/text/format.h"
#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor {

FormatValue::FormatValue(const Vec2& value) : text_(Format("[{0},{1}]", value.x, value.y)) {}

FormatValue::FormatValue(const Vec2i& value) : text_(Format("[{0},{1}]", value.x, value.y)) {}

FormatValue::FormatValue(const Vec3& value) : text_(Format("[{0},{1},{2}]", value.x, value.y, value.z)) {}

FormatValue::FormatValue(const Rect& value) : text_(Format("[min:{0}, max:{1}]", value.min, value.max)) {}

FormatValue::FormatValue(const Color& value) : text_("#" + value.ToHex())
{
    // An opaque colour has no alpha digits. Otherwise alpha follows as two: 0.5 * 255 is 127.5,
    // rounded to 128, written "80". Raising a negative alpha to 0 keeps it at "00".
    if (value.a < 1) text_ += Format("{0:X2}", std::lround(std::max(value.a, 0.f) * 255));
}

// A null address becomes an empty text, not "0x0".
FormatValue::FormatValue(const void* address)
    : text_(address ? Format("0x{0:X}", reinterpret_cast<std::uintptr_t>(address)) : "")
{}

std::string TextOfUnknownType(const std::type_info& type)
{
    // __cxa_demangle allocates its result with malloc, so free must release it. On failure it
    // returns null, and the raw type name is used instead.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                std::free);
    return Format("<{0}>", name ? name.get() : type.name());
}

}  // namespace lumidor
