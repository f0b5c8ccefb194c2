// A painting surface: what a camera of its own sees is added to a picture in every frame, and stays there.
//
//     auto& paint = object.With<CameraDrawTexture>(brushCamera);   // sees only the brush's layer
//     paint.eventoInizializzato.Add([&](auto texture) { easel.texture = texture; });
//     if (paint.PercentualeColore(red) > 0.8f) Reveal();
//
// The camera is taken off the screen. Drawing needs the graphics system, also in runs without a window.
// All pictures have the one format that there is, RGBA with 8 bits a channel.
#pragma once
#include <functional>
#include <memory>

#include "platform/base/event.h"
#include "platform/draw/camera.h"
#include "platform/draw/texture.h"

namespace lumidor {

class CameraDrawTexture : public Component {
public:
    // How a picture is read at another size than its own. On the screen pictures are always smoothed.
    enum class FilterMode { Point, Bilinear };

    Ref<Camera> telecameraCheDisegna;
    // Makes a pixel from the picture so far and from what the camera sees; the default paints over it.
    std::function<Color(const Texture& painted, const Texture& seen, int x, int y)> materialeSuCuiDisegnare;
    // It reads the picture as the last frame left it; otherwise with the pixels that it has made since.
    bool doubleBufferedOutput = true;
    bool onStart = true;
    bool creaAtRuntime = true;  // otherwise the camera draws into the texture given here, of any size
    std::shared_ptr<Texture> renderTextureCamera;
    FilterMode modalitaFiltro = FilterMode::Bilinear;        // from the camera's texture to the picture
    FilterMode modalitaFiltroOutput = FilterMode::Bilinear;  // from the picture to the copy that is measured
    int width = 1024, height = 1024;
    bool limitaDimensioneMassimaPerDevice = true;   // no larger than the screen
    bool autoResize = false;                        // instead, picture and quad take the camera's aspect...
    int dimensioneMassima = 1024;                   // ...with this longer side
    Ref<SceneObject> quadTela;                      // shows the picture
    Vec2i risoluzioneControlliPercentuale{32, 32};  // of the copy that is measured
    std::shared_ptr<Texture> renderTextureOutput;   // the picture; null until it is initialised
    Event<std::shared_ptr<const Texture>> eventoInizializzato;

    explicit CameraDrawTexture(Camera& camera) : telecameraCheDisegna(camera) {}

    void Inizializza();
    void Inizializza(int newWidth, int newHeight);
    void Resetta();  // to transparent black
    void ResizeQuadTexture();

    // Measures, from 0 to 1: the share that has this colour, the mean of each channel, the mean brightness.
    float PercentualeColore(Color color, float tolerance = 0.1f, bool alsoAlpha = false) const;
    Color PercentualeCanaleRGBA() const;
    float PercentualeNero() const;
    static float AverageColor(std::span<const Color> pixels);  // the mean brightness, from 0 to 255
    Texture CopiaRenderTextureInTextureControllo() const;

    void OnStart() override;
    void OnLateFrame() override;

private:
    void ChooseSize();
    void Combine(const Texture& seen);

    Texture previous_;  // the second buffer
};

}  // namespace lumidor
