/*
 * Reads a text file that describes a sound and builds the Recipe from it. ReadRecipe hands the
 * lines to a Reader one at a time; the first word tells whether a line is a setting, a voice with
 * its notes and keys, or bars for the voice above. Words become pitches through ToChord, ToGlide
 * and ToHertz, which return nothing when a word is no pitch, so that the caller can try another
 * meaning or fail. Order matters, because tempo, beats and the last voice and bar carry over to
 * later lines. Finish checks the whole and gives the recipe away.
 */
#include "recipe.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "voices.h"

namespace lumidor::sounds {
namespace {

using Words = std::vector<std::string>;

// The whole word has to be a number: "4x" stops after one character and is none, and neither are
// "inf" and "nan".
std::optional<double> ToNumber(const std::string& word)
{
    std::size_t end = 0;
    try {
        double value = std::stod(word, &end);
        if (end == word.size() && std::isfinite(value)) return value;
    } catch (const std::exception&) {
        // then it is none
    }
    return {};
}

// "A4", "C#5", "Bb3", or a number of Hz.
std::optional<double> ToHertz(const std::string& word)
{
    if (auto hertz = ToNumber(word)) return *hertz > 0 ? hertz : std::nullopt;
    // The place of a letter is its distance from C in semitones: D is 2, F is 5, B is 11. The
    // spaces are the black keys.
    static const std::string letters = "C D EF G A B";
    auto semitone = word.empty() ? std::string::npos : letters.find(word[0]);
    if (semitone == std::string::npos || word[0] == ' ') return {};
    std::size_t at = 1;
    int shift = 0;
    if (at < word.size() && (word[at] == '#' || word[at] == 'b')) shift = word[at++] == '#' ? 1 : -1;
    auto octave = ToNumber(word.substr(at));
    if (!octave) return {};
    // A4 is the reference, 9 semitones above C4. "C4" gives 440 * 2^(-9/12) = 261.6 Hz, and "Bb3"
    // 440 * 2^(-1 + 1/12) = 233.1 Hz.
    return 440 * std::exp2(*octave - 4 + (double(semitone) + shift - 9) / 12);
}

// "A4>A5" slides from one pitch to the other; without an arrow both ends are the same.
std::optional<Glide> ToGlide(const std::string& word)
{
    auto arrow = word.find('>');
    auto from = ToHertz(word.substr(0, arrow));
    auto to = arrow == word.npos ? from : ToHertz(word.substr(arrow + 1));
    if (!from || !to) return {};
    return Glide{*from, *to};
}

// Notes that begin together: "C4+E4+G4", or a single one. Empty when it is none.
std::vector<Glide> ToChord(const std::string& word)
{
    std::vector<Glide> chord;
    std::istringstream names(word);
    for (std::string name; std::getline(names, name, '+');) {
        auto pitch = ToGlide(name);
        // One bad name spoils the whole chord.
        if (!pitch) return {};
        chord.push_back(*pitch);
    }
    return chord;
}

// Takes ReadLine for each line in order, then Finish once. The words of the current line are in
// words_, and next_ is the first that hasn't been used.
class Reader {
public:
    explicit Reader(const std::string& name) { recipe_.name = name; }

    void ReadLine(const std::string& line)
    {
        words_.clear();
        next_ = 0;
        std::istringstream stream(line);
        // A word that starts with # makes the rest a remark; the sharp in "C#5" is not at the
        // start and stays.
        for (std::string word; stream >> word && word[0] != '#';) words_.push_back(word);
        if (words_.empty()) return;
        if (words_[0] == "|") return ReadBars();
        std::string first = Take("");
        if (IsVoice(first))
            ReadLayer(first);
        else
            ReadSetting(first);
        // Words left over behind a setting are an error, so that a typing mistake doesn't go
        // unnoticed.
        if (next_ < words_.size()) Fail("what is \"" + words_[next_] + "\"?");
    }

