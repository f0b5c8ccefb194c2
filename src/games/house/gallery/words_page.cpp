/*
 * Builds the gallery page on which texts can be tried: a row of language tiles, a rich sentence, a
 * row of hint tiles and a keyboard. A tap on a language relocalizes, which the sentence, a
 * LocalizedRichText, is there to show. The hint tiles show the same sentence in one shared toast.
 */
#include "framework/button.h"
#include "games/house/gallery/pages.h"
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
    tile.Add("Label", {.size = {width - 20, 70}}).With<Text>(name, TextStyle{.size = 44});
    tile.With<WButton>(std::move(onTap));
    return tile;
}

SceneObject& AddRow(SceneObject& page, float fromTop)
{
    auto& row = page.Add("Row", {.at = {0, -fromTop}, .size = {1000, 110}, .anchor = Anchors::Top});
    row.With<Row>(14.f);
    return row;
}

void AddLanguages(SceneObject& page, float fromTop)
{
    auto& row = AddRow(page, fromTop);
    // Six tiles of 150 and five gaps of 14 take 970 of the row's 1000. The lambda copies the
    // pointer, which stays good because it points to a literal.
    for (auto* code : {"en", "pt", "de", "it", "es", "fr"})
        AddTile(row, 150, code, [code] { LocalizationManager::Relocalize(SystemLanguageOf(code)); });
}

// Each points at the tile that brought it.
void AddHints(SceneObject& page, float fromTop)
{
    auto& row = AddRow(page, fromTop);
    auto& view = AddToastHint(page);
    for (auto direction : EnumValues<PointDir>()) {
        // Made without an action, because the action needs the tile itself to point at; the
        // listener is added once the tile exists.
        auto& tile = AddTile(row, 230, std::string(EnumName(direction)), {});
        tile.Get<WButton>()->callback.onTap.AddPersistentListener([&view, &tile, direction] {
            view.ShowToast(hint, 6, {.pointAt = tile, .pointAtDir = direction});
        });
    }
}

// A tap gives a key its next mark.
void AddKeys(SceneObject& page, float fromTop)
{
    auto& keyboard = AddKeyboard(page, {.at = {0, -fromTop}, .anchor = Anchors::Top});
    // The marks go round from 0 to 4: after 4, (4 + 1) % 5 gives 0 again.
    keyboard.Init(Language::English, true,
                  [](KeyBase& key) { key.SetMark(KeyMark((int(key.Mark()) + 1) % 5)); });
}

}  // namespace

void BuildWords(SceneObject& page)
{
    AddCaption(page, 0, "Languages");
    AddLanguages(page, 130);
    page.Add("Sentence", {.at = {0, -270}, .size = {900, 130}, .anchor = Anchors::Top})
        .With<LocalizedRichText>(hint, TextStyle{.size = 44, .wraps = true});
    AddCaption(page, 370, "Hints");
    AddHints(page, 500);
    AddKeys(page, 800);
}

}  // namespace lumidor::gallery
