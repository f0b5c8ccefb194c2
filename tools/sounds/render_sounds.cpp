// Renders sound recipes into one file that the app reads:
//
//     render_sounds RESULT RECIPE.sound...        done by the build, one result for each bank
//     render_sounds --wav FOLDER RECIPE.sound...  files to listen to, and a table of lengths and levels
//
// A recipe is a few lines, each a voice that plays something:
//
//     # Two glasses in a small room.
//     glass C6 E6 step 0.08 gain -6        notes one after another, 0.08 s apart
//     noise band 3000>800 decay 0.02       `>` glides from one value to the other
//     room 0.3 -18                         dies away in 0.3 s, 18 dB below the sound
//
// Voices: sine marimba kalimba glass bell wood harp piano pad noise. Notes: C4 F#5 Bb3 or a number of Hz;
// C4+E4 is a chord.
// Behind the notes, all in seconds, Hz and dB:
//     at S  step S     when the first note comes, and how long until the next
//     attack S  hold S  decay S   rise, stay, and fall by 60 dB; each voice has its own unless told
//     gain DB   bright X          brightness from -1 (dull) to 1; 0 is the voice's own
//     low HZ  high HZ  band HZ    keeps what lies below, above or around
//     pan X                       from -1 (left) to 1 (right), in music
// Lines for the whole sound:
//     level DB         louder or softer than others; without it all sound equally loud
//     room S DB        echo S DB       name NAME, where the file's own name doesn't serve
//
// Music begins with `tempo BEATS_A_MINUTE` and `beats A_BAR` (4), and has lines of bars below its voices. The
// notes of a bar share its time; `.` is silence, `-` holds the last note, a bar `%` repeats the one before:
//
//     piano gain -6
//     | C4 G4 E4 G4 | % | A3 E4 C4+E4 - |
//
// Music loops: what still sounds at its end is heard again at the beginning.
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>

#include "effects.h"
#include "recipe.h"
#include "voices.h"