    Recipe Finish()
    {
        if (recipe_.layers.empty()) Fail("there is no voice in it");
        for (auto& layer : recipe_.layers) {
            // Only checked here because a voice may stand without notes until the bars below it
            // are read.
            if (layer.notes.empty()) Fail(layer.voice + " has nothing to play");
            for (auto& note : layer.notes)
                if (note.at < 0) Fail(layer.voice + " begins before the sound does");
        }
        // Runs only if there were bars; otherwise loopSeconds is left alone. Eight bars of 4 beats
        // at tempo 90 last 8 * 2.667 = 21.3 seconds. Notes are placed with the tempo and beats of
        // the moment, this with the last ones, so both belong above the first bar.
        for (auto& [layer, bar] : bars_) {
            if (bar != bars_[0].second) Fail("all parts must have the same number of bars");
            recipe_.loopSeconds = bar * BarSeconds();
        }
        return std::move(recipe_);
    }

private:
    [[noreturn]] static void Fail(const std::string& text) { throw std::runtime_error(text); }

    std::string Take(const std::string& what)
    {
        if (next_ == words_.size()) Fail("expected " + what + " at the end of the line");
        return words_[next_++];
    }
    double TakeNumber(const std::string& key)
    {
        auto word = Take("a number behind " + key);
        auto number = ToNumber(word);
        if (!number) Fail(key + " takes a number, not \"" + word + "\"");
        return *number;
    }
    // Tempo is a divisor in BarSeconds, so 0 must not get through.
    double TakePositive(const std::string& key)
    {
        double number = TakeNumber(key);
        if (number <= 0) Fail(key + " must be above 0");
        return number;
    }
    Glide TakeGlide(const std::string& key)
    {
        auto word = Take("a pitch behind " + key);
        auto glide = ToGlide(word);
        if (!glide) Fail(key + " takes a note or Hz, not \"" + word + "\"");
        return *glide;
    }

    void ReadSetting(const std::string& key)
    {
        if (key == "name") {
            recipe_.name = Take("a name");
        } else if (key == "level") {
            recipe_.level = TakeNumber(key);
        } else if (key == "room") {
            recipe_.roomSeconds = TakeNumber(key);
            recipe_.roomGain = TakeNumber(key);
        } else if (key == "echo") {
            recipe_.echoSeconds = TakeNumber(key);
            recipe_.echoGain = TakeNumber(key);
        } else if (key == "tempo") {
            tempo_ = TakePositive(key);
        } else if (key == "beats") {
            beats_ = TakePositive(key);
        } else {
            Fail("\"" + key + "\" is no setting and no voice; there are: name level room echo tempo beats, " +
                 VoiceNames());
        }
    }

    // Pitches come first, then pairs of a key and its value in any order. The notes are made last,
    // since at, step and hold may stand anywhere among the keys.
    void ReadLayer(const std::string& voice)
    {
        Layer layer;
        layer.voice = voice;
        std::vector<std::vector<Glide>> chords;
        // Ends at the first word that is no chord. No key can be mistaken for one, because note
        // names are capital letters.
        for (; next_ < words_.size(); ++next_) {
            auto chord = ToChord(words_[next_]);
            if (chord.empty()) break;
            chords.push_back(chord);
        }
        double at = 0, step = 0;
        std::map<std::string, double*> numbers = {{"at", &at},
                                                  {"step", &step},
                                                  {"gain", &layer.gain},
                                                  {"pan", &layer.pan},
                                                  {"hold", &layer.hold},
                                                  {"attack", &layer.attack},
                                                  {"decay", &layer.decay},
                                                  {"bright", &layer.bright}};
        static const std::map<std::string, Filter::Kind> filters = {
            {"low", Filter::Low}, {"high", Filter::High}, {"band", Filter::Band}};
        while (next_ < words_.size()) {
            auto key = words_[next_++];
            if (auto number = numbers.find(key); number != numbers.end())
                *number->second = TakeNumber(key);
            else if (auto filter = filters.find(key); filter != filters.end())
                layer.filters.push_back({filter->second, TakeGlide(key)});
            else
                Fail("\"" + key +
                     "\" is no note; keys are: at step gain pan hold attack decay bright low high band");
        }
        // Noise needs no pitch, so it gets one note with a default one.
        if (chords.empty() && voice == "noise") chords.push_back({Glide{}});
        for (auto& chord : chords) {
            // "C4 E4 G4 at 0.5 step 0.1" begins at 0.5, 0.6 and 0.7 seconds; without a step they
            // all begin together.
            for (auto& pitch : chord) layer.notes.push_back({at, std::max(layer.hold, 0.0), pitch});
            at += step;
        }
        recipe_.layers.push_back(std::move(layer));
    }

