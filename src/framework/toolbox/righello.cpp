/*
 * Measures the world distance between two markers on each frame, times a factor, and rewrites the
 * text only when that number changes. Without both markers the last values stay.
 */
#include "framework/toolbox/righello.h"

#include "foundation/text/numbers.h"

namespace lumidor {

void Righello::Inizializza()
{
    auto make = [&](const char* name, float x) -> SceneObject& {
        auto& marker = object.Add(name);
        marker.SetPosition(object.Position() + Vec3{x, 0});
        return marker;
    };
    if (!uno) uno = make("A", 1);
    if (!due) due = make("B", -1);
}

void Righello::AggiornaScritta()
{
    testoMisura = FormatWithPrec(misura, cifreDecimali);
}

void Righello::OnFrame()
{
    if (!uno || !due) return;
    float now = Distance(uno->Position(), due->Position()) * modificatore;
    // A new cifreDecimali alone doesn't get here; the text then needs a call of AggiornaScritta.
    if (std::exchange(misura, now) != now) AggiornaScritta();
}

}  // namespace lumidor
