// Small helpers of screens, each independent of the others.
#pragma once
#include "framework/toolbox/following.h"

namespace lumidor {

class ScrollView;

// Makes the camera show so many world units across, whatever the screen's shape within the limits.
class GameScaler : public Component {
public:
    float CameraTargetWidth = 5, MinCameraAspect = 0, MaxCameraAspect = 1;

    float CameraHeigth() const;  // world units
    float CameraWidth() const;
    bool IsCameraChanged();  // the screen's size, since the last call
    void FitCamera();
    void OnFrame() override
    {
        if (IsCameraChanged()) FitCamera();
    }

private:
    Vec2 screen_{-1, -1};
};

// Keeps a grid's cells square: so many fill the width of the container.
class GridScale : public Component {
public:
    Ref<SceneObject> container;
    int cellCount = 3;

    void OnFrame() override;
};

// Detects a number of clicks in quick succession.
class MultiClickHandler {
public:
    MultiClickHandler(int clicksToTrigger, double clickTimeout)
        : clicksToTrigger_(clicksToTrigger), clickTimeout_(clickTimeout)
    {}
    bool TriggersOnClick();

private:
    int clicksToTrigger_, clickedCount_ = 0;
    double clickTimeout_, clickedAt_ = 0;
};

// Follows its owner at the distance that it has at first, turned as its owner is.
class ShadowBehaviour : public CopiaAttributi {
public:
    explicit ShadowBehaviour(SceneObject& owner) : CopiaAttributi(owner)
    {
        scala = false;
        offsetPosizione = object.Position() - owner.Position();
    }
};

// A scroll bar that slides in while the list moves, and out again when it rests.
class ScrollViewAutoHide : public Component {
public:
    enum class Stato { Nascosto, Visibile, StoScomparendo, StoComparendo };  // hidden, shown, going, coming
    Stato stato = Stato::Nascosto;
    float velocitaComparsa = 0.3f, velocitaScomparsa = 0.5f;  // seconds
    float delayPerNascondere = 1;
    float distanzaNascosto = 30;  // how far to the right it hides

    ScrollViewAutoHide(ScrollView& list, SceneObject& bar) : scrollRect_(list), scrollBar_(bar) {}
    void OnStart() override;
    void OnFrame() override;

private:
    void Slide(float x, float seconds, float delay, Stato during, Stato after);

    Ref<ScrollView> scrollRect_;
    Ref<SceneObject> scrollBar_;
    float shownAt_ = 0, position_ = 0;
};

}  // namespace lumidor
