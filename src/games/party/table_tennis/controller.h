// Plays a match of table tennis, against the computer or for two. A match is neither saved nor restarted.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/party/table_tennis/match_clock.h"
#include "games/party/table_tennis/paddle_input.h"
#include "games/party/table_tennis/table_view.h"

namespace lumidor::table_tennis {

class ControllerPingPong : public LevelControllerExt {
public:
    Match match;

    // Set by the scene.
    Ref<TableView> view;
    Ref<PaddleInput> redInput, blueInput;

    void OnStart() override;
    void OnLateFrame() override;
    std::string DescribeState() override;

private:
    void Step(const std::optional<Grip>& red, const std::optional<Grip>& blue);
    void Punto(Player player);  // a point

    MatchClock clock_;
};

}  // namespace lumidor::table_tennis
