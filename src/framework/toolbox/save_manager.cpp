/*
 * Maps a key to a file in one shared folder and reads, writes or removes it there. FileOf builds
 * the path for the key operations and, through PrendiPercorsoSalvataggio, sets the folder up on
 * first use. The plain and the encoded name of a key are different files, so the same choice must
 * be made when saving, loading and deleting.
 */
#include "framework/toolbox/save_manager.h"

#include "foundation/save/file_util.h"
#include "platform/app/app.h"
#include "platform/store/resources.h"

namespace lumidor {

namespace fs = std::filesystem;

std::string SaveManager::GetDataPath()
{
    return App::Current().DataFolder();
}

void SaveManager::Inizializza(TipoPercorsoSalvataggio base, const std::string& percorsoManuale)
{
    using Tipo = TipoPercorsoSalvataggio;
    std::string folder = base == Tipo::Automatico ? GetDataPath()
                         : base == Tipo::Portable ? Resources::Folder()
                                                  : percorsoManuale;
    // An empty base would otherwise turn into "/saveData" at the root of the file system.
    if (folder.empty()) throw std::runtime_error("SaveManager: there is no folder to save in");
    fs::create_directories(folder + "/saveData");
    // Stored only after the folder was made, so a failure leaves the earlier path, or none, and
    // the next operation tries again.
    percorso_ = folder + "/saveData";
}

std::string SaveManager::PrendiPercorsoSalvataggio()
{
    if (percorso_.empty()) Inizializza();
    return percorso_;
}

std::optional<fs::path> SaveManager::FileOf(const std::string& key, bool encoded)
{
    // The encoding for names replaces "/" by "_", so the key "a/b" is accepted encoded and refused
    // plain.
    std::string name = encoded ? VespinFramework::ToBase64(key, true) : key;
    // The length 3 is needed to include the null character, at which the literal would otherwise
    // end. With ".dat" added, even the key ".." is just a file name.
    if (name.find_first_of(std::string_view("/\\\0", 3)) == name.npos)
        return fs::path(PrendiPercorsoSalvataggio()) / (name + ".dat");
    Log::Warning("SaveManager: a plain file name can't hold a path: " + key);
    return {};
}

std::optional<std::string> SaveManager::Write(const std::string& key, bool encoded, std::string text)
{
    if (key.empty()) {
        Log::Warning("SaveManager: La chiave non può essere vuota!");
        return {};
    }
    auto file = FileOf(key, encoded);
    if (!file) return {};
    FileUtil::WriteAll(*file, text);
    return text;
}

std::string SaveManager::Read(const std::string& key, bool encoded)
{
    // A refused key and a missing file both read as empty text. FileOf can be dereferenced because
    // Esiste has already had a path from it.
    return Esiste(key, encoded) ? FileUtil::ReadAll(*FileOf(key, encoded)) : "";
}

bool SaveManager::Esiste(const std::string& key, bool nomeFileCriptato)
{
    auto file = FileOf(key, nomeFileCriptato);
    return file && fs::is_regular_file(*file);
}

bool SaveManager::Cancella(const std::string& key, bool nomeFileCriptato)
{
    return Esiste(key, nomeFileCriptato) && fs::remove(*FileOf(key, nomeFileCriptato));
}

void SaveManager::CancellaTutto()
{
    // Takes every entry that isn't a folder, whatever its extension.
    for (auto& entry : fs::directory_iterator(PrendiPercorsoSalvataggio()))
        if (!entry.is_directory()) fs::remove(entry);
}

}  // namespace lumidor
