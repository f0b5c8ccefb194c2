/*
 * Keeps a face that shows the chosen option and opens a list of rows on a click. Both are made by
 * build, and nothing opens without it. A tap on a row goes through Choose, which closes the list
 * and then calls Set; Set rebuilds the face before it tells onChosen.
 */
#include "platform/widgets/drop_down.h"

#include "platform/draw/canvas.h"
#include "platform/input/double_click.h"
#include "platform/widgets/button.h"

namespace lumidor {
namespace {

constexpr float margin = 24;  // of the list, to the sides of the screen
constexpr float gap = 8;      // between it and the face

}  // namespace

void DropDown::Set(int value, bool tells)
{
    // Choosing the current value again is no change: no new face, no event.
    if (value < 0 || value >= int(options.size()) || value == value_) return;
    value_ = value;
    Refresh();
    if (tells) onChosen(value);
}

void DropDown::Refresh()
{
    if (face_) {
        face_->SetActive(false);
        face_->Destroy();
    }
    face_ = {};
    if (value_ >= int(options.size()) || !build) return;
    auto& face = object.Add("Face", {.anchor = Anchors::Fill, .active = false});
    build(face, options[value_], false);
    face.SetActive(true);
    face_ = face;
}

bool DropDown::IsOpen() const
{
    return bool(list_);
}

void DropDown::Close()
{
    if (!list_) return;
    EndDoubleClick();
    list_->SetActive(false);
    list_->Destroy();
    list_ = {};
}

void DropDown::OnStart()
{
    Refresh();
}

void DropDown::OnPointerClick(const PointerEvent&)
{
    if (IsOpen())
        Close();
    else
        Open();
}

void DropDown::Open()
{
    if (IsOpen() || options.empty() || !build) return;
    EndDoubleClick();
    auto* canvas = object.FindAbove<Canvas>();
    SceneObject& ground = canvas ? canvas->object : object.Root();
    Rect whole = ground.LocalRect(), own = object.LocalRect();
    Vec2 lower = ground.ToLocal(object.ToWorld(own.min)).xy();
    Vec2 upper = ground.ToLocal(object.ToWorld(own.max)).xy();
    Vec2 size{std::max(listWidth, upper.x - lower.x), rowHeight * float(options.size())};
    // With the face from -960 to -840 in a canvas that ends at -960, three rows of 120 don't fit
    // below, so the top is -840 + 8 + 360 = -472.
    float top = lower.y - gap - size.y >= whole.min.y ? lower.y - gap : upper.y + gap + size.y;
    float x = (lower.x + upper.x) / 2;
    if (canvas) {
        top = std::min(top, whole.max.y);
        // A list of 500 in a canvas of 1080 may shift 266 from the centre; one too wide for the
        // margins stays centred.
        float free = std::max(0.f, (whole.Width() - size.x) / 2 - margin);
        x = std::clamp(x, whole.Centre().x - free, whole.Centre().x + free);
    }

    auto& list = ground.Add("Options", {.anchor = Anchors::Fill, .active = false});
    // Fills the whole ground and is added before the panel, so it gets the taps that miss the
    // panel.
    list.Add("Beside", {.anchor = Anchors::Fill}).With<Button>([this] { Close(); });
    auto& panel = list.Add("Panel", {.at = Vec2{x, top - size.y / 2} - whole.Centre(), .size = size});
    if (buildPanel) buildPanel(panel);
    for (int i = 0; i < int(options.size()); ++i) {
        float y = size.y / 2 - rowHeight * (float(i) + 0.5f);
        auto& row = panel.Add("Option", {.at = {0, y}, .size = {size.x, rowHeight}});
        row.With<Button>([this, i] { Choose(i); });
        build(row, options[i], i == value_);
    }
    list.SetActive(true);
    list_ = list;
}

void DropDown::Choose(int value)
{
    Close();
    Set(value);
}

}  // namespace lumidor
