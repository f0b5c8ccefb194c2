// An empty folder that is deleted with the object.
#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

namespace lumidor {

struct TempFolder {
    std::string path = std::filesystem::temp_directory_path() / "lumidor-XXXXXX";
    TempFolder()
    {
        if (!mkdtemp(path.data())) throw std::runtime_error("can't make " + path);
    }
    TempFolder(const TempFolder&) = delete;
    ~TempFolder() { std::filesystem::remove_all(path); }
};

}  // namespace lumidor
