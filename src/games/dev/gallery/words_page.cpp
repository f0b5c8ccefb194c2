/*
 * Builds the gallery page for words: tiles that change the language of a sentence, tiles that
 * bring up a toast, and a keyboard whose keys can be marked. The first two share AddTile and
 * AddRow, and the same text serves as sentence and as toast. BuildWords makes the room for the
 * hints in its place on the page but fills it last, once the toast view has been added after the
 * keyboard.
 */
#include "framework/button.h"
#include "games/dev/gallery/pages.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/layout.h"
#include "ui/keyboard.h"
#include "ui/localized_text.h"
#include "ui/toast_hint.h"

namespace lumidor::gallery {
namespace {

constexpr const char* hint = "Tap here to continue to the **next step** of the tutorial!";

SceneObject& AddTile(SceneObject& row, float width, const std::string& name, std::function<void()> onTap)
{
    auto& tile = row.Add(name, {.size = {width, 110}});
    tile.With<Shape>(Palette::card, 32.f, 8.f);
    tile.Add("Label", {.at = {0, 4}, .size = {width - 20, 70}}).With<Text>(name, TextStyle{.size = 40});
    tile.With<WButton>(std::move(onTap));
    return tile;
}

SceneObject& AddRow(SceneObject& room)
{
    auto& row = room.Add("Row", {.size = {0, 110}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    row.With<Row>(18.f);
    return row;
}

void AddLanguageChoice(SceneObject& room)
{
    auto& row = AddRow(room);
    // The codes are string literals, so the captured pointer stays good after the loop. Six tiles
    // of 149 with five gaps of 18 take 984.
    for (auto* code : {"en", "pt", "de", "it", "es", "fr"})
        AddTile(row, 149, code, [code] { LocalizationManager::Relocalize(SystemLanguageOf(code)); });
    room.Add("Sentence", {.size = {0, 140}, .anchor = Anchors::FillBottom, .pivot = {0.5f, 0}})
        .With<LocalizedRichText>(hint, TextStyle{.size = 44, .wraps = true});
}

// Each points at the tile that brought it.
void AddHints(SceneObject& room, ToastHint& view)
{
    auto& row = AddRow(room);
    for (auto direction : EnumValues<PointDir>()) {
        // Made with an empty callback, because the listener needs the tile that this call returns.
        // The reference is to the tile itself and not to a loop variable, so it outlasts the loop.
        auto& tile = AddTile(row, 232, std::string(EnumName(direction)), {});
        tile.Get<WButton>()->callback.onTap.AddPersistentListener([&view, &tile, direction] {
            view.ShowToast(hint, 6, {.pointAt = tile, .pointAtDir = direction});
        });
    }
}

// A tap gives a key its next mark.
void AddKeys(SceneObject& room)
{
    // The marks go round from 0 to 4: 3 becomes 4, and 4 becomes 0.
    AddKeyboard(room, {}).Init(Language::English, true,
                               [](KeyBase& key) { key.SetMark(KeyMark((int(key.Mark()) + 1) % 5)); });
}

}  // namespace

void BuildWords(SceneObject& page)
{
    AddLanguageChoice(AddExhibit(page, "Languages", 280));
    auto& hints = AddExhibit(page, "Hints", 110);
    AddKeys(AddExhibit(page, "Keys, with a mark at each tap", 460));
    AddHints(hints, AddToastHint(page));
}

}  // namespace lumidor::gallery
