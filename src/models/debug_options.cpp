/*
 * Turns colours into comma-separated text and back, and gives access to the one SecretSettings
 * that the Container holds, whose switch is saved as soon as it is set.
 */
#include "models/debug_options.h"

#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "models/container.h"

namespace lumidor {

std::string DebugOptions::ColorToString(Color color)
{
    return Format("{0:F3}, {1:F3}, {2:F3}", color.r, color.g, color.b);
}

bool DebugOptions::TryGetColorFromString(const std::string& text, Color& color)
{
    // Cleared first, so after a failure the caller holds transparent black and not its earlier
    // colour.
    color = {0, 0, 0, 0};
    auto parts = Split(text, ',');
    if (parts.size() != 3) return false;
    auto channel = [&](int i) { return ParseNumber<float>(Trimmed(parts[i])); };
    auto red = channel(0), green = channel(1), blue = channel(2);
    if (!red || !green || !blue) return false;
    // The text has no alpha, so a colour that was read is opaque.
    color = {*red, *green, *blue, 1};
    return true;
}

SecretSettings& SecretSettings::Instance()
{
    return Container::GetInstance<SecretSettings>();
}

void SecretSettings::SetBetaPlacements(bool on)
{
    model_.SetBool(BETA_PLACEMENTS, on);
    model_.Save();
}

}  // namespace lumidor
