/*
 * Reads and writes whole files, loads texts from resources, and finds the newest date in a folder.
 * The savers for binary resources and compressed files end in FileUtil::WriteAll, so they share
 * its folder creation and its error handling. Two further savers write nothing and only log.
 */
#include "foundation/save/file_util.h"

#include <chrono>
#include <fstream>

#include "foundation/log/log.h"
#include "foundation/text/texts.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

namespace fs = std::filesystem;

// Only warns; SaveBytesAsResource writes the file all the same.
void WarnAboutExtension(const std::string& filename, const std::string& kind)
{
    if (filename.ends_with(".bytes")) return;
    Log::Warning("filename extension for " + kind +
                 " file probably not what is wanted to be able to load it in app - filename:" + filename);
}

}  // namespace

std::string FileUtil::ReadAll(const fs::path& file)
{
    // The text is sized first and filled by a single read, which fails if the file has shrunk in
    // between. A missing file already throws in file_size.
    std::string content(fs::file_size(file), '\0');
    if (!std::ifstream(file, std::ios::binary).read(content.data(), std::ssize(content)))
        throw std::runtime_error("Can't read " + file.string());
    return content;
}

void FileUtil::WriteAll(const fs::path& file, std::string_view content)
{
    // A bare name such as "a.bin" has no parent, and an empty path may be refused as a folder to
    // create.
    if (file.has_parent_path()) fs::create_directories(file.parent_path());
    // The flush belongs inside the check: write may only fill a buffer, so a full disk can show up
    // as late as here.
    if (!std::ofstream(file, std::ios::binary).write(content.data(), std::ssize(content)).flush())
        throw std::runtime_error("Can't write " + file.string());
}

std::optional<std::string> FileUtil::LoadTextFile(std::string_view fileName)
{
    // Only the last extension is cut off: "a.b.txt" loads the resource "a.b".
    auto dot = fileName.rfind('.');
    if (dot == fileName.npos) throw std::invalid_argument("No extension: " + std::string(fileName));
    auto bytes = Resources::Load(fileName.substr(0, dot));
    if (!bytes || bytes->empty()) return {};
    return Trimmed(std::string(bytes->begin(), bytes->end()));
}

DateTime FileUtil::GetLastWriteTimeUtcOfAnyFile(const fs::path& folder)
{
    DateTime latest;
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        // The file clock may count from any date, so the time is converted to the system clock,
        // which counts from 1970, before it is added to that date.
        std::chrono::duration<double> since1970 =
            std::chrono::file_clock::to_sys(entry.last_write_time()).time_since_epoch();
        latest = std::max(latest, DateTime::Of(1970, 1, 1).AddSeconds(since1970.count()));
    }
    return latest;
}

BrotliFileWriter::~BrotliFileWriter()
{
    // An exception that leaves a destructor ends the program, so a failed save is logged instead.
    // Callers can't learn of it any other way.
    try {
        SaveToBrotliFile(filename_, Finish());
    } catch (...) {
        Log::Exception();
    }
}

BrotliFileWriter GetBrotliCompressedWriter(const std::string& outputFilename)
{
    // Built directly in the caller's variable. The writer can't be copied, and a second one would
    // write the file again when destroyed.
    return BrotliFileWriter(outputFilename);
}

void SaveBytesAsResource(const std::string& filename, const Bytes& bytes)
{
    WarnAboutExtension(filename, "binary");
    FileUtil::WriteAll(filename, std::string(bytes.begin(), bytes.end()));
}

void SaveScriptableAsset(const std::string&)
{
    Log::Error("SaveScriptableAsset - this function not intended to be run in app");
}

void SaveToMsgPackFile(const std::string& filename)
{
    WarnAboutExtension(filename, "msgpack (binary)");
    Log::Warning("SaveToMsgPackFile - MessagePack not enabled - doing nothing!");
}

}  // namespace lumidor
