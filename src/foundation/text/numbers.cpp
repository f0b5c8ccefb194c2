/*
 * Turns numbers into display text and finds powers of two. The text functions choose a format code
 * and a value to show, then leave the writing to FormatValue::Text. Nothing is kept between calls.
 */
#include "foundation/text/numbers.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor {
namespace {

constexpr std::string_view postfixesUC[] = {"K",    "M",    "G",    "T",    "P",    "E",    "Z",    "Y",
                                            "KY",   "MY",   "GY",   "TY",   "PY",   "EY",   "ZY",   "YY",
                                            "KYY",  "MYY",  "GYY",  "TYY",  "PYY",  "EYY",  "ZYY",  "YYY",
                                            "KYYY", "MYYY", "GYYY", "TYYY", "PYYY", "EYYY", "ZYYY", "YYYY"};

}  // namespace

std::string FormatWithPrec(double value, int precision)
{
    return FormatValue(value).Text("F" + std::to_string(precision));
}

std::string FormatWithMaxPrec(double value, int precision)
{
    return FormatWithPrec(value, value == std::floor(value) ? 0 : precision);
}

std::string ToPostfixedString(double value, double limitBeforePostfixK, double limitBeforePostfixRest,
                              bool commaSeparated)
{
    // With limits 9999 and 999, 1234567 exceeds the first and becomes 1234 with "K"; 1234 exceeds
    // the second and becomes 1 with "M". Each step truncates, so the text never rounds up to an
    // amount that isn't there.
    double shown = std::trunc(value), limit = limitBeforePostfixK;
    std::string_view postfix;
    for (auto next : postfixesUC) {
        if (shown <= limit) break;
        postfix = next;
        shown = std::trunc(shown / 1000);
        limit = limitBeforePostfixRest;
    }
    if (postfix == std::end(postfixesUC)[-1])
        Log::Error(Format("ToPostfixedString({0}) - ran out of postfixes. v:{1}, idx:{2}, limits:{3}, {4}",
                          value, shown, std::size(postfixesUC), limitBeforePostfixK, limitBeforePostfixRest));
    return FormatValue(shown).Text(commaSeparated ? "N0" : "F0").append(postfix);
}

double NextPowerOf2(double x)
{
    // Written as a negation so that NaN, which fails every comparison, also gives 0.
    if (!(x > 0)) return 0;
    int exponent;
    double part = std::frexp(x, &exponent);  // x = part * 2^exponent, with part in [0.5, 1)
    // A part of exactly 0.5 means x is itself a power of two: 8 is 0.5 * 2^4 and stays 8, while 5
    // is 0.625 * 2^3 and becomes 8.
    return part == 0.5 ? x : std::ldexp(1, exponent);
}

}  // namespace lumidor
