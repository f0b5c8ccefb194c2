// Files outside the app's resources, for tools and the file store. Errors of the file system throw.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/save/brotli.h"
#include "foundation/save/json.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/time/date_time.h"

namespace lumidor {

namespace FileUtil {

std::string ReadAll(const std::filesystem::path& file);
// Makes or replaces it, and makes its folder.
void WriteAll(const std::filesystem::path& file, std::string_view content);

// The trimmed text of the resource that the file became: "levels.txt" is "levels". Nothing when it is missing
// or empty. A name without an extension throws.
std::optional<std::string> LoadTextFile(std::string_view fileName);
// Also in subfolders; the smallest date when there is no file.
DateTime GetLastWriteTimeUtcOfAnyFile(const std::filesystem::path& folder);

}  // namespace FileUtil

template<class T>
void SaveToJsonFile(const std::string& filename, const T& data, bool compress)
{
    if (compress)
        SaveToBrotliFile(filename, ToJson(data));
    else
        FileUtil::WriteAll(filename, ToJson(data) + "\n");
}

// Reads a resource, or else the uncompressed file at that path.
template<class T>
T LoadFromJsonFile(const std::string& filename, bool isResourceFile, bool isCompressed)
{
    return FromJson<T>(isResourceFile ? LoadResource(filename, isCompressed) : FileUtil::ReadAll(filename));
}

// Collects what is written, and compresses it into the file when it is destroyed. A failure is logged.
class BrotliFileWriter : public BinaryWriter {
public:
    explicit BrotliFileWriter(std::string filename) : filename_(std::move(filename)) {}
    BrotliFileWriter(const BrotliFileWriter&) = delete;
    ~BrotliFileWriter();

private:
    std::string filename_;
};

BrotliFileWriter GetBrotliCompressedWriter(const std::string& outputFilename);

// For LoadFromBinaryFile. The type writes itself:  void Write(BinaryWriter&) const.
void SaveBytesAsResource(const std::string& filename, const Bytes& bytes);
template<class T>
void SaveToBinaryFile(const std::string& filename, const T& data)
{
    BinaryWriter writer;
    data.Write(writer);
    SaveBytesAsResource(filename, writer.Finish());
}

// Formats that the app doesn't write: these only log that.
void SaveScriptableAsset(const std::string& filename);
void SaveToMsgPackFile(const std::string& filename);

// Extracts a zip archive, after deleting one file of the folder if one is named. False, with an error line,
// when the archive is damaged, an entry would leave the folder, or a file can't be written.
bool TryUnzipFile(const std::string& zipPath, const std::string& folderPath,
                  const std::string& fileNameToDelete = {});

}  // namespace lumidor
