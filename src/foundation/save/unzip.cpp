// Reads zip archives: stored and deflated entries, without encryption or the 64-bit extensions.
#define ZLIB_CONST
#include <zlib.h>

#include "foundation/log/log.h"
#include "foundation/save/file_util.h"

namespace lumidor {
namespace {

namespace fs = std::filesystem;

// A record of the archive: little-endian numbers at fixed offsets. Reading outside the archive throws.
struct ZipRecord {
    std::string_view bytes;

    std::size_t Number(std::size_t offset, int size) const
    {
        std::size_t value = 0;
        while (size-- > 0) value = value << 8 | std::uint8_t(bytes.at(offset + size));
        return value;
    }
};

const Bytef* BytesOf(std::string_view data)
{
    return reinterpret_cast<const Bytef*>(data.data());
}

std::string Inflate(std::string_view packed, std::size_t size)
{
    constexpr std::size_t bestRatio = 1032;  // that deflate can reach: a damaged size must not exhaust memory
    std::string content(std::min(size, packed.size() * bestRatio), '\0');
    z_stream stream{.next_in = BytesOf(packed),
                    .avail_in = uInt(packed.size()),
                    .next_out = reinterpret_cast<Bytef*>(content.data()),
                    .avail_out = uInt(content.size())};
    inflateInit2(&stream, -MAX_WBITS);
    inflate(&stream, Z_FINISH);  // a failure shows in the checksum
    inflateEnd(&stream);
    return content;
}

// Extracts the entry that a record of the central directory describes, and returns the next record.
ZipRecord Extract(ZipRecord entry, std::string_view archive, const fs::path& folder)
{
    std::size_t nameLength = entry.Number(28, 2);
    fs::path name = fs::path(entry.bytes.substr(46, nameLength)).lexically_normal();
    if (name.empty() || name.has_root_path() || *name.begin() == "..")
        throw std::runtime_error("an entry leaves the folder: " + name.string());

    ZipRecord local{archive.substr(entry.Number(42, 4))};
    auto packed = local.bytes.substr(30 + local.Number(26, 2) + local.Number(28, 2), entry.Number(20, 4));
    std::string content =
        entry.Number(10, 2) == Z_DEFLATED ? Inflate(packed, entry.Number(24, 4)) : std::string(packed);
    if (crc32(0, BytesOf(content), uInt(content.size())) != entry.Number(16, 4))
        throw std::runtime_error("an entry is damaged: " + name.string());

    fs::create_directories((folder / name).parent_path());
    if (name.has_filename()) FileUtil::WriteAll(folder / name, content);
    return {entry.bytes.substr(46 + nameLength + entry.Number(30, 2) + entry.Number(32, 2))};
}

}  // namespace

bool TryUnzipFile(const std::string& zipPath, const std::string& folderPath,
                  const std::string& fileNameToDelete)
{
    if (!fileNameToDelete.empty()) fs::remove(folderPath + fileNameToDelete);
    try {
        std::string file = FileUtil::ReadAll(zipPath);
        std::string_view archive = file;
        auto end = archive.rfind("PK\5\6");
        if (end == archive.npos) throw std::runtime_error("not a zip archive");
        ZipRecord directory{archive.substr(end)}, entry{archive.substr(directory.Number(16, 4))};
        for (auto left = directory.Number(10, 2); left > 0; --left)
            entry = Extract(entry, archive, folderPath);
    } catch (const std::exception& error) {
        Log::Error(std::string("Failed to unzip: ") + error.what());
        return false;
    }
    Log::Info("Unzipped files from " + zipPath + " to: " + folderPath);
    return true;
}

}  // namespace lumidor
