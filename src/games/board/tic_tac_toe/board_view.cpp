#include "games/board/tic_tac_toe/board_view.h"

#include <cmath>

#include "foundation/text/format.h"
#include "framework/button.h"
#include "framework/tween/tween.h"
#include "games/board/shared/touch_area.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::tic_tac_toe {
namespace {

constexpr float boardSize = 1000, tileSize = 288, tileRadius = 48, edge = 12;
constexpr Tint raised = Palette::Pair(0xFFFFFF, 0x40455F), raisedEdge = Palette::Pair(0xB3AAD3, 0x14161F);
constexpr Tint ground = Palette::Pair(0xC9C1E3, 0x20222F), sunk = Palette::Pair(0xE6E1F3, 0x2A2D3E);
constexpr Tint boardEdge = Color{0, 0, 0, 0.15f};
constexpr Tint lineRim = Color::Hex(0x5E6388);  // without it the white line would be lost on free tiles

constexpr float clearDelay = 0.5f, clearTime = 1;

}  // namespace

TrisTrigger::TrisTrigger(SceneObject& grid, int numeroCella, std::function<void(int)> onTap)
    : numeroCella_(numeroCella), onTap_(std::move(onTap))
{
    object.With<WButton>().sound = {};
    object.With<board::TouchArea>(grid, [this] { OnTap(); });
}

GridView::GridView(std::function<void(int)> onTap)
{
    object.SetSize({boardSize, boardSize});
    object.With<Shape>(ground, 64.f, edge).edgeTint = boardEdge;
    for (int cell = 0; cell < Board::numCells; ++cell) {
        Place place{.at = posizioniGriglia[cell], .size = {tileSize, tileSize}};
        object.Add("Cell", place).With<Shape>(sunk, tileRadius);
        place.at.y += 4;
        auto& tile = object.Add(Format("Tile{0}", cell), place);
        auto& face = tile.With<Shape>(raised, tileRadius, edge);
        face.edgeTint = raisedEdge;
        if (onTap) tile.With<TrisTrigger>(object, cell, onTap);
        tiles_[cell] = face;
    }
}

void GridView::Show(const Board& board)
{
    GameTween::CancelBelow(object);
    object.SetTurn(0);
    object.SetScale(1);
    if (rigaBianca_) rigaBianca_->Destroy();
    for (int cell = 0; cell < Board::numCells; ++cell) {
        auto& tile = *tiles_[cell];
        auto& mark = listaSegni_[cell];
        if (mark) mark->Destroy();
        tile.alpha = 1;
        tile.object.SetActive(board[cell] == TipoTris::VUOTO);
        if (board[cell] != TipoTris::VUOTO) AddMark(cell, board[cell]);
    }
}

SceneObject& GridView::AddMark(int cell, TipoTris mark)
{
    auto& sign = object.Add("Mark", {.at = posizioniGriglia[cell]});
    sign.With<Image>(mark == TipoTris::X ? "tic_tac_toe/mark_x" : "tic_tac_toe/mark_o");
    listaSegni_[cell] = sign;
    return sign;
}

void GridView::PutMark(int cell, TipoTris mark)
{
    auto& tile = *tiles_[cell];
    GameTween::Alpha(tile, 0, 0.12f).SetOnComplete([&tile] { tile.object.SetActive(false); });
    GameTween::Scale(AddMark(cell, mark), 1, 0.25f).SetFrom(0).SetCurve(Ease::OutBack(2.5f));
}

void GridView::ShowLine(int line)
{
    auto& cells = tripletteDaControllare[line].celle;
    Vec2 way = posizioniGriglia[cells[2]] - posizioniGriglia[cells[0]];
    auto& strip = object.Add("Line", {.at = posizioniGriglia[cells[1]],
                                      .size = {way.Length() + 200, 44},
                                      .turn = std::atan2(way.y, way.x) * 180 / pi});
    strip.With<Shape>(lineRim, 22.f);
    strip.Add("White", {.size = {way.Length() + 186, 30}}).With<Shape>(Palette::white, 15.f);
    GameTween::ScaleX(strip, 1, 0.35f).SetFrom(0).SetCurve(Ease::OutCubic);
    rigaBianca_ = strip;
    for (int i = 0; i < 3; ++i)
        GameTween::Punch(listaSegni_[cells[i]], 1.18f, 1, 0.4f).SetDelay(0.08f * float(i));
}

void GridView::Clear()
{
    // Smaller on the way, so that its corners stay on the screen.
    auto turn = [this](float share) {
        object.SetTurn(-360 * share);
        object.SetScale(1 - 0.38f * std::sqrt(std::max(0.f, std::sin(pi * share))));
    };
    GameTween::Value(*this, 0.f, 1.f, clearTime)
        .SetDelay(clearDelay)
        .SetCurve(Ease::InOutCubic)
        .SetOnUpdate(turn);
    for (int cell = 0; cell < Board::numCells; ++cell)
        GameTween::Scale(listaSegni_[cell], 0, clearTime)
            .SetDelay(clearDelay)
            .SetCurve(Ease::InCubic)
            .SetOnComplete([this, cell] { RaiseTile(cell); });
}

void GridView::RaiseTile(int cell)
{
    listaSegni_[cell]->Destroy();
    auto& tile = *tiles_[cell];
    tile.object.SetActive(true);
    GameTween::Alpha(tile, 1, 0.2f);
}

}  // namespace lumidor::tic_tac_toe
