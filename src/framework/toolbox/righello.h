// A ruler: keeps the distance between two markers as a number and as a text.
#pragma once
#include <string>

#include "platform/scene/object.h"

namespace lumidor {

class Righello : public Component {
public:
    Ref<SceneObject> uno, due;
    float modificatore = 1;  // a factor on the distance
    int cifreDecimali = 2;
    float misura = 0;
    std::string testoMisura = "0";

    void Inizializza();  // makes the missing markers, one unit to each side
    void AggiornaScritta();
    void OnFrame() override;
};

}  // namespace lumidor