    double BarSeconds() const { return beats_ * 60 / tempo_; }

    // Bars belong to the voice above them.
    void ReadBars()
    {
        if (recipe_.layers.empty()) Fail("bars stand below the voice that plays them");
        // The count of layers serves as the part's number. If it has changed, a new voice has
        // begun, and its bars count from 0 and replace the notes of its own line. Further lines of
        // bars under the same voice carry on.
        if (bars_.empty() || bars_.back().first != recipe_.layers.size()) {
            bars_.push_back({recipe_.layers.size(), 0});
            recipe_.layers.back().notes.clear();
        }
        // Without a last | the search below would reach the end, and stepping past it would be
        // invalid.
        if (words_.back() != "|") Fail("a line of bars ends with |");
        auto from = words_.begin() + 1;
        while (from != words_.end()) {
            auto to = std::find(from, words_.end(), "|");
            ReadBar(Words(from, to));
            from = to + 1;
        }
        next_ = words_.size();
    }

    void ReadBar(Words bar)
    {
        // Repeats the bar read last, even if that belonged to another voice. At the very start
        // there is none, and the next check fails.
        if (bar == Words{"%"}) bar = lastBar_;
        if (bar.empty()) Fail("a bar is empty; use . for silence");
        lastBar_ = bar;
        auto& notes = recipe_.layers.back().notes;
        // All words share the bar equally: three in 2.667 seconds get 0.889 each. The count of
        // bars is both the start of this one and, raised by one, of the next.
        double length = BarSeconds() / double(bar.size()), at = bars_.back().second++ * BarSeconds();
        double gain = 0;  // the first note of a bar is the strongest
        for (auto& word : bar) {
            if (word == "-") {
                // A dash holds on to the notes that began last, also across a bar line. After a
                // "." there are none, and in a new voice the smaller of the two counts keeps the
                // index within its notes.
                for (std::size_t i = notes.size() - std::min(chord_, notes.size()); i < notes.size(); ++i)
                    notes[i].length += length;
            } else {
                auto chord = ToChord(word);
                if (chord.empty() && word != ".") Fail("\"" + word + "\" is no note");
                // Up to 12 ms late but never early, so the first note can't fall before the sound
                // begins.
                double start = at + Hand() * 0.012;
                for (auto& pitch : chord) {
                    notes.push_back({start, length, pitch, gain});
                    start += 0.014;  // fingers don't fall at once
                }
                chord_ = chord.size();
            }
            // The words after the first get a gain between -1 and -3.
            gain = -1 - 2 * Hand();
            at += length;
        }
    }

    // No hand is exact. From 0 to 1, always the same for the same music.
    double Hand()
    {
        // Unsigned overflow wraps around, as intended. Each call moves the sequence on, so another
        // call anywhere changes the timing and gain of all that follows.
        hand_ = hand_ * 1664525 + 1013904223;
        // The upper 24 bits divided by 2^24 stay below 1.
        return double(hand_ >> 8) / (1 << 24);
    }

    Recipe recipe_;
    unsigned hand_ = 1;
    Words words_, lastBar_;
    std::size_t next_ = 0;
    double tempo_ = 90, beats_ = 4;
    std::vector<std::pair<std::size_t, int>> bars_;  // of each part: its number, and how many it has
    std::size_t chord_ = 0;                          // notes that began last, together
};

}  // namespace

Recipe ReadRecipe(const std::string& file, const std::string& name)
{
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file + ": can't be read");
    Reader reader(name);
    int number = 0;
    try {
        for (std::string line; std::getline(stream, line);) {
            ++number;
            reader.ReadLine(line);
        }
        return reader.Finish();
    } catch (const std::exception& e) {
        // Puts file and line in front of the message. What Finish finds wrong gets the number of
        // the last line.
        throw std::runtime_error(file + ":" + std::to_string(number) + ": " + e.what());
    }
}

}  // namespace lumidor::sounds
