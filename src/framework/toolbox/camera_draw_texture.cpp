/*
 * Collects what a camera sees into a lasting picture and measures that picture. Initialising
 * settles the size, makes the textures, hands the picture to listeners and clears it a frame
 * later; until then late frames do nothing. After that, each late frame captures the camera's
 * view, scales it to the picture's size if they differ, and combines the two pixel by pixel. The
 * measures work on a small scaled copy, so their cost depends on the copy's resolution and not on
 * the picture's.
 */
#include "framework/toolbox/camera_draw_texture.h"

#include "framework/toolbox/scene_tools.h"
#include "framework/toolbox/vespin_framework.h"
#include "platform/draw/renderer.h"
#include "platform/draw/screen.h"

namespace lumidor {
namespace {

// Lays seen over painted. With both alphas at 0.5 the result has 0.5 + 0.5 * 0.5 = 0.75, and seen
// weighs 0.5 / 0.75 = 2/3 in the colour. Two alphas of 0 would divide 0 by 0, so the caller skips
// clear pixels.
Color PaintOver(Color painted, Color seen)
{
    float alpha = seen.a + painted.a * (1 - seen.a);
    return painted.Mixed(seen, seen.a / alpha).WithAlpha(alpha);
}

void PaintOver(Texture& painted, const Texture& seen)
{
    for (int y = 0; y < seen.Height(); ++y)
        for (int x = 0; x < seen.Width(); ++x)
            if (!seen.IsClear(x, y)) painted.Set(x, y, PaintOver(painted.At(x, y), seen.At(x, y)));
}

Color MeanOf(std::span<const Color> pixels)
{
    Color mean(0, 0, 0, 0);
    float count = 0;
    // A running mean: the weights 1, 1/2, 1/3 and so on give every pixel the same share in the
    // end. Without pixels the result stays transparent black.
    for (Color pixel : pixels) mean = mean.Mixed(pixel, 1 / ++count);
    return mean;
}

// Between the four nearest pixels. They are premultiplied, so clear ones don't darken their neighbours.
Texture::Pixel Blended(const Texture& from, float x, float y)
{
    // Pixel centres lie at halves, so x = 1.5 is exactly pixel 1. The clamp lets the border pixels
    // continue outwards and keeps both indices inside the picture.
    x = std::clamp(x - 0.5f, 0.f, float(from.Width() - 1));
    y = std::clamp(y - 0.5f, 0.f, float(from.Height() - 1));
    int left = int(x), right = std::min(left + 1, from.Width() - 1);
    int bottom = int(y), top = std::min(bottom + 1, from.Height() - 1);
    auto alongRow = [&](int row, int channel) {
        auto pixels = from.Pixels().subspan(row * from.Width());
        return std::lerp(float(pixels[left][channel]), float(pixels[right][channel]), x - float(left));
    };
    Texture::Pixel blend;
    // The conversion to an integer cuts off, so the added 0.5 makes it round to the nearest value.
    for (int channel = 0; channel < 4; ++channel)
        blend[channel] = std::uint8_t(
            std::lerp(alongRow(bottom, channel), alongRow(top, channel), y - float(bottom)) + 0.5f);
    return blend;
}

Texture Scaled(const Texture& from, int width, int height, CameraDrawTexture::FilterMode filter)
{
    Texture scaled(width, height);
    auto pixels = scaled.ChangePixels();
    for (int row = 0; row < height; ++row) {
        // Maps the centre of the row, not its edge. From 4 rows to 2, row 0 falls on 1.0: bilinear
        // blends rows 0 and 1 equally, while point takes row 1.
        float y = (float(row) + 0.5f) * float(from.Height()) / float(height);
        for (int column = 0; column < width; ++column) {
            float x = (float(column) + 0.5f) * float(from.Width()) / float(width);
            pixels[row * width + column] = filter == CameraDrawTexture::FilterMode::Bilinear
                                               ? Blended(from, x, y)
                                               : from.Pixels()[int(y) * from.Width() + int(x)];
        }
    }
    return scaled;
}

}  // namespace

void CameraDrawTexture::OnStart()
{
    if (onStart) Inizializza();
}

void CameraDrawTexture::Inizializza(int newWidth, int newHeight)
{
    width = newWidth;
    height = newHeight;
    Inizializza();
}

void CameraDrawTexture::Inizializza()
{
    telecameraCheDisegna->SetEnabled(false);
    ChooseSize();
    if (creaAtRuntime || !renderTextureCamera) renderTextureCamera = std::make_shared<Texture>(width, height);
    renderTextureOutput = std::make_shared<Texture>(width, height);
    eventoInizializzato(renderTextureOutput);
    // The picture is cleared only after the listeners have had it, so whatever is painted into it
    // before then is lost.
    VespinFramework::InvokeNextFrame(*this, [this] { Resetta(); });
}

// Keeps the ratio and limits the longer side. For 1024 x 512 on a screen 800 wide, with a camera
// wider than high, the longer side becomes 800 and the other 800 / 2 = 400. Neither side falls
// below 1, however extreme the ratio.
void CameraDrawTexture::ChooseSize()
{
    float aspect = telecameraCheDisegna->Aspect();
    float ratio = autoResize ? aspect : float(width) / float(height);
    int longer = autoResize ? dimensioneMassima : std::max(width, height);
    if (autoResize) ResizeQuadTexture();
    if (limitaDimensioneMassimaPerDevice)
        longer = std::min(longer, int(aspect > 1 ? Screen::Size().x : Screen::Size().y));
    else if (!autoResize)
        return;
    width = std::max(1, ratio > 1 ? longer : int(float(longer) * ratio));
    height = std::max(1, ratio > 1 ? int(float(longer) / ratio) : longer);
}

void CameraDrawTexture::ResizeQuadTexture()
{
    if (!quadTela) return;
    float tall = quadTela->Scale().y;
    quadTela->SetScale({tall * telecameraCheDisegna->Aspect(), tall, 1});
}

void CameraDrawTexture::Resetta()
{
    if (renderTextureOutput) renderTextureOutput->Fill({0, 0, 0, 0});
}

void CameraDrawTexture::OnLateFrame()
{
    if (!renderTextureOutput || !telecameraCheDisegna) return;
    auto& seen = *renderTextureCamera;
    App::Current().Drawing().Capture(*telecameraCheDisegna, seen);
    if (seen.Width() == renderTextureOutput->Width() && seen.Height() == renderTextureOutput->Height())
        Combine(seen);
    else
        Combine(Scaled(seen, renderTextureOutput->Width(), renderTextureOutput->Height(), modalitaFiltro));
}

void CameraDrawTexture::Combine(const Texture& seen)
{
    Texture& output = *renderTextureOutput;
    if (!materialeSuCuiDisegnare) return PaintOver(output, seen);
    // The copy is taken before the first pixel is written. Without it, a function that looks at
    // neighbouring pixels would find some of them already changed in this frame.
    if (doubleBufferedOutput) previous_ = output;
    const Texture& painted = doubleBufferedOutput ? previous_ : output;
    for (int y = 0; y < seen.Height(); ++y)
        for (int x = 0; x < seen.Width(); ++x) output.Set(x, y, materialeSuCuiDisegnare(painted, seen, x, y));
}

Texture CameraDrawTexture::CopiaRenderTextureInTextureControllo() const
{
    auto [columns, rows] = risoluzioneControlliPercentuale;
    return renderTextureOutput ? Scaled(*renderTextureOutput, columns, rows, modalitaFiltroOutput)
                               : Texture(columns, rows);
}

float CameraDrawTexture::PercentualeColore(Color color, float tolerance, bool alsoAlpha) const
{
    // With the default 32 x 32 copy one pixel counts 1/1024, and details smaller than a pixel of
    // the copy can be missed.
    auto pixels = CopiaRenderTextureInTextureControllo().Colors();
    auto matches = [&](Color pixel) { return VespinFramework::IsUguale(pixel, color, tolerance, alsoAlpha); };
    return float(std::ranges::count_if(pixels, matches)) / float(pixels.size());
}

Color CameraDrawTexture::PercentualeCanaleRGBA() const
{
    return MeanOf(CopiaRenderTextureInTextureControllo().Colors());
}

float CameraDrawTexture::PercentualeNero() const
{
    // Brings the range of 0 to 255 back to 0 to 1: a white picture gives 1, a black one 0, and so
    // does a cleared one.
    return AverageColor(CopiaRenderTextureInTextureControllo().Colors()) / 255;
}

float CameraDrawTexture::AverageColor(std::span<const Color> pixels)
{
    Color mean = MeanOf(pixels);
    return (mean.r + mean.g + mean.b) / 3 * 255;
}

}  // namespace lumidor