namespace lumidor::sounds {
namespace {

namespace fs = std::filesystem;

constexpr double usualLoudness = -18, highestPeak = -4;

Channels Mix(const Recipe& recipe)
{
    Channels sound(recipe.IsMusic() ? 2 : 1);
    unsigned seed = 0;
    for (auto& layer : recipe.layers) {
        Track track = Play(layer, ++seed);
        for (std::size_t side = 0; side < sound.size(); ++side) {
            double angle = M_PI / 4 * (1 + (side == 0 ? -layer.pan : layer.pan));
            float share = sound.size() == 1 ? 1 : float(std::sin(angle));
            auto& sum = sound[side];
            sum.resize(std::max(sum.size(), track.size()));
            for (std::size_t i = 0; i < track.size(); ++i) sum[i] += share * track[i];
        }
    }
    for (auto& track : sound) track.resize(std::max(sound.front().size(), sound.back().size()));
    return sound;
}

void AddEffects(Channels& sound, const Recipe& recipe)
{
    if (recipe.echoSeconds > 0) AddEcho(sound, recipe.echoSeconds, recipe.echoGain);
    if (recipe.roomSeconds > 0) AddRoom(sound, recipe.roomSeconds, recipe.roomGain);
    CutRumble(sound);
}

// Lays the end over the beginning, and plays it twice so that the second time comes out of the first.
void MakeLoop(Channels& sound, const Recipe& recipe)
{
    auto length = std::size_t(recipe.loopSeconds * rate);
    for (auto& track : sound) {
        track.resize(std::max(track.size(), length));
        for (std::size_t i = length; i < track.size(); ++i) track[i % length] += track[i];
        track.resize(length);
        track.insert(track.end(), track.begin(), track.end());
    }
    AddEffects(sound, recipe);
    for (auto& track : sound) track.erase(track.begin(), track.begin() + std::ptrdiff_t(length));
}

// Ends where nothing is heard any more, and softly.
void MakeEffect(Channels& sound, const Recipe& recipe)
{
    auto& track = sound.front();
    double tail = recipe.roomSeconds + recipe.echoSeconds * (1 - 60 / std::min(recipe.echoGain, -6.0));
    track.resize(track.size() + std::size_t(tail * rate));
    AddEffects(sound, recipe);
    auto audible = float(FromDecibels(Peak(sound) - 62));
    while (!track.empty() && std::abs(track.back()) < audible) track.pop_back();
    auto fade = std::min<std::size_t>(track.size(), rate / 100);
    for (std::size_t i = 0; i < fade; ++i) track[track.size() - 1 - i] *= float(i) / float(fade);
}

Channels Render(const Recipe& recipe)
{
    Channels sound = Mix(recipe);
    recipe.IsMusic() ? MakeLoop(sound, recipe) : MakeEffect(sound, recipe);
    double gain = std::min(usualLoudness + recipe.level - Loudness(sound), highestPeak - Peak(sound));
    for (auto& track : sound)
        for (float& sample : track) sample *= float(FromDecibels(gain));
    return sound;
}

std::vector<std::int16_t> Samples(const Channels& sound)
{
    std::vector<std::int16_t> samples;
    for (std::size_t i = 0; i < sound[0].size(); ++i)
        for (auto& track : sound) samples.push_back(std::int16_t(std::lround(track[i] * 32767)));
    return samples;
}

void Write(std::ofstream& file, const std::vector<std::int16_t>& samples)
{
    file.write(reinterpret_cast<const char*>(samples.data()), std::streamsize(samples.size() * 2));
}

void WriteWav(const fs::path& path, const Channels& sound)
{
    auto samples = Samples(sound);
    auto size = std::uint32_t(samples.size() * 2), channels = std::uint32_t(sound.size());
    std::uint32_t head[] = {0x46464952,
                            36 + size,
                            0x45564157,
                            0x20746d66,
                            16,
                            1 | channels << 16,
                            rate,
                            rate * 2 * channels,
                            2 * channels | 16 << 16,
                            0x61746164,
                            size};
    fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(head), sizeof head);
    Write(file, samples);
}

// sounds/music/main_menu.sound is "music/main_menu", unless it says otherwise.
std::string NameOf(const fs::path& file)
{
    std::string path = fs::path(file).replace_extension().generic_string();
    auto folder = path.rfind("sounds/");
    return folder == path.npos ? file.stem().string() : path.substr(folder + 7);
}

void Run(const std::vector<std::string>& words)
{
    bool listen = words.size() > 1 && words[0] == "--wav";
    if (words.size() < (listen ? 2u : 1u))
        throw std::runtime_error("use: render_sounds [--wav] RESULT RECIPE...");
    const fs::path result = words[listen ? 1 : 0];

    std::string list;
    std::vector<std::int16_t> all;
    std::set<std::string> names;
    for (std::size_t i = listen ? 2 : 1; i < words.size(); ++i) {
        Recipe recipe = ReadRecipe(words[i], NameOf(words[i]));
        if (!names.insert(recipe.name).second)
            throw std::runtime_error(words[i] + ": there is another " + recipe.name);
        Channels sound = Render(recipe);
        std::size_t frames = sound[0].size();
        if (listen) {
            WriteWav(result / (recipe.name + ".wav"), sound);
            std::printf("%-20s %6.3f s  peak %5.1f  loudness %5.1f\n", recipe.name.c_str(),
                        double(frames) / rate, Peak(sound), Loudness(sound));
            continue;
        }
        list += recipe.name + " " + std::to_string(rate) + " " + std::to_string(sound.size()) + " " +
                std::to_string(frames) + "\n";
        auto samples = Samples(sound);
        all.insert(all.end(), samples.begin(), samples.end());
    }
    if (listen) return;
    if (list.empty()) list = "\n";  // a bank without sounds
    list += "\n";
    if (list.size() % 2) list += '\0';  // samples begin on an even byte
    fs::create_directories(result.parent_path());
    std::ofstream file(result, std::ios::binary);
    file << list;
    Write(file, all);
    file.close();
    if (!file) throw std::runtime_error(result.string() + ": can't be written");
}

}  // namespace
}  // namespace lumidor::sounds

int main(int argc, char** argv)
{
    try {
        lumidor::sounds::Run({argv + 1, argv + argc});
        return 0;
    } catch (const std::exception& e) {
        std::cerr << e.what() << "\n";
        return 1;
    }
}
