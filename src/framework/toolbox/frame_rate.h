// Components that show the frame rate, and that set it.
#pragma once
#include <string>

#include "framework/weighted_average.h"
#include "platform/base/event.h"
#include "platform/scene/object.h"

namespace lumidor {

// On a canvas: writes frame rate and frame time into its top left corner.
class FpsCounter : public Component {
public:
    float sogliaTimer = 0.25f;  // real seconds between two samples
    bool normalizzaFPS = true;  // shows 59 and 61 as 60
    bool mostraFPS = true, mostraMillisecondi = true;
    float percentualeGrandezzaFont = 0.04f;           // of the screen's height
    Event<const std::string&> eventoAggiornaScritta;  // the frame rate, at each sample

    int fps = 0;
    std::string stringaFps, stringaMillisecondi;

    void Aggiorna();  // takes a sample
    void OnFrame() override;

private:
    void ShowLine(const char* name, const std::string& text, float size, float top);

    WeightedAverage frameTime_{0.8f};
    float timer_ = 0;
};

// Sets the frame rate that the app aims at, shortly after its start.
class SbloccaFPS : public Component {
public:
    int maxFPS;  // -1: the display's refresh rate

    explicit SbloccaFPS(int maxFPS = -1) : maxFPS(maxFPS) {}
    void ApplicaFPS() const;
    void OnStart() override;
};

}  // namespace lumidor
