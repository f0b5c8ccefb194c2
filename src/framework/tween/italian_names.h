// The Italian names of the tween API: aliases without behaviour of their own. tween.h mixes them in.
#pragma once
#include <memory>

#include "framework/obj_with_scene_object.h"
#include "framework/tween/ease.h"
#include "framework/tween/tween_value.h"

namespace lumidor {

// Declarations are enough for these two, as they are only passed on by reference or in a
// shared_ptr.
class AudioSource;
class CurvaBezier;

// Constants instead of an enum of its own, so that they can be passed wherever a TweenKind is
// expected. The three Valore names are one and the same kind: cancelling by one of them also means
// the others, and a switch can't have a case for each.
struct TipoTween {
    static constexpr TweenKind Muovi = TweenKind::Move, Scala = TweenKind::Scale, Ruota = TweenKind::Rotate,
                               ValoreFloat = TweenKind::Value, ValoreVector2 = TweenKind::Value,
                               ValoreVector3 = TweenKind::Value, Alfa = TweenKind::Alpha,
                               DelayedCall = TweenKind::DelayedCall, Punch = TweenKind::Punch,
                               Colore = TweenKind::Color, Salto = TweenKind::Jump, Audio = TweenKind::Volume;
};

// The order is that of the array in TipoCurva, which is indexed by these values. A new curve must
// go to the same place in both.
enum class TipoCurvaAnimazione {
    Lineare,
    LineareInversa,
    Smooth,
    Esponenziale,
    Logaritmica,
    LogaritmicaInversa,
    BackOut,
    BackIn,
    Pulse
};

// clang-format off
struct CurvaAnimazione {
    static Ease Lineare()            { return Ease::Linear; }
    // Runs from 1 to 0, so a quarter of the time gives 0.75.
    static Ease LineareInversa()     { return Ease::FadingLinear; }
    static Ease Smooth()             { return Ease::Smooth; }
    // A square in spite of the name: half the time gives 0.25.
    static Ease Esponenziale()       { return Ease::InQuad; }
    // The square turned round, t * (2 - t): half the time gives 0.75.
    static Ease Logaritmica()        { return Ease::OutQuad; }
    // Falls as 1 - t * t, slowly at first: 0.75 at half the time, 0 at the end.
    static Ease LogaritmicaInversa() { return Ease::FadingQuad; }
    static Ease BackOut()            { return Ease::BackOut; }
    static Ease BackIn()             { return Ease::BackIn; }
    static Ease Pulse()              { return Ease::Pulse; }

