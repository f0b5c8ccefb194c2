// One data folder, one running app: two would overwrite each other's games and scores.
#pragma once
#include <string>

namespace lumidor {

// The system holds the lock on the folder itself, so no file is written and a killed app leaves none behind.
class FolderLock {
public:
    // Makes the folder where needed. Throws when another app has it. An empty name, or a folder that can't be
    // opened, locks nothing: the store reports that it can't save.
    explicit FolderLock(const std::string& folder);
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();
    static bool IsTaken(const std::string& folder);

private:
    int descriptor_ = -1;
};

}  // namespace lumidor
