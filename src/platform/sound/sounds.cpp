/*
 * Keeps the loaded clips and finds them by name. LoadBank maps the file of a bank, and Read turns
 * its list into clips that point into the mapping; Provide puts generated clips beside them. Has
 * and Find both search through Look. Nothing here locks the shared lists, so they must not be
 * changed while another thread uses them.
 */
#include "platform/sound/sounds.h"

#include <cmath>
#include <map>
#include <set>
#include <sstream>

#include "platform/base/report.h"
#include "platform/os/mapped_file.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

using Clips = std::map<std::string, SoundClip, std::less<>>;

struct Bank {
    std::string name;
    std::shared_ptr<const MappedFile> file;  // samples are read when first played, so loading costs nothing
    Clips clips;
    int users = 1;
};

std::vector<Bank> banks;
Clips providedClips;
std::set<std::string, std::less<>> missing;  // those that were reported

// A bank begins with a line `NAME RATE CHANNELS FRAMES` for each clip and an empty line. Then come the
// samples of all clips, 16 bits each, from the next even byte on.
Clips Read(const std::shared_ptr<const MappedFile>& file)
{
    auto bytes = file->Bytes();
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    auto end = text.find("\n\n");
    if (end == text.npos) throw std::runtime_error("no list of clips");
    std::istringstream lines{std::string(text.substr(0, end))};
    // The samples begin at byte end + 2, rounded up to even and then counted in samples: an end of
    // 21 gives byte 23, so 24, and at is 12.
    std::size_t at = (end + 3) / 2;
    std::span all(reinterpret_cast<const std::int16_t*>(bytes.data()), bytes.size() / 2);

    Clips clips;
    std::string name;
    std::size_t frames;
    for (SoundClip clip; lines >> name >> clip.rate >> clip.channels >> frames;) {
        // The order matters: channels is tested before it divides, and at before the subtraction,
        // which would wrap below 0. Dividing the room that is left can't overflow, as multiplying
        // frames could.
        bool fits = clip.rate > 0 && (clip.channels == 1 || clip.channels == 2) && at <= all.size() &&
                    frames <= (all.size() - at) / std::size_t(clip.channels);
        if (!fits) throw std::runtime_error("clip " + name + " is cut off");
        clip.samples = all.subspan(at, frames * std::size_t(clip.channels));
        clip.owner = file;
        at += clip.samples.size();
        clips.emplace(name, clip);
    }
    // The loop also stops at a word where a number belongs; then text is left over and this
    // throws.
    if (!lines.eof()) throw std::runtime_error("the list of clips can't be read");
    return clips;
}

// Provided clips hide those of banks. The pointer leads into a map and ends with its entry, while
// a copy of the clip keeps the samples through its owner.
const SoundClip* Look(std::string_view name)
{
    if (auto it = providedClips.find(name); it != providedClips.end()) return &it->second;
    for (auto bank = banks.rbegin(); bank != banks.rend(); ++bank)
        if (auto it = bank->clips.find(name); it != bank->clips.end()) return &it->second;
    return nullptr;
}

}  // namespace

bool Sounds::LoadBank(const std::string& bank)
{
    for (auto& loaded : banks) {
        if (loaded.name != bank) continue;
        // A repeated load only counts; it doesn't move the bank ahead in the search order.
        ++loaded.users;
        return true;
    }
    std::string path = Resources::Folder() + "/" + bank + "/sounds";
    auto file = std::make_shared<const MappedFile>(path);
    if (file->Bytes().empty()) {
        WriteReport(ReportLevel::Warning, "No sounds in " + path);
        return false;
    }
    // Read runs before push_back, so a bank whose list makes it throw isn't added.
    return Guarded(path, [&] { banks.push_back({bank, file, Read(file)}); });
}

void Sounds::UnloadBank(const std::string& bank)
{
    auto found = std::ranges::find(banks, bank, &Bank::name);
    if (found == banks.end() || --found->users > 0) return;
    banks.erase(found);
    for (auto& other : banks) other.file->ReleasePages();  // of the shared clips that its user played
}

bool Sounds::Has(std::string_view name)
{
    return Look(name) != nullptr;
}

const SoundClip& Sounds::Find(std::string_view name)
{
    static const SoundClip silence;
    if (auto* clip = Look(name)) return *clip;
    if (missing.emplace(name).second)
        WriteReport(ReportLevel::Warning, "No sound named " + std::string(name));
    return silence;
}

std::vector<std::string> Sounds::Names()
{
    std::set<std::string> names;
    for (auto& bank : banks)
        for (auto& [name, clip] : bank.clips) names.insert(name);
    for (auto& [name, clip] : providedClips) names.insert(name);
    return {names.begin(), names.end()};
}

void Sounds::Provide(const std::string& name, double seconds, double hertz)
{
    SoundClip clip;
    // At the default 48000 frames a second, 0.5 seconds make 24000 samples. The vector must keep
    // its size from here on, since the span points into it.
    auto samples = std::make_shared<std::vector<std::int16_t>>(std::size_t(seconds * clip.rate));
    for (std::size_t i = 0; i < samples->size(); ++i)
        (*samples)[i] = std::int16_t(10000 * std::sin(double(i) * hertz * 2 * M_PI / clip.rate));
    clip.samples = *samples;
    clip.owner = samples;
    providedClips.insert_or_assign(name, clip);
}

void Sounds::ForgetProvided()
{
    providedClips.clear();
}

}  // namespace lumidor
