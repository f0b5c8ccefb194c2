// What a recipe says, once it is read. The language stands at the top of render_sounds.cpp.
#pragma once
#include <string>
#include <vector>

namespace lumidor::sounds {

// A frequency in Hz that stays, or moves from one value to another while a note sounds.
struct Glide {
    double from = 0, to = 0;
    bool Moves() const { return from != to; }
};

struct Note {
    double at = 0;      // seconds
    double length = 0;  // for how long it is held
    Glide pitch;
    double gain = 0;  // decibels
};

struct Filter {
    enum Kind { Low, High, Band } kind;
    Glide hertz;
};

// Times in seconds, gains in decibels. Negative times mean: as the voice has it.
struct Layer {
    std::string voice;
    std::vector<Note> notes;
    std::vector<Filter> filters;
    double gain = 0, pan = 0, bright = 0;
    double attack = -1, hold = -1, decay = -1;
};

struct Recipe {
    std::string name;
    std::vector<Layer> layers;
    double level = 0;
    double roomSeconds = 0, roomGain = 0;
    double echoSeconds = 0, echoGain = 0;
    double loopSeconds = 0;  // of music: what sounds on beyond it is heard again at the beginning
    bool IsMusic() const { return loopSeconds > 0; }
};

// Reads a .sound file. `name` is the clip's name unless the recipe gives another. Throws std::runtime_error
// that tells the line.
Recipe ReadRecipe(const std::string& file, const std::string& name);

}  // namespace lumidor::sounds
