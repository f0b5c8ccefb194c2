/*
 * Changes finished sounds in place and measures them. Echo and room add delayed copies to the
 * samples that are there, and neither makes a track longer, so the silence for them to die away in
 * has to exist already. The filters remember earlier samples, so each track gets its own. Loudness
 * and Peak change nothing and answer in decibels.
 */
#include "effects.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace lumidor::sounds {
namespace {

// A filter with two poles and two zeros.
struct Biquad {
    // The a values weigh earlier outputs and are subtracted; the factor of y itself is taken as 1.
    double b0, b1, b2, a1, a2;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double operator()(double x)
    {
        double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        // The older value must be saved before the newer one replaces it.
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};

double ToDecibels(double size)
{
    // The lower limit makes silence -180 dB instead of minus infinity.
    return 20 * std::log10(std::max(size, 1e-9));
}

// Delay lines of different lengths that feed each other; walls swallow the high tones first.
class Room {
public:
    explicit Room(double seconds)
    {
        // 0.3 seconds give 1, 1.2 give 2, and from 1.875 on it stays at 2.5.
        double size = std::clamp(std::sqrt(seconds / 0.3), 1.0, 2.5);  // what rings long is large
        double length = 0.0071 * size;
        for (auto& line : lines_) {
            line.memory.resize(std::size_t(length * rate) | 1);
            // A sound goes round seconds / length times, which multiplies to 10^-3, or -60 dB. For
            // 0.0071 in 0.3 seconds a round keeps 0.849.
            line.keeps = std::pow(10, -3 * length / seconds);
            length *= 1.104;
        }
    }
    // Even lines hear and answer on the left, odd ones on the right.
    std::array<double, 2> operator()(double left, double right)
    {
        std::array<double, 2> heard{};
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            auto& line = lines_[i];
            line.dull += 0.55 * (line.memory[line.at] - line.dull);
            heard[i % 2] += line.dull;
        }
        // Subtracting twice the average from every line mixes them all without changing their
        // total energy, so only keeps and dull make the room fade. It needs all lines read before
        // one is written, hence two loops.
        double mixed = (heard[0] + heard[1]) * 2 / double(lines_.size());
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            auto& line = lines_[i];
            line.memory[line.at] = (i % 2 ? right : left) + line.keeps * (line.dull - mixed);
            line.at = (line.at + 1) % line.memory.size();
        }
        return heard;
    }

private:
    struct Line {
        std::vector<double> memory;
        std::size_t at = 0;
        double keeps = 0, dull = 0;
    };
    std::array<Line, 16> lines_;
};

}  // namespace

void AddEcho(Channels& sound, double seconds, double gain)
{
    auto delay = std::size_t(seconds * rate);
    auto share = float(FromDecibels(gain));
    // Counting upwards, the earlier sample already contains its own echo, so a share of 0.5
    // repeats at 0.5, 0.25, 0.125.
    for (auto& track : sound)
        for (std::size_t i = delay; i < track.size(); ++i) track[i] += share * track[i - delay];
}

void AddRoom(Channels& sound, double seconds, double gain)
{
    Room room(seconds);
    double share = FromDecibels(gain) / std::sqrt(8);
    // Both are the same track when there is only one.
    Track &left = sound.front(), &right = sound.back();
    for (std::size_t i = 0; i < left.size(); ++i) {
        auto [a, b] = room(double(left[i]), double(right[i]));
        if (sound.size() == 1) {
            left[i] += float(share * (a + b) / 1.414);
        } else {
            left[i] += float(share * a);
            right[i] += float(share * b);
        }
    }
}

void CutRumble(Channels& sound)
{
    for (auto& track : sound) {
        Biquad filter{0.9976, -1.9952, 0.9976, -1.99519, 0.99521};  // below 25 Hz
        for (auto& sample : track) sample = float(filter(double(sample)));
    }
}

double Loudness(const Channels& sound)
{
    // The ear hears the middle best: the weighting that broadcasters use.
    constexpr int window = rate / 10;
    // A sound shorter than the window is still divided by the whole window: 50 ms of steady tone
    // measure 3 dB less than 100 ms.
    std::vector<double> power(sound[0].size() + window);
    for (auto& track : sound) {
        Biquad shelf{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241,
                     0.73248077421585};
        Biquad high{1, -2, 1, -1.99004745483398, 0.99007225036621};
        for (std::size_t i = 0; i < track.size(); ++i) {
            double weighted = high(shelf(double(track[i])));
            power[i] += weighted * weighted;
        }
    }
    double sum = 0, most = 0;
    for (std::size_t i = 0; i < power.size(); ++i) {
        // Adds the newest sample and drops the one that leaves the window, which spares summing
        // each window anew.
        sum += power[i] - (i < window ? 0 : power[i - window]);
        most = std::max(most, sum);
    }
    return ToDecibels(std::sqrt(most / window));
}

double Peak(const Channels& sound)
{
    float highest = 0;
    for (auto& track : sound)
        for (float sample : track) highest = std::max(highest, std::abs(sample));
    return ToDecibels(double(highest));
}

}  // namespace lumidor::sounds
