// A player's memory of its own, a clock that moves only when told, and the lines of the log.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/tests/report_lines.h"
#include "models/container.h"
#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/store/preferences.h"

namespace lumidor {

struct ModelsTest : testing::Test {
    ModelsTest()
    {
        Clock::SetByHand();
        Random::SetRunSeed(1);
        Preferences::Use(&store);
        Container::Clear();
    }
    ~ModelsTest() override
    {
        Container::Clear();
        Preferences::Use(nullptr);
        Clock::FollowMachine();
    }

    Preferences store{""};
    ReportLines log;
};

}  // namespace lumidor
