// One card on the table. It comes from a pool, so it has the marks of all ranks and shows those of its own.
#pragma once
#include "games/cards/card_party/cards/card_settings.h"

namespace lumidor {
class Image;
class Shape;
class Text;
}  // namespace lumidor

namespace lumidor::card_party {

inline constexpr Vec2 cardSize{190, 276};  // in canvas pixels

// What the draw pile is made of too.
SceneObject& AddCardBack(SceneObject& parent, std::string name, Vec2 at = {});

class CardPartyCard : public cards::SceneCard<CpCard> {
public:
    CardPartyCard();

    void Initialize(const CpCard& card, const cards::CardSettings* settings) override;
    int CardId() const override { return Card().Id; }
    void ShowLastCardFx(bool show) { LastCardFx->SetActive(show); }
    void InitWild();  // a wild card's face before a colour is chosen
    float AnimateWildSelection(CpSuit suit, CpPlayDirection direction);  // answers the seconds it takes
    void OnFrame() override;

private:
    void BuildRankMarks();
    void BuildActionMarks();
    void BuildWildMarks();
    Shape& AddCornerSkip(Vec2 at, float size);
    void ShowMarks(CpRank rank);
    void Paint(Tint color, const std::string& text);
    float RecolorWildMark(CpSuit suit, CpPlayDirection direction);

    Ref<Graphic> SuitColor;
    Ref<Image> suitSign_;
    Ref<SceneObject> RankRoot, ReverseRoot, SkipRoot, Take2Root, Take4Root, WildRoot;
    Ref<Text> RankTop, RankBottom, RankCenter, Take2Center, Take4Center;
    Ref<Graphic> ReverseCenter, SkipCenter, SkipSlash, SkipTopBackground, SkipBottomBackground;
    std::vector<Ref<Graphic>> WildBackgrounds;  // they hide SuitColor until a colour is chosen
    Ref<Graphic> WildRedRenderer, WildGreenRenderer, WildBlueRenderer, WildYellowRenderer;
    std::vector<Ref<Graphic>> whiteMarks_;  // dark on a yellow card
    Ref<SceneObject> LastCardFx, SelectColorFx;
    const CardPartyCardSettings* partySettings_ = nullptr;
};

}  // namespace lumidor::card_party