    // Smooth for a number that names no curve.
    static Ease TipoCurva(TipoCurvaAnimazione tipo)
    {
        constexpr std::array curves{Lineare, LineareInversa, Smooth, Esponenziale, Logaritmica,
                                    LogaritmicaInversa, BackOut, BackIn, Pulse};
        // The cast turns a negative number into a huge one, so this single comparison catches both
        // sides: -1 and 9 give Smooth, 8 gives Pulse.
        return std::size_t(tipo) < curves.size() ? curves[int(tipo)]() : Smooth();
    }
};

// --- for games to come ---

// Of a running tween.
template<class T>
class ItalianTweenNames {
public:
    // The setters here return T, not this base, so that Italian and English calls can be mixed in
    // one chain.
    T SetCurvaAnimazione(Ease curva) const                { return Self().SetCurve(std::move(curva)); }
    T SetCurvaAnimazione(TipoCurvaAnimazione tipo) const  { return Self().SetCurve(CurvaAnimazione::TipoCurva(tipo)); }
    T SetAdditivo(bool on = true) const                   { return Self().SetAdditive(on); }
    T SetCancellaTweenSimili(bool on = true) const        { return Self().SetReplacesSimilar(on); }
    T SetIgnoraSeIsTweening(bool on = true) const         { return Self().SetSkipIfTweening(on); }
    T SetNonCancellabile(bool on = true) const            { return Self().SetNotCancellable(on); }
    T SetAgisceSuiChildren(bool on = true) const          { return Self().SetOnChildren(on); }
    T SetIniziaInPausa(bool on = true) const              { return Self().SetPaused(on); }
    // The argument has the opposite sense of SetKeptOnComplete: it tells whether to remove the
    // tween. The default of false therefore keeps it, and true lets it go.
    T SetNonEliminareOnComplete(bool elimina = false) const { return Self().SetKeptOnComplete(!elimina); }
    void Pausa() const                                    { Self().Pause(); }
    void Riprendi() const                                 { Self().Resume(); }
    // Forwards to Resume just as Riprendi does, not to Tween::Play. It lets a tween go on that
    // SetIniziaInPausa has held back.
    void PlayTween() const                                { Self().Resume(); }
    // Has no effect on a tween that was set as SetNonCancellabile; its cancel callback isn't
    // called either.
    void Cancella(bool chiamaEventoOnCancel = true) const { Self().Cancel(chiamaEventoOnCancel); }
    void RimuoviTweenUguali() const                       { Self().CancelSimilar(); }
    // A fraction from 0 to 1, not a number up to 100.
    float GetPercentualeProgresso() const                 { return Self().Progress(); }

private:
    // The cast is not checked: T must be the very class that derives from ItalianTweenNames<T>.
    const T& Self() const { return static_cast<const T&>(*this); }
};

// Of the family F, whose tweens are T.
template<class F, class T>
class ItalianTweenFactories {
    using Object = ObjWithSceneObject;

public:
    // As members of a template, these bodies are compiled only when used. F may thus derive from
    // this class while it is itself still incomplete, and a missing function in F shows up only at
    // the first call of its alias.
    static T Muovi(Object o, Vec3 to, float tempo)   { return F::Move(o, to, tempo); }
    static T Muovi(Object o, Vec2 to, float tempo)   { return F::Move(o, to, tempo); }
    // The path is shared, not copied, so the caller can keep it and change its points during the
    // flight.
    static T Muovi(Object o, std::shared_ptr<CurvaBezier> curva, float tempo) { return F::MoveAlong(o, curva, tempo); }
    static T MuoviX(Object o, float to, float tempo) { return F::MoveX(o, to, tempo); }
    static T MuoviY(Object o, float to, float tempo) { return F::MoveY(o, to, tempo); }
    static T MuoviZ(Object o, float to, float tempo) { return F::MoveZ(o, to, tempo); }
    static T Scala(Object o, float to, float tempo)  { return F::Scale(o, to, tempo); }
    static T Scala(Object o, Vec3 to, float tempo)   { return F::Scale(o, to, tempo); }
    static T ScalaX(Object o, float to, float tempo) { return F::ScaleX(o, to, tempo); }
    static T ScalaY(Object o, float to, float tempo) { return F::ScaleY(o, to, tempo); }
    static T ScalaZ(Object o, float to, float tempo) { return F::ScaleZ(o, to, tempo); }
    static T Ruota(Object o, Vec3 to, float tempo)   { return F::Rotate(o, to, tempo); }
    static T RuotaX(Object o, float to, float tempo) { return F::RotateX(o, to, tempo); }
    static T RuotaY(Object o, float to, float tempo) { return F::RotateY(o, to, tempo); }
    static T RuotaZ(Object o, float to, float tempo) { return F::RotateZ(o, to, tempo); }
    static T Colore(Object o, Tint to, float tempo)  { return F::Color(o, to, tempo); }
    static T Colore(Graphic& g, Tint to, float tempo) { return F::Color(g, to, tempo); }
    static T Colore(Object o, Tint from, Tint to, float tempo)             { return F::Color(o, from, to, tempo); }
    static T Valore(Object o, TweenValue from, TweenValue to, float tempo) { return F::Value(o, from, to, tempo); }
    static T Audio(AudioSource& source, float to, float tempo)             { return F::Volume(source, to, tempo); }
    // With the default Pulse the curve reaches 1 after 0.15 of the 0.3 seconds and is back at 0 at
    // the end. Another curve should also end at 0 if the object is to come down where it started.
    static T Salta(Object o, Vec3 by, float tempo = 0.3f, Ease curva = Ease::Pulse) { return F::Jump(o, by, tempo, curva); }

    static void Pausa(Object o)                    { F::Pause(o); }
    static void Pausa(T tween)                     { tween.Pause(); }
    static void Riprendi(Object o)                 { F::Resume(o); }
    static void Riprendi(T tween)                  { tween.Resume(); }
    static void Cancella(Object o)                 { F::Cancel(o); }
    static void Cancella(Object o, TweenKind tipo) { F::Cancel(o, tipo); }
    static void Cancella(T tween)                  { tween.Cancel(); }
    // The tween to keep comes before the kind here, in the order that F::CancelExcept takes them.
    static void CancellaTranne(Object o, T keep, TweenKind tipo) { F::CancelExcept(o, keep, tipo); }
    static void CancellaTutti() { F::CancelAll(); }
    static void CancellaTutti(TweenKind tipo) { F::CancelAll(tipo); }
    static void CancellaTweenCompletati()          { F::CancelCompleted(); }
    // The return type is deduced from F, and plain auto hands the result out by value even if F
    // returns a reference.
    static auto TweenSuSceneObject(Object o)       { return F::TweensOn(o); }
};
// clang-format on

}  // namespace lumidor
