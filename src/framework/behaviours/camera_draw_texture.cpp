/*
 * Builds up a drawing from what a camera sees: each late frame captures the view into one texture
 * and lays it over a second one, which keeps the earlier strokes. Inizializza has to run first, as
 * it settles the size and makes both textures; until then the late frame does nothing. The colour
 * measurements read a coarse grid of samples from the drawing instead of all its pixels.
 */
#include "framework/behaviours/camera_draw_texture.h"

#include "framework/toolbox/scene_tools.h"
#include "framework/vespin_framework.h"
#include "platform/draw/renderer.h"
#include "platform/input/screen.h"

namespace lumidor {
namespace {

// Lays the seen colour over the painted one. Two alphas of 0.5 give 0.75, of which the seen colour
// makes up two thirds. One alpha must be above 0, as the result divides.
Color PaintOver(Color painted, Color seen)
{
    float alpha = seen.a + painted.a * (1 - seen.a);
    return painted.Mixed(seen, seen.a / alpha).WithAlpha(alpha);
}

Color MeanOf(std::span<const Color> pixels)
{
    Color mean(0, 0, 0, 0);
    float count = 0;
    // A running mean: the weights 1, 1/2, 1/3 and so on let each pixel count equally, and the
    // first replaces the clear start. No pixels leave it clear.
    for (Color pixel : pixels) mean = mean.Mixed(pixel, 1 / ++count);
    return mean;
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
    seen_ = Texture(width, height);
    output_ = std::make_shared<Texture>(width, height);
    // Listeners get the texture before it is cleared, which waits for the next frame.
    eventoInizializzato(output_);
    VespinFramework::InvokeNextFrame(*this, [this] { Resetta(); });
}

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
    // The longer side is given and the other follows: 1024 at a ratio of 2 makes 1024 by 512. At
    // least 1 keeps an extreme ratio from rounding a side down to 0.
    width = std::max(1, ratio > 1 ? longer : int(float(longer) * ratio));
    height = std::max(1, ratio > 1 ? int(float(longer) / ratio) : longer);
}

void CameraDrawTexture::ResizeQuadTexture()
{
    if (!quadTela) return;
    // The height leads and the width follows the camera's aspect.
    float tall = quadTela->Scale().y;
    quadTela->SetScale({tall * telecameraCheDisegna->Aspect(), tall, 1});
}

void CameraDrawTexture::Resetta()
{
    if (output_) output_->Fill({0, 0, 0, 0});
}

void CameraDrawTexture::OnLateFrame()
{
    if (!output_ || !telecameraCheDisegna) return;
    App::Current().Drawing().Capture(*telecameraCheDisegna, seen_);
    for (int y = 0; y < seen_.Height(); ++y) {
        for (int x = 0; x < seen_.Width(); ++x) {
            // A custom blend also gets the clear pixels, so it can change the drawing where
            // nothing is seen.
            if (materialeSuCuiDisegnare)
                output_->Set(x, y, materialeSuCuiDisegnare(output_->At(x, y), seen_.At(x, y)));
            else if (!seen_.IsClear(x, y))
                output_->Set(x, y, PaintOver(output_->At(x, y), seen_.At(x, y)));
        }
    }
}

Texture CameraDrawTexture::CopiaRenderTextureInTextureControllo() const
{
    auto [columns, rows] = risoluzioneControlliPercentuale;
    Texture small(columns, rows);
    // Takes the middle of each cell: with 10 columns over a width of 100, the samples lie at 5, 15
    // and on to 95. Without a drawing nothing is copied.
    for (int y = 0; output_ && y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            small.Set(x, y,
                      output_->At((2 * x + 1) * output_->Width() / (2 * columns),
                                  (2 * y + 1) * output_->Height() / (2 * rows)));
    return small;
}

float CameraDrawTexture::PercentualeColore(Color color, float tolerance, bool alsoAlpha) const
{
    auto pixels = CopiaRenderTextureInTextureControllo().Colors();
    auto matches = [&](Color pixel) { return VespinFramework::IsUguale(pixel, color, tolerance, alsoAlpha); };
    // A share from 0 to 1: 25 matches in a grid of 10 by 10 give 0.25. The grid needs at least one
    // cell.
    return float(std::ranges::count_if(pixels, matches)) / float(pixels.size());
}

Color CameraDrawTexture::PercentualeCanaleRGBA() const
{
    return MeanOf(CopiaRenderTextureInTextureControllo().Colors());
}

float CameraDrawTexture::PercentualeNero() const
{
    // Brings the mean back from a scale of 255 to 0 to 1.
    return AverageColor(CopiaRenderTextureInTextureControllo().Colors()) / 255;
}

float CameraDrawTexture::AverageColor(std::span<const Color> pixels)
{
    Color mean = MeanOf(pixels);
    return (mean.r + mean.g + mean.b) / 3 * 255;
}

}  // namespace lumidor
