// Connects the table with the app: the computer players' bias, the saved game of each difficulty, the result.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/cards/card_party/core/ai_settings.h"
#include "games/cards/card_party/game_controller.h"

namespace lumidor::card_party {

class CardPartyOfflineController : public LevelControllerExt {
public:
    static constexpr const char* Version = "0.1";                // in error reports
    static constexpr const char* OldSaveKey = "CardParty.Save";  // for all difficulties; only read

    explicit CardPartyOfflineController(CardPartyGameController& gameController)
        : gameController_(gameController)
    {}

    CardPartyAbAiConfig AbAiConfig() const;
    void SetAbAiConfig(CardPartyAbAiConfig config);
    std::string SaveKey() const;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnTeardown() override;
    void Initialize() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    void GameIsAboutToExit() override;
    std::string DescribeState() override;

private:
    void InitAbSettings();
    std::unique_ptr<ICpAi> CreateAbConfiguredAi(Difficulty difficulty) const
    {
        return MakeAi(AbAiConfig(), difficulty);
    }
    std::optional<BinaryCheckPoint> LoadCheckPoint();
    void SaveCheckPoint();
    void SaveCheckPoint(const std::optional<BinaryCheckPoint>& checkPoint);
    void ReportError(std::string_view message) const;
    void OnCheckPointReached() { reportCheckpoint_ = gameController_.CreateCheckPoint(); }
    void OnProgress();
    void OnGameComplete(const GameOverArgs& args);

    CardPartyGameController& gameController_;
    std::optional<BinaryCheckPoint> reportCheckpoint_;  // before the person's last action, to replay an error
};

}  // namespace lumidor::card_party
