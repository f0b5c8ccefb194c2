// A store with one small file for each key, in the folder "saveData". Games use the preferences instead.
//
//     SaveManager::Salva("score", 5);
//     int score = SaveManager::Carica<int>("score");
//
// Mind the defaults: Salva and Carica use plain file names, Esiste and Cancella encoded ones. A key that
// would leave the folder is refused. Errors of the file system and damaged files throw.
#pragma once
#include <filesystem>
#include <optional>
#include <string>

#include "foundation/log/log.h"
#include "framework/toolbox/save_packet.h"

namespace lumidor {

// The folder of the app's data, that of its assets, or a given one.
enum class TipoPercorsoSalvataggio { Automatico, Portable, Manuale };

class SaveManager {
public:
    // Done by the first operation. Throws when there is no such base folder.
    static void Inizializza(TipoPercorsoSalvataggio base = TipoPercorsoSalvataggio::Automatico,
                            const std::string& percorsoManuale = {});
    static std::string PrendiPercorsoSalvataggio();
    static std::string GetDataPath();  // the folder of the app's data

    // Returns the text that was written; nothing when the key was refused.
    template<class T>
    static std::optional<std::string> Salva(const std::string& key, const T& value,
                                            bool valoreCriptato = true, bool nomeFileCriptato = false)
    {
        if (std::is_same_v<T, DateTime>)
            Log::Warning("SaveManager: Attento! Non salvare direttamente DateTime ma convertilo in long!");
        return Write(key, nomeFileCriptato, VespinFramework::ConvertiInStringa(key, value, valoreCriptato));
    }
    // The type's default when there is no such file.
    template<class T>
    static T Carica(const std::string& key, bool valoreCriptato = true, bool nomeFileCriptato = false)
    {
        std::string text = Read(key, nomeFileCriptato);
        return VespinFramework::ConvertiInOggetto<T>(valoreCriptato ? VespinFramework::FromBase64(text)
                                                                    : text);
    }
    static bool Esiste(const std::string& key, bool nomeFileCriptato = true);
    static bool Cancella(const std::string& key, bool nomeFileCriptato = true);  // whether it existed
    static void CancellaTutto();                                                 // subfolders stay

private:
    static std::optional<std::filesystem::path> FileOf(const std::string& key, bool encoded);
    static std::optional<std::string> Write(const std::string& key, bool encoded, std::string text);
    static std::string Read(const std::string& key, bool encoded);

    static inline std::string percorso_;
};

}  // namespace lumidor
