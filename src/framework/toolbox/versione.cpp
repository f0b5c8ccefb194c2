/*
 * Parses dotted text into three version numbers and writes them back in the same form.
 */
#include "framework/toolbox/versione.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"

namespace lumidor {
namespace {

int NumberOf(std::string_view piece)
{
    std::string text = Trimmed(piece);
    // A leading plus is dropped, so "+3" reads as 3; "+-3" keeps its plus instead of turning into
    // -3.
    if (text.starts_with('+') && !text.starts_with("+-")) text.erase(0, 1);
    auto number = ParseNumber<int>(text);
    if (!number) Log::Warning("VERSIONE: Devi nominare la versione dello script in formato 1.0.0");
    return number.value_or(0);
}

}  // namespace

Versione::Versione(std::string_view text)
{
    auto pieces = Split(text, '.');
    int* parts[] = {&majorVersion, &minorVersion, &hotfixVersion};
    for (std::size_t i = 0; i < std::min(pieces.size(), std::size(parts)); ++i)
        *parts[i] = NumberOf(pieces[i]);
}

std::string Versione::ToString() const
{
    return Format("{0}.{1}.{2}", majorVersion, minorVersion, hotfixVersion);
}

void Versione::Stampa() const
{
    Log::Info(ToString());
}

}  // namespace lumidor
