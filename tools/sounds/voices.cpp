/*
 * Turns a layer of a recipe into one channel of samples, by adding up decaying sine waves or, for
 * noise, pseudo-random numbers. Play looks after the order: notes are summed into one growing
 * track, then the filters run over the whole of it, then the layer's gain is applied. Each note
 * takes its partials from a table built on first use, and one shape formula gives its rise, stay
 * and fall. The noise generator and filter state live only as long as one layer, so equal layers
 * and seeds give equal tracks.
 */
#include "voices.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <map>

namespace lumidor::sounds {
namespace {

struct Partial {
    double ratio;  // to the note's pitch
    double level;
    double decay;  // in parts of the note's
};

struct Voice {
    double attack;       // seconds
    double decay;        // seconds until A4 has died away, by 60 dB
    double lowerLonger;  // how much longer an octave below sounds: 0 not, 1 twice as long
    std::vector<Partial> partials;
};

// Harmonics of a string that is plucked or struck at a part of its length. Stiff strings sound sharp above.
std::vector<Partial> String(int count, double place, double softness, double stiffness, double decayFall)
{
    // The sine silences harmonics with a node at the plucked place: 0.5 would remove the even
    // ones. Stiffness stretches the upper ones: at 0.0003 the 14th lies at 14.41 times the pitch,
    // and a decayFall of 0.35 leaves it 0.18 of the note's decay.
    std::vector<Partial> partials;
    for (int n = 1; n <= count; ++n)
        partials.push_back({n * std::sqrt(1 + stiffness * n * n),
                            std::abs(std::sin(n * M_PI * place)) / std::pow(n, softness),
                            1 / (1 + decayFall * (n - 1))});
    return partials;
}

// Two of everything, a little apart: a slow, warm beating.
std::vector<Partial> Doubled(const std::vector<Partial>& partials, double apart)
{
    // With 0.004 apart, 440 Hz becomes 439.12 and 440.88 Hz, which beat 1.76 times a second.
    // Halved levels add up to the old one when both are in phase.
    std::vector<Partial> both;
    for (auto& p : partials)
        for (double side : {-0.5, 0.5}) both.push_back({p.ratio * (1 + side * apart), p.level / 2, p.decay});
    return both;
}

// All voices are equally strong before their gain.
std::map<std::string, Voice> Even(std::map<std::string, Voice> voices)
{
    for (auto& [name, voice] : voices) {
        // Divides by the root of the summed squares: glass has 1.1517, so its first level falls
        // from 1 to 0.932. Noise has no partials, so the division by zero power is never reached.
        double power = 0;
        for (auto& partial : voice.partials) power += partial.level * partial.level;
        for (auto& partial : voice.partials) partial.level /= std::sqrt(power);
    }
    return voices;
}

const std::map<std::string, Voice>& Voices()
{
    // AddNote tells noise by its empty partials and pad by its name, and Play tells noise by its
    // name, so renaming an entry changes how it sounds.
    static const std::map<std::string, Voice> voices = Even({
        {"sine", {0.004, 0.3, 0, {{1, 1, 1}}}},
        {"marimba", {0.0015, 0.55, 0.7, {{1, 1, 1}, {3.92, 0.22, 0.25}, {9.6, 0.07, 0.08}}}},
        {"kalimba", {0.001, 0.9, 0.5, {{1, 1, 1}, {2.01, 0.1, 0.6}, {5.6, 0.1, 0.15}, {10.4, 0.04, 0.06}}}},
        {"glass", {0.0015, 1.0, 0.4, {{1, 1, 1}, {2.32, 0.35, 0.6}, {4.25, 0.16, 0.35}, {6.63, 0.06, 0.2}}}},
        {"bell",
         {0.002,
          1.8,
          0.5,
          {{0.5, 0.25, 1.2},
           {1, 1, 1},
           {1.2, 0.25, 0.7},
           {2, 0.45, 0.6},
           {2.99, 0.2, 0.4},
           {4.17, 0.1, 0.3}}}},
        {"wood",
         {0.0006,
          0.06,
          0.6,
          {{1, 1, 1}, {1.58, 0.5, 0.75}, {2.24, 0.4, 0.55}, {3.1, 0.22, 0.4}, {4.7, 0.1, 0.3}}}},
        {"harp", {0.001, 1.4, 0.6, String(20, 0.22, 1.5, 0.00002, 0.45)}},
        {"piano", {0.004, 2.6, 0.7, Doubled(String(14, 0.13, 1.9, 0.0003, 0.35), 0.0006)}},
        {"pad", {0.5, 1.2, 0, Doubled({{1, 1, 1}, {2, 0.22, 1}, {3, 0.1, 1}, {4, 0.03, 1}}, 0.004)}},
        {"noise", {0.001, 0.05, 0, {}}},
    });
    return voices;
}

// The same numbers on every machine.
class Noise {
public:
    explicit Noise(unsigned seed) : state_(seed * 2654435761u + 1) {}
    double Next()  // from -1 to 1
    {
        // Relies on unsigned wrap-around. The low eight bits, the least random of such a
        // generator, are dropped; the other 24 are scaled to run from -1 to just below 1.
        state_ = state_ * 1664525 + 1013904223;
        return double(state_ >> 8) / (1 << 23) - 1;
    }

private:
    unsigned state_;
};

// How a sound comes and goes: a soft rise, a stay, and a fall by 60 dB in the given time.
struct Shape {
    int rise, stay, fall;
    // The extra eighth lets the fall reach 67.5 dB down before it is cut off, so the end makes no
    // click.
    int Frames() const { return rise + stay + fall + fall / 8; }
    double At(int i) const
    {
        if (i < rise) return 0.5 - 0.5 * std::cos(M_PI * i / rise);
        i -= rise + stay;
        return i <= 0 ? 1 : std::exp(-6.9078 * i / fall);
    }
};

void AddPartial(Track& track, std::size_t start, const Shape& shape, Glide hertz, double level)
{
    const int frames = shape.Frames();
    if (track.size() < start + std::size_t(frames)) track.resize(start + std::size_t(frames));
    // Taken only after the resize, which may move the samples.
    float* out = track.data() + start;
    if (hertz.Moves()) {
        double phase = 0;
        for (int i = 0; i < frames; ++i) {
            // The pitch arrives after 40% of the fall, while the note can still be heard. It moves
            // by equal ratios in equal times, so 400 to 800 Hz passes 566 halfway; both ends must
            // be above zero. Summing the phase keeps the wave unbroken.
            double way = std::min(1.0, double(i) / (shape.rise + shape.stay + shape.fall * 0.4));
            phase += 2 * M_PI * hertz.from * std::pow(hertz.to / hertz.from, way) / rate;
            out[i] += float(level * shape.At(i) * std::sin(phase));
        }
        return;
    }
    // A number that turns and shrinks costs far less than a sine for every frame.
    const auto turn = std::polar(1.0, 2 * M_PI * hertz.from / rate);
    std::complex<double> hand = level;
    int i = 0;
    for (; i < shape.rise + shape.stay; ++i, hand *= turn) out[i] += float(hand.imag() * shape.At(i));
    // The fall is built into the turn: each frame shrinks by the same factor, reaching a
    // thousandth after `fall` frames. That is why the loop below doesn't ask the shape.
    const auto fallingTurn = turn * std::exp(-6.9078 / shape.fall);
    double real = hand.real(), imaginary = hand.imag();
    for (; i < frames; ++i) {
        out[i] += float(imaginary);
        double next = real * fallingTurn.real() - imaginary * fallingTurn.imag();
        imaginary = real * fallingTurn.imag() + imaginary * fallingTurn.real();
        real = next;
    }
}

void AddNote(Track& track, const Layer& layer, const Note& note, double level, Noise& noise)
{
    const Voice& voice = Voices().at(layer.voice);
    const double attack = layer.attack >= 0 ? layer.attack : voice.attack;
    const bool held = layer.voice == "pad" || layer.hold >= 0;
    auto start = std::size_t(note.at * rate);
    // The attack counts as part of the note's length: 2 s with an attack of 0.5 stay for 1.5 s. A
    // layer's hold only switches the stay on here. Rise and fall are at least one frame because
    // the shape divides by them; the fall is set before each use.
    Shape shape{std::max(1, int(attack * rate)), held ? int(std::max(0.0, note.length - attack) * rate) : 0,
                1};

    if (voice.partials.empty()) {
        shape.fall = std::max(1, int((layer.decay >= 0 ? layer.decay : voice.decay) * rate));
        track.resize(std::max(track.size(), start + std::size_t(shape.Frames())));
        for (int i = 0; i < shape.Frames(); ++i)
            track[start + std::size_t(i)] += float(level * shape.At(i) * noise.Next());
        return;
    }
    // For marimba, A3 is one octave below, so 0.55 s becomes 0.55 * 1.7 = 0.935 s; above A4 the
    // power is negative and shortens it. A glide goes by its first pitch.
    double octavesBelow = std::log2(440 / note.pitch.from);
    double decay =
        layer.decay >= 0 ? layer.decay : voice.decay * std::pow(1 + voice.lowerLonger, octavesBelow);
    for (auto& partial : voice.partials) {
        double highest = std::max(note.pitch.from, note.pitch.to) * partial.ratio;
        // Above half the rate a partial would fold back as a wrong, lower tone; the limit of 20160
        // Hz stays clear of that.
        if (highest > 0.42 * rate) continue;
        shape.fall = std::max(1, int(decay * partial.decay * rate));
        // Brightness 1 doubles a partial at twice the pitch, -1 halves it, and ratio 1 is left
        // alone.
        AddPartial(track, start, shape, {note.pitch.from * partial.ratio, note.pitch.to * partial.ratio},
                   level * partial.level * std::pow(partial.ratio, layer.bright));
    }
}

// A state-variable filter, which stays calm while its frequency moves.
void Apply(const Filter& filter, Track& track)
{
    const double damping = filter.kind == Filter::Band ? 0.4 : 1.414;
    double low = 0, band = 0;
    for (std::size_t i = 0; i < track.size(); ++i) {
        // A filter's glide spans the whole track, tails included, not each note.
        double way = double(i) / double(track.size());
        double hertz = filter.hertz.Moves()
                           ? filter.hertz.from * std::pow(filter.hertz.to / filter.hertz.from, way)
                           : filter.hertz.from;
        // The tangent grows without bound towards half the rate, hence the cap.
        double g = std::tan(M_PI * std::min(hertz, 0.45 * rate) / rate);
        double in = double(track[i]), high = (in - (damping + g) * band - low) / (1 + g * (g + damping));
        double nowBand = g * high + band, nowLow = g * nowBand + low;
        band = g * high + nowBand;
        low = g * nowBand + nowLow;
        // Must stand in the order of Filter::Kind, which is the index. The factor on the band
        // keeps its centre at the level it came in with.
        double heard[] = {nowLow, high, nowBand * damping};
        track[i] = float(heard[filter.kind]);
    }
}

double Highest(const Track& track)
{
    // Not zero, so that a silent track can be divided by it.
    float highest = 1e-9f;
    for (float sample : track) highest = std::max(highest, std::abs(sample));
    return double(highest);
}

}  // namespace

double FromDecibels(double gain)
{
    return std::pow(10, gain / 20);
}

bool IsVoice(const std::string& name)
{
    return Voices().contains(name);
}

std::string VoiceNames()
{
    std::string names;
    for (auto& [name, voice] : Voices()) names += (names.empty() ? "" : " ") + name;
    return names;
}

Track Play(const Layer& layer, unsigned seed)
{
    Track track;
    // Shared by all notes of the layer, so repeated noise notes differ from each other.
    Noise noise(seed);
    for (auto& note : layer.notes) AddNote(track, layer, note, FromDecibels(note.gain), noise);
    for (auto& filter : layer.filters) {
        Apply(filter, track);
        if (filter.kind == Filter::Band) Apply(filter, track);  // once leaves a hiss
    }
    double gain = FromDecibels(layer.gain);
    // Must follow the filters. The loudest sample becomes 1, so note gains of noise only count
    // against each other.
    if (layer.voice == "noise") gain /= Highest(track);  // a filter takes most of it away
    for (float& sample : track) sample *= float(gain);
    return track;
}

}  // namespace lumidor::sounds
