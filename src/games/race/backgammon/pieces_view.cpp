#include "games/race/backgammon/pieces_view.h"

#include "foundation/text/format.h"
#include "gameframework/effects/vfx_manager.h"
#include "gameframework/widgets/pieces.h"
#include "games/race/backgammon/geometry.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::backgammon {
namespace {

constexpr int travellingOrder = 2 * piecesPerSide, countOrder = travellingOrder - 1;
constexpr Vec3 flat{1, 1, 1}, onEdge{0.4f, 0.68f, 1};  // scales; a piece in its tray stands on edge
constexpr float secondsToMakeRoom = 0.15f;

struct Timing {
    float move, between;
};
constexpr Timing opening{0.25f, 0.1f}, loadingPilons{0.1f, 0.05f}, loadingBar{0.2f, 0.2f},
    loadingTray{0.25f, 0};

template<class Visit>
void ForEachPiece(Visit visit)
{
    for (Player side : {Player::RED, Player::BLUE})
        for (int index = 0; index < piecesPerSide; ++index) visit(BackgammonPiece{side, index});
}

// Degrees, for an arrow that points up at rest. At the left end the track turns to the other row.
float DirectionOfTravel(Player player, int pilon)
{
    bool isRed = player == Player::RED;
    if (pilon == (isRed ? 11 : 12)) return isRed ? 180 : 0;
    return (Inwards(pilon) > 0) == isRed ? -90 : 90;
}

}  // namespace

PiecesView::PiecesView()
{
    ForEachPiece([this](BackgammonPiece id) {
        auto& piece = Of(id);
        piece.object = object.Add(Format("Piece{0}{1}", id.PiecePlayer, id.PieceIndex));
        piece.object->With<SortingGroup>();
        piece.pieceSelected =
            piece.object->Add("Selected", {.at = {0, -2}, .size = {96, 96}, .active = false});
        piece.pieceSelected->With<Shape>(Palette::honey, 48.f);
        DrawAsDisc(piece.object->Add("Disc", {.size = {pieceSize, pieceSize}}), id.PiecePlayer);
        // The highlight of a selectable piece is an arrow in its direction of travel.
        piece.pieceHighlight = piece.object->Add("Highlight", {.size = {50, 50}, .active = false});
        piece.pieceHighlight->With<Shape>(PlayerMethods::GetColor(id.PiecePlayer), 25.f);
        piece.pieceHighlight->Add("Arrow", {.size = {44, 44}}).With<Image>("up", Palette::white);
    });
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        auto& badge = object.Add("Count", {.at = PlaceOnPilon(pilon, 34), .size = {52, 52}, .active = false});
        badge.With<SortingGroup>(countOrder);
        badge.With<Shape>(Palette::white, 26.f);
        counts_[pilon] =
            badge.Add("Number", {.size = {48, 44}})
                .With<Text>("", TextStyle{.size = 34, .tint = Palette::darkInk, .weight = Weight::Bold});
    }
}

PiecesView::Spot PiecesView::SpotOf(const BackgammonBoard& board, BackgammonPiece piece)
{
    auto levelIn = [&](const Pieces& pieces) {
        return int(std::ranges::find(pieces, piece) - pieces.begin());
    };
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        int count = int(board.Pilons[pilon].size()), level = levelIn(board.Pilons[pilon]);
        if (level < count) return {GetPiecePositionOnPilon(pilon, level, count), level};
    }
    if (int count = int(board.center.size()), level = levelIn(board.center); level < count)
        return {PlaceOnBar(level, count), level};
    auto& slot = board.SlotOf(piece.PiecePlayer);
    int place = int(std::ranges::find(slot, std::optional(piece.PieceIndex)) - slot.begin());
    return {PlaceInTray(piece.PiecePlayer, place), 0, true};
}

Tween PiecesView::AnimatePieceToPosition(Piece& piece, Spot to, float seconds, float delay)
{
    piece.spot = to;
    auto& moved = *piece.object;
    GameTween::Cancel(moved);
    moved.Get<SortingGroup>()->order = to.level;
    GameTween::Scale(moved, to.isInTray ? onEdge : flat, seconds).SetDelay(delay).SetCurve(Ease::Smooth);
    return GameTween::Move(moved, to.at, seconds).SetLocalCoordinate().SetDelay(delay).SetCurve(Ease::Smooth);
}

