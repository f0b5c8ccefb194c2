// Lets a developer start a game from prepared positions.
//
//     game.With<TestHelper<Position>>(TestHelperSet<Position>{{endgame, forcedCapture}}).keyCode = 't';
//     UseTestHelper(*this, &Controller::OnTestLevelChanged);   // in the controller's OnStart
//
// In development builds only: elsewhere no position is ever chosen, and the callback is never called.
#pragma once
#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "platform/input/touch.h"
#include "platform/scene/object.h"

namespace lumidor {

template<class TestData>
struct TestHelperSet {
    std::vector<TestData> testsData;
};

template<class TestData, bool isDevelopment = LUMIDOR_DEVELOPMENT>
class TestHelper : public Component {
public:
    std::function<void(const TestData&)> OnTestLevelSelectedChanged = [](const TestData&) {};
    int currentTestIndex = -1;  // -1: none is chosen
    TestHelperSet<TestData> testSet;
    std::optional<char> keyCode;        // the letter or digit that steps to the next position
    bool onlyUpdateOnKeyPress = false;  // otherwise a `currentTestIndex` that code changes is reported too

    explicit TestHelper(TestHelperSet<TestData> testSet) : testSet(std::move(testSet)) {}

    void Initialize(std::function<void(const TestData&)> onTestLevelSelectedChangedCallback,
                    std::optional<char> hookToKeyCode = {}, bool onlyOnKeyPress = false)
    {
        if (!isDevelopment) return;
        OnTestLevelSelectedChanged = std::move(onTestLevelSelectedChangedCallback);
        if (hookToKeyCode) keyCode = hookToKeyCode;
        onlyUpdateOnKeyPress = onlyOnKeyPress;
    }

    // Null when none is chosen.
    const TestData* TryGetCurrentTestData() const
    {
        bool isChosen = isDevelopment && currentTestIndex >= 0 && currentTestIndex < Count();
        return isChosen ? &testSet.testsData[currentTestIndex] : nullptr;
    }

    void OnFrame() override
    {
        bool steps = isDevelopment && Count() > 0 && keyCode && Input::LetterWentDown(*keyCode);
        if (steps) currentTestIndex = (currentTestIndex + 1) % Count();
        bool hasChanged = std::exchange(lastIndex_, currentTestIndex) != currentTestIndex;
        auto* chosen = TryGetCurrentTestData();
        if (chosen && (steps || (hasChanged && !onlyUpdateOnKeyPress))) OnTestLevelSelectedChanged(*chosen);
    }

private:
    int Count() const { return int(testSet.testsData.size()); }

    int lastIndex_ = -1;
};

// Hands the chosen positions to the controller, if the scene has put a helper beside it.
template<class Controller, class TestData>
void UseTestHelper(Controller& controller, void (Controller::*onTestLevelChanged)(const TestData&))
{
    if (auto* helper = controller.object.template Get<TestHelper<TestData>>())
        helper->Initialize(std::bind_front(onTestLevelChanged, &controller));
}

}  // namespace lumidor
