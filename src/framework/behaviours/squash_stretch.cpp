/*
 * Reshapes the object by a stretch value that comes from the looping curve, from the object's
 * smoothed motion or from other code, working from the scale and place stored in OnStart().
 */
#include "framework/behaviours/squash_stretch.h"

#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {

void SquashStretch::OnStart()
{
    scalaIniziale_ = object.Scale();
    posizioneIniziale_ = object.At();
    posizioneOldFrame_ = object.Position();
}

void SquashStretch::OnFrame()
{
    if (isVelocityBased) {
        Vec3 moved = object.Position() - posizioneOldFrame_;
        float share = std::clamp(Time::Delta() * velocitaLerpVelocityBased, 0.f, 1.f);
        stretch = Lerp(stretch, Along(moved, asse) * direzioneAsse, share);
    }
    if (isVelocityBased || !isPlaying)
        Aggiorna();
    else
        LoopingAnimation::OnFrame();  // during a pause it leaves the object alone
    posizioneOldFrame_ = object.Position();
}

void SquashStretch::Show(float value)
{
    stretch = value;
    Aggiorna();
}

void SquashStretch::Aggiorna()
{
    modificatore = std::max(modificatore, 1.f);
    // With a modificatore of 3, a stretch of 1 gives length 3 and -1 gives 1/3.
    float most = stretch > 0 ? modificatore : 1 / modificatore;
    float length = Lerp(1, most, std::min(std::abs(stretch), 1.f));
    // Keeps the volume: length 4 gives width 0.5, and 4 * 0.5 * 0.5 = 1.
    float width = 1 / std::sqrt(length);
    Vec3 scale{width, width, width};
    Along(scale, asse) = length;
    object.SetScale(scalaIniziale_ * scale);
    if (!mantieniPivotAllaBase) return;
    Vec3 size(object.Size(), 1), at = posizioneIniziale_;
    // Moves the centre by half the growth: size 100 at length 1.5 and rest scale 1 shifts by 25.
    Along(at, asse) += (length - 1) / 2 * Along(size, asse) * Along(scalaIniziale_, asse);
    object.SetAt(at);
}

}  // namespace lumidor
