#include "ui/toolbox/scritta.h"

#include "foundation/log/log.h"

namespace lumidor {

Scritta::Scritta(SceneObject& object) : sceneObject(object)
{
    AggiornaComponenti();
    if (IsInizializzata()) return;
    Log::Warning("SCRITTA: Non trovo una scritta sull'oggetto!");
    sceneObject = nullptr;
}

void Scritta::AggiornaComponenti()
{
    componenti.clear();
    if (!sceneObject) return;
    for (auto* text : sceneObject->GetEach<Text>()) componenti.push_back(*text);
}

std::string Scritta::GetText() const
{
    return IsInizializzata() ? componenti.front()->Get() : "";
}

void Scritta::SetText(const std::string& testo)
{
    for (auto& text : componenti)
        if (text) text->Set(testo);
}

void Scritta::SetSize(int fontSize)
{
    for (auto& text : componenti)
        if (text) text->style.size = float(fontSize);
}

bool Scritta::IsInizializzata() const
{
    return !componenti.empty() && componenti.front();
}

}  // namespace lumidor
