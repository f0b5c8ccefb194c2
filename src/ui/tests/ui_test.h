// An app with one canvas, in English, with a clock that moves only when told.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/touch.h"
#include "platform/store/resources.h"
#include "ui/localization.h"

namespace lumidor {

struct UiTest : testing::Test {
    UiTest()
    {
        Clock::SetByHand();
        Random::SetRunSeed(1);
        LocalizationManager::PreLoad(0);
        app.emplace();
        app->Scene().Add("Camera").With<Camera>();
        canvas = &app->Scene().Add("Canvas");
        canvas->With<Canvas>();
    }
    ~UiTest() override
    {
        app.reset();
        Resources::ForgetProvided();
        Clock::FollowMachine();
    }

    // Rows as in a texts.tsv, without its first line.
    static void Provide(const std::string& rows)
    {
        std::string table = "English\tPortuguese\tGerman\tItalian\tSpanish\tFrench\n" + rows;
        Resources::Provide("LocalizationData", {table.begin(), table.end()});
    }
    void Tap(Vec2 fromCentre = {})
    {
        Input::Press(0, Screen::Size() * 0.5f + fromCentre);
        app->RunFor(0.1);
        Input::Lift(0);
        app->RunFor(0.05);
    }

    std::optional<App> app;
    SceneObject* canvas = nullptr;
};

}  // namespace lumidor
