/*
 * Builds a scene whose title, room and row of buttons stay in place while the content of the room
 * changes. A tap on a bar button hands its table entry to Gallery::Show, which empties the room,
 * sets the title, runs the entry's build function and then hangs up the exhibits. The table feeds
 * both the bar and the pages, so a page added there needs no second list here.
 */
#include "games/dev/gallery/game.h"

#include "games/dev/gallery/pages.h"
#include "models/popups/popup_card.h"
#include "platform/app/app.h"
#include "platform/draw/text.h"

namespace lumidor::gallery {
namespace {

struct Page {
    const char* title;
    const char* icon;
    void (*build)(SceneObject&);
};
constexpr Page pages[] = {
    {"Texts", "pencil", BuildTexts},     {"Widgets", "settings", BuildWidgets},
    {"Pictures", "star", BuildPictures}, {"Motion", "shuffle", BuildMotion},
    {"Sounds", "sound", BuildSounds},    {"Words", "globe", BuildWords},
    {"Touch", "move", BuildTouch},       {"Pieces", "diamond", BuildPieces},
    {"Host", "trophy", BuildHost},       {"Effects", "play", BuildEffects},
};

constexpr float titleHeight = 200, barHeight = 190;

// Keeps one page; the others are built when they are asked for.
class Gallery : public Component {
public:
    Gallery(SceneObject& room, Text& title) : room_(room), title_(title) {}

    void Show(const Page& page)
    {
        // A tap on the button of the current page comes this way too, and rebuilds it from
        // scratch.
        room_->DeleteAllChildren();
        title_->Set(page.title);
        HangExhibits(room_->Build(page.title, page.build, {.anchor = Anchors::Fill}));
    }
    void OnStart() override { Show(pages[0]); }

private:
    Ref<SceneObject> room_;
    Ref<Text> title_;
};

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // With Fill the size counts against the canvas: 390 less in height and 5 lower, which leaves
    // 200 above for the title and 190 below for the bar.
    auto& room = canvas.Add("Room", {.at = {0, (barHeight - titleHeight) / 2},
                                     .size = {0, -barHeight - titleHeight},
                                     .anchor = Anchors::Fill});
    auto& title = canvas.Add("Title", {.at = {0, -120}, .size = {600, 90}, .anchor = Anchors::Top});
    auto& text = title.With<Text>("", TextStyle{.size = 64, .weight = Weight::Bold});
    auto& gallery = game.With<Gallery>(room, text);

    AddRoundButton(canvas, "Dark mode", "moon",
                   {.at = {-96, -120}, .size = {104, 104}, .anchor = Anchors::TopRight},
                   [] { App::Current().SetDark(!App::Current().IsDark()); });

    // With ten pages the pitch is (984 - 92) / 9, about 99. The centres run from -446 to 446, so
    // the outer buttons end flush with the exhibits.
    constexpr float size = 92, pitch = (exhibitWidth - size) / (std::size(pages) - 1);
    float x = (size - exhibitWidth) / 2;
    for (auto& page : pages) {
        // The captured page is an element of the static table, so the reference outlives this
        // loop.
        AddRoundButton(canvas, page.title, page.icon,
                       {.at = {x, 110}, .size = {size, size}, .anchor = Anchors::Bottom},
                       [&gallery, &page] { gallery.Show(page); });
        x += pitch;
    }
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "GALLERY";
    info.title = "Gallery";
    info.gameIcon = "diamond";
    info.includeInRelease = false;
    info.instantInit = true;
    // Has to match the number of Page calls in BuildTutorial.
    info.tutorialNumPages = 2;
    return {.info = info, .bank = "gallery", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::gallery
