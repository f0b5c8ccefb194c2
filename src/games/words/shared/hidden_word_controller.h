// What word guess and hangman share: a keyboard to find the hidden word with, hints, statistics, and a
// language that the player may change at any time.
#pragma once
#include <vector>

#include "gameframework/controller/level_controller_ext.h"

namespace lumidor {
class Keyboard;
struct WordGameStatistics;
}  // namespace lumidor

namespace lumidor::words {

class HiddenWordController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<Keyboard> keyboard;
    Ref<PowerButton> hintButton;

    void OnFrame() override;
    bool CanRestart() override { return true; }

    virtual int& NumHintsRemaining() = 0;  // free ones, as they are saved
    void OnHintClick();

protected:
    virtual bool TakesHints() { return canTap(); }
    virtual void GiveHint(const PowerUpUse::Consume& onGaveHint) = 0;
    virtual void OnDifficultyOrLanguageChange() = 0;

    void UpdateHintButton(bool justGotAHint = false);
    // Until they are all shown, the word stays, whatever difficulty or language is chosen.
    void WaitForStartHints(float seconds);
    void ReportWords(const WordGameStatistics& record, std::vector<Statistic> more);

private:
    bool stillShowingStartHints_ = false;
};

}  // namespace lumidor::words
