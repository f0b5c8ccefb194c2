#include "games/arcade/pool/table_view.h"

#include "framework/tween/tween.h"
#include "gameframework/player.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"

namespace lumidor::pool {
namespace {

// In canvas pixels.
constexpr float frameWidth = 62, frameRadius = 64, frameHeight = 12, pocketRadius = 46, rimWidth = 8;
constexpr float diamondRadius = 7, diamondFromEdge = 26;

// Bluish, so that the red balls stand out also for players who can't see red.
constexpr Tint cloth = Palette::Pair(0x2A7168, 0x235F51), cushion = Palette::Pair(0x419A8B, 0x347F6D);
constexpr Tint frameShadow = Color{0, 0, 0, 0.15f}, cushionShadow = Color{0, 0, 0, 0.22f};

struct Frame {
    Tint tint, diamonds, rim;  // rim: around the cloth and the pockets
};
constexpr Frame modern{Palette::card, Palette::line, Palette::Pair(0xCFC8B9, 0x434860)};
constexpr Frame classic{Palette::Pair(0x8A5A3B, 0x5E4032), Palette::Pair(0xC79A76, 0x8C6A55),
                        Palette::Pair(0x5F3C27, 0x3D2920)};

constexpr Tint whiteParticleColor = Palette::white, blackParticleColor = blackBilliard;

Tint ParticleColorOf(BilliardType type)
{
    if (type == BilliardType::WHITE) return whiteParticleColor;
    if (type == BilliardType::BLACK) return blackParticleColor;
    return PlayerMethods::GetColor(type == BilliardType::RED ? Player::RED : Player::BLUE);
}

}  // namespace

void BilliardPocket::Play(BilliardType type)
{
    Tint tint = ParticleColorOf(type);
    auto& pocketGoalParticle = object.Add("Goal");
    pocketGoalParticle
        .With<Particles>(Burst{.count = 14, .size = 20, .speed = 420, .gravity = 0, .drag = 3}, tint)
        .endsObject = true;
    auto& pocketRingParticle = pocketGoalParticle.Add("Ring", {.size = Vec2{2, 2} * pocketRadius});
    pocketRingParticle.With<Shape>(tint, pocketRadius).outline = 10;
    GameTween::Scale(pocketRingParticle, 2, 0.4f).SetCurve(Ease::OutCubic);
    GameTween::Alpha(pocketRingParticle, 0, 0.4f);
}

TableView::TableView(bool use3DMakeup) : use3DMakeup_(use3DMakeup)
{
    BuildTable();
    billiardsContainer_ = object.Add("Billiards");
    for (auto& pocket : Table::Pockets())
        pockets_.push_back(
            object.Add("Pocket", {.at = pocket.position, .scale = pixel}).With<BilliardPocket>());
}

void TableView::BuildTable()
{
    auto& frame = use3DMakeup_ ? modern : classic;
    Vec2 size = Table::size / pixel, whole = size + Vec2{2, 2} * frameWidth;
    auto& table = object.Add("Table", {.size = whole, .scale = pixel});
    table.With<Shape>(frame.tint, frameRadius, frameHeight).edgeTint = frameShadow;

    auto addDisc = [&](Vec2 at, float radius, Tint tint) {
        table.Add("Disc", {.at = at, .size = {2 * radius, 2 * radius}}).With<Shape>(tint, radius);
    };
    table.Add("Rim", {.size = size + Vec2{2, 2} * rimWidth}).With<Shape>(frame.rim, 10 + rimWidth);
    table.Add("Cloth", {.size = size}).With<Shape>(cloth, 10.f);
    for (auto& [from, to, normal] : Table::Cushions()) {
        float width = Table::cushionWidth;
        auto extent = Rect{{std::min(from.x, to.x), std::min(from.y, to.y)},
                           {std::max(from.x, to.x), std::max(from.y, to.y)}}
                          .Grown(width / 2);
        auto addStrip = [&](Vec2 at, Tint tint) {
            table.Add("Cushion", {.at = at, .size = extent.Size() / pixel})
                .With<Shape>(tint, width / 2 / pixel);
        };
        addStrip(extent.Centre() / pixel + normal * 6, cushionShadow);
        addStrip(extent.Centre() / pixel, cushion);
    }
    for (auto& pocket : Table::Pockets()) {
        addDisc(pocket.position / pixel, pocketRadius + rimWidth, frame.rim);
        addDisc(pocket.position / pixel, pocketRadius, blackBilliard);
    }

    Vec2 edge = whole / 2 - Vec2{1, 1} * diamondFromEdge;
    for (float side : {-1.f, 1.f}) {
        for (int i : {-3, -2, -1, 1, 2, 3})
            addDisc({side * edge.x, size.y / 8 * float(i)}, diamondRadius, frame.diamonds);
        for (int i : {-1, 0, 1})
            addDisc({size.x / 4 * float(i), side * edge.y}, diamondRadius, frame.diamonds);
    }
}

void TableView::Show(const Table& table)
{
    billiardsContainer_->DeleteAllChildren();
    billiards_.clear();
    for (auto& billiard : table.billiards) {
        auto& ball = billiardsContainer_->Add(std::string(EnumName(billiard.type)));
        billiards_.push_back(ball.With<BilliardView>(billiard.type));
        billiards_.back()->Set3DMakeUp(use3DMakeup_);
        billiards_.back()->PutAt(billiard.position);
    }
}

void TableView::RollOn(const Table& table)
{
    for (std::size_t i = 0; i < billiards_.size(); ++i)
        if (!table.billiards[i].isScored) billiards_[i]->RollTo(table.billiards[i].position);
}

void TableView::BilliardInPocket(int billiard, int pocket)
{
    billiards_[billiard]->DropInto(Table::Pockets()[pocket]);
    pockets_[pocket]->Play(billiards_[billiard]->type);
}

void TableView::BringBack(int billiard, Vec2 position)
{
    auto& view = *billiards_[billiard];
    view.PutAt(position);
    GameTween::Scale(view.object, 1, 0.25f).SetFrom(0).SetCurve(Ease::OutBack());
}

bool TableView::IsBilliardTweening() const
{
    return std::any_of(billiards_.begin(), billiards_.end(), [](auto& ball) { return ball->IsTweening(); });
}

}  // namespace lumidor::pool
