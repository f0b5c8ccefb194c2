// A panel that shows what one token buys: a certain power-up, or any.
#pragma once
#include <optional>

#include "gameframework/player.h"
#include "platform/scene/object.h"

namespace lumidor {

struct GameInfo;
class Image;
class LocalizedRichText;

class TokenPowerExchange : public Component {
public:
    TokenPowerExchange();

    void SetReason(RewardedAdReason reason, const GameInfo* gameInfo);
    void SetNoReason();

private:
    void UpdateTexts(std::optional<RewardedAdReason> reason);

    Ref<Image> icon_;
    Ref<LocalizedRichText> textPowerup_;
};

}  // namespace lumidor
