/*
 * Holds level ids for each difficulty in memory and stores them in a preference model as Base64
 * text. The list form uses one text per difficulty; the bucket form uses numbered texts and a
 * stored count of them. Loading comes first, then adding, then saving, because a bucket save works
 * out its place from two counters that loading sets. Saving and resetting touch the current
 * difficulty alone.
 */
#include "gameframework/loaders/chosen_levels.h"

#include <algorithm>

#include "foundation/save/base64_record.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

constexpr Difficulty difficulties[] = {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard,
                                       Difficulty::ExtraHard};
constexpr int longestList = 200, keepOfOthers = 100;
// Widths of the stored numbers, shared by reader and writer, so a change makes saved texts
// unreadable. The two count widths must also differ, since ReadIds tells a list from a bucket by
// them.
constexpr int listCountBits = 24, bucketCountBits = 12, idBits = 16;

int DividedUp(int value, int by)
{
    // Rounds up: 200 ids by 200 give 1, 201 give 2, and 0 give 0.
    return (value + by - 1) / by;
}

// Damaged texts throw.
ChosenLevels::Ids ReadIds(const std::string& text, int countBits)
{
    Base64Reader reader(text);
    int count = reader.ReadInt(countBits);
    // A list that claims more than 200 ids counts as empty, before any id is read.
    if (countBits == listCountBits && count > longestList) return {};
    ChosenLevels::Ids ids;
    for (int i = 0; i < count; ++i) ids.Add(reader.ReadUShort(idBits));
    return ids;
}

std::string WriteIds(const ChosenLevels::Ids& ids, int from, int countBits)
{
    Base64Writer writer;
    writer.Add(ids.Count() - from, countBits);
    for (int i = from; i < ids.Count(); ++i) writer.Add(ids[i], idBits);
    return writer.OutputToString();
}

}  // namespace

ChosenLevels::ChosenLevels(const std::string& modelKey, Difficulty difficulty, Form form)
    : model_(modelKey), difficulty_(difficulty), form_(std::move(form))
{}

std::string ChosenLevels::GetBucketKey(Difficulty difficulty, int bucket) const
{
    return Format(form_.prefix + "_bucket_{0}_{1}", difficulty, bucket);
}

std::string ChosenLevels::GetNumBucketsKey(Difficulty difficulty) const
{
    return Format(form_.prefix + "_numBuckets_{0}", difficulty);
}

// --- loading ------------------------------------------------------------------------------------------

void ChosenLevels::LoadList(bool ofAllDifficulties)
{
    for (auto difficulty : difficulties) {
        std::string text = model_.GetString(EnumName(difficulty), "");
        if (text.empty() || (!ofAllDifficulties && difficulty != difficulty_)) continue;
        // When ReadIds throws, nothing is assigned, and the difficulty keeps what it had.
        Guarded("recent levels", [&] { ids_[difficulty] = ReadIds(text, listCountBits); });
    }
}

void ChosenLevels::LoadBuckets(int keep)
{
    for (auto difficulty : difficulties)
        Guarded("recent levels", [&] { Load(difficulty, difficulty == difficulty_ ? keep : keepOfOthers); });
}

// One bucket more than needed, because the last one may hold few.
void ChosenLevels::Load(Difficulty difficulty, int keep)
{
    int buckets = std::max(0, model_.GetInt(GetNumBucketsKey(difficulty), 0));
    if (difficulty == difficulty_) prevChosenLastNumBuckets_ = buckets;
    // With 12 buckets of 200 and 1000 to keep, this is 12 - 5 - 1 = 6. Buckets 6 to 11 are read,
    // which gives 1000 ids from the full ones even if the last holds a single id.
    int first = std::max(0, buckets - DividedUp(keep, form_.numPerPrevChosenBucket) - 1);
    Ids ids;
    for (int i = first; i < buckets; ++i)
        for (auto id : ReadIds(model_.GetString(GetBucketKey(difficulty, i), ""), bucketCountBits))
            ids.Add(id);
    ids_[difficulty] = std::move(ids);
    if (difficulty == difficulty_) prevChosenLoadedFromBucket_ = first;
}

// --- asking and adding --------------------------------------------------------------------------------

const ChosenLevels::Ids* ChosenLevels::Current() const
{
    auto found = ids_.find(difficulty_);
    return found == ids_.end() ? nullptr : &found->second;
}

bool ChosenLevels::Contains(std::uint16_t level) const
{
    return std::any_of(ids_.begin(), ids_.end(), [&](auto& entry) { return entry.second.Contains(level); });
}

std::optional<std::uint16_t> ChosenLevels::FromBack(int index) const
{
    auto* ids = Current();
    if (!ids || index < 0 || index >= ids->Count()) return {};
    // The newest id is at the end: of 5 ids, index 0 gives element 4 and index 1 gives element 3.
    return (*ids)[ids->Count() - 1 - index];
}

void ChosenLevels::Add(std::uint16_t level)
{
    ids_[difficulty_].Add(level);
}

void ChosenLevels::KeepOnly(int count)
{
    auto& ids = ids_[difficulty_];
    while (ids.Count() > count) ids.RemoveFirst();
}

// --- saving -------------------------------------------------------------------------------------------

void ChosenLevels::Save()
{
    // Stands in when the difficulty has no entry; the list form then stores a count of 0, which is
    // how Reset empties it.
    static const Ids none;
    auto& ids = Current() ? *Current() : none;
    if (form_.inBuckets)
        SaveLastBucket(ids);
    else
        model_.SetString(EnumName(difficulty_), WriteIds(ids, 0, listCountBits));
}

// The earlier buckets are full and stay as they are.
void ChosenLevels::SaveLastBucket(const Ids& ids)
{
    // If buckets 6 to 11 were loaded and 1150 ids are in memory, `loaded` is 6 and `buckets` 12,
    // so bucket 11 gets the ids from 1000 on. Only that last bucket is written, so a bucket has to
    // be saved once it is full, before an id for the next one is added.
    int loaded = DividedUp(ids.Count(), form_.numPerPrevChosenBucket),
        buckets = prevChosenLoadedFromBucket_ + loaded;
    // With no ids, the start index below would be negative.
    if (!Enforce::GreaterThan(loaded, 0)) return;
    Enforce::InRange(buckets, prevChosenLastNumBuckets_, prevChosenLastNumBuckets_ + 2);
    model_.SetString(GetBucketKey(difficulty_, buckets - 1),
                     WriteIds(ids, (loaded - 1) * form_.numPerPrevChosenBucket, bucketCountBits));
    if (buckets != prevChosenLastNumBuckets_) model_.SetInt(GetNumBucketsKey(difficulty_), buckets);
    prevChosenLastNumBuckets_ = buckets;
}

void ChosenLevels::Reset()
{
    ids_.erase(difficulty_);
    if (!form_.inBuckets) return Save();
    // Goes by the stored count, so buckets that were never loaded are removed too.
    for (int i = 0, buckets = model_.GetInt(GetNumBucketsKey(difficulty_), 0); i < buckets; ++i)
        model_.Remove(GetBucketKey(difficulty_, i));
    model_.Remove(GetNumBucketsKey(difficulty_));
    // The next save then begins again at bucket 0.
    prevChosenLoadedFromBucket_ = prevChosenLastNumBuckets_ = 0;
}

}  // namespace lumidor
