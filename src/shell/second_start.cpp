/*
 * Runs a small app of its own that tells the player that Lumidor is already open, and blocks until
 * it quits. It ends by the OK button, by the back key, or by itself once the folder's lock is
 * free; the Ending component looks for the last two in every frame.
 */
#include "shell/second_start.h"

#include "foundation/text/culture.h"
#include "models/popups/popup_card.h"
#include "platform/app/app.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/drive/options.h"
#include "platform/input/touch.h"
#include "platform/os/system.h"
#include "platform/store/folder_lock.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

class Ending : public Component {
public:
    explicit Ending(std::string folder) : folder_(std::move(folder)) {}
    void OnFrame() override
    {
        // The lock is held by the app that is already open. Once nobody holds it, the notice is no
        // longer true and goes away.
        if (Input::WentDown(Key::Back) || !FolderLock::IsTaken(folder_)) App::Current().Quit();
    }

private:
    std::string folder_;
};

}  // namespace

void TellThatItIsOpen(const Options& options)
{
    auto& code = options.language;
    // Has to come before the texts below, which are translated just once, while the scene is
    // built. Without a language among the options the device's own is taken.
    LocalizationManager::PreLoad(code.empty() ? DeviceLanguage() : SystemLanguageOf(code));
    App app({.screen = {360, 480}, .window = true, .dark = options.dark});
    KeepWindowInFront();

    auto& scene = app.Scene().Add("Notice");
    scene.With<Ending>(options.data);
    scene.Add("Camera", {.at = {0, 0, -50}}).With<Camera>().background = Palette::paper;
    auto& canvas = scene.Add("Canvas");
    canvas.With<Canvas>();
    canvas.Add("Logo", {.at = {0, 360}, .scale = 1.4f}).With<Image>("logo");
    canvas.Add("Text", {.at = {0, -200}, .size = {1300, 140}})
        .With<Text>(LocalizedString("Lumidor is already open.").GetLocalized(),
                    TextStyle{.size = 104, .weight = Weight::Bold});
    // Capturing app by reference works because it lives in this function until Run returns.
    AddButton(canvas, {.text = "OK", .onTap = [&app] { app.Quit(); }},
              {.at = {0, -580}, .size = {480, 140}, .scale = 1.6f});
    app.Run();
}

}  // namespace lumidor
