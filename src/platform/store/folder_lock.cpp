/*
 * Guards a folder with flock on its open descriptor; closing that in the destructor gives the lock
 * back.
 */
#include "platform/store/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

namespace lumidor {

FolderLock::FolderLock(const std::string& folder)
{
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    descriptor_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // LOCK_NB answers at once instead of waiting. Only EWOULDBLOCK means another holder; after
    // other failures the app goes on without a lock.
    if (descriptor_ < 0 || flock(descriptor_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    // The destructor doesn't run when the constructor throws.
    close(descriptor_);
    throw std::runtime_error("Lumidor is already running with the data in " + folder +
                             ". Close it first, or name another folder with --data.");
}

bool FolderLock::IsTaken(const std::string& folder)
{
    try {
        // This takes the lock for a moment, and makes the folder if needed.
        FolderLock probe(folder);
        return false;
    } catch (const std::runtime_error&) {
        return true;
    }
}

FolderLock::~FolderLock()
{
    if (descriptor_ >= 0) close(descriptor_);
}

}  // namespace lumidor