void PiecesView::Show(const BackgammonBoard& board)
{
    ForEachPiece([&](BackgammonPiece id) {
        Spot spot = Of(id).spot = SpotOf(board, id);
        auto& shown = *Of(id).object;
        GameTween::Cancel(shown);
        shown.Get<SortingGroup>()->order = spot.level;
        shown.SetAt(spot.at);
        shown.SetScale(spot.isInTray ? onEdge : flat);
    });
    ShowCounts(board);
}

void PiecesView::Move(const BackgammonBoard& board, BackgammonPiece piece, float seconds, float delay)
{
    Spot to = SpotOf(board, piece);
    auto& sorting = *Of(piece).object->Get<SortingGroup>();
    AnimatePieceToPosition(Of(piece), to, seconds, delay)
        .SetOnStart([&sorting] { sorting.order = travellingOrder; })
        .SetOnComplete([&sorting, to] { sorting.order = to.level; });
}

void PiecesView::UpdatePiecesPositions(const BackgammonBoard& board)
{
    ForEachPiece([&](BackgammonPiece piece) {
        if (Spot spot = SpotOf(board, piece); spot != Of(piece).spot)
            AnimatePieceToPosition(Of(piece), spot, secondsToMakeRoom);
    });
    ShowCounts(board);
}

void PiecesView::ShowCounts(const BackgammonBoard& board)
{
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        counts_[pilon]->object.Parent()->SetActive(board.Pilons[pilon].size() > piecesWithoutOverlap);
        counts_[pilon]->Set(std::to_string(board.Pilons[pilon].size()));
    }
}

void PiecesView::ShowHit(BackgammonPiece piece)
{
    VFXManager::Esplosione(object, {.tipo = TipoImpatto::RadialePiccolo,
                                    .at = Of(piece).object->Position(),
                                    .colore = PlayerMethods::GetColor(piece.PiecePlayer),
                                    .dimensione = 0.1f,
                                    .orderLayer = 250});
}

void PiecesView::Deal(const BackgammonBoard& board, Pace pace)
{
    Show(BackgammonBoard::Of({}));
    for (Player side : {Player::RED, Player::BLUE}) {
        dealing_[side == Player::BLUE].Stop();
        dealing_[side == Player::BLUE] = StartRoutine(MovePieceFromSlotToPilonsRoutine(board, side, pace));
    }
}

Routine PiecesView::MovePieceFromSlotToPilonsRoutine(BackgammonBoard board, Player side, Pace pace)
{
    std::vector<std::pair<BackgammonPiece, Timing>> deal;
    for (auto& pilon : board.Pilons)
        for (auto piece : pilon) deal.emplace_back(piece, pace == Pace::Opening ? opening : loadingPilons);
    if (pace == Pace::Opening) std::ranges::sort(deal, {}, [](auto& each) { return each.first.PieceIndex; });
    for (auto piece : board.center) deal.emplace_back(piece, loadingBar);
    for (auto place : board.SlotOf(side))
        if (place) deal.emplace_back(BackgammonPiece{side, *place}, loadingTray);

    for (auto& each : deal) {
        if (each.first.PiecePlayer != side) continue;
        Move(board, each.first, each.second.move);
        if (each.second.between > 0) co_await Seconds(each.second.between);
    }
    ShowCounts(board);
}

void PiecesView::Mark(const BackgammonBoard& board, const std::vector<int>& selectable,
                      std::optional<BackgammonPiece> selected)
{
    ForEachPiece([&](BackgammonPiece piece) {
        Of(piece).pieceSelected->SetActive(piece == selected);
        Of(piece).pieceHighlight->SetActive(false);
    });
    for (int pilon : selectable) {
        auto top = board.PieceOnTop(pilon);
        Of(top).pieceHighlight->SetActive(true);
        Of(top).pieceHighlight->SetTurn(DirectionOfTravel(top.PiecePlayer, pilon));
    }
}

}  // namespace lumidor::backgammon
