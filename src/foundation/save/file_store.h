// A large table in numbered resources, "81_CHESSPUZZLE/puzzles_35" and so on, each loaded when first needed.
#pragma once
#include <map>
#include <memory>

#include "foundation/log/log.h"
#include "foundation/save/file_util.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"

namespace lumidor {

template<class T>
class FileStore {
public:
    // Null when there is no such resource, which is looked for only once.
    const T* GetChunk(std::string_view filename, int key)
    {
        auto it = chunks_.find(key);
        if (it == chunks_.end())
            it = chunks_.emplace(key, LoadScriptableAsset<T>(Format("{0}_{1}", filename, key))).first;
        return it->second.get();
    }
    // Chunks are written by their makers: in the app this only logs an error for each.
    void SaveAll(const std::string& filename) const
    {
        if (filename.find('.') != filename.npos)
            Log::Warning("Looks like filename already has an extension?: '" + filename + "'");
        for (auto& [key, chunk] : chunks_) SaveScriptableAsset(Format("{0}_{1}.asset", filename, key));
    }

private:
    std::map<int, std::unique_ptr<T>> chunks_;
};

}  // namespace lumidor
