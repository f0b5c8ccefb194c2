#include "platform/store/preferences.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <condition_variable>
#include <filesystem>
#include <limits>
#include <mutex>
#include <set>
#include <stdexcept>
#include <thread>
#include <unordered_map>
#include <utility>
#include <variant>

#include "platform/base/report.h"

namespace lumidor {
namespace {

namespace fs = std::filesystem;

using Value = std::variant<int, float, std::string>;

Preferences* used = nullptr;

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// What SQLite answered, as an exception that keeps the code.
struct StoreError : std::runtime_error {
    int code;
    StoreError(int code, const char* text) : std::runtime_error(text), code(code) {}
    bool MeansDamage() const
    {
        return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR ||
               code == SQLITE_CONSTRAINT;
    }
};

class Database {
public:
    explicit Database(const std::string& file, int flags)
    {
        int code = sqlite3_open_v2(file.c_str(), &handle_, flags | SQLITE_OPEN_NOMUTEX, nullptr);
        if (code == SQLITE_OK) return;
        StoreError error(code & 0xff, sqlite3_errmsg(handle_));
        sqlite3_close(handle_);
        throw error;
    }
    Database(const Database&) = delete;
    ~Database()
    {
        for (auto* statement : {write_, erase_}) sqlite3_finalize(statement);
        sqlite3_close(handle_);
    }

    // Whether closing keeps the WAL, instead of checkpointing and deleting it.
    void KeepJournal(bool keep)
    {
        sqlite3_db_config(handle_, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, int(keep), nullptr);
    }
    void Run(const char* sql) { Check(sqlite3_exec(handle_, sql, nullptr, nullptr, nullptr)); }

    // Calls `row` for every row of the answer.
    template<class F>
    void Ask(const char* sql, F&& row)
    {
        std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(Prepare(sql), sqlite3_finalize);
        int code;
        while ((code = sqlite3_step(statement.get())) == SQLITE_ROW) row(statement.get());
        if (code != SQLITE_DONE) Check(code);
    }

    // Before the first Write or Erase. Fails on a table of another form.
    void PrepareWriting()
    {
        write_ = Prepare(
            "INSERT INTO preferences VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value");
        erase_ = Prepare("DELETE FROM preferences WHERE key = ?");
    }
    void Write(std::string_view key, const Value& value)
    {
        if (auto* text = std::get_if<std::string>(&value))
            sqlite3_bind_text(write_, 2, text->data(), int(text->size()), SQLITE_STATIC);
        else if (auto* number = std::get_if<float>(&value))
            sqlite3_bind_double(write_, 2, double(*number));
        else
            sqlite3_bind_int(write_, 2, std::get<int>(value));
        Step(write_, key);
    }
    void Erase(std::string_view key) { Step(erase_, key); }

private:
    void Check(int code)
    {
        if (code != SQLITE_OK) throw StoreError(code & 0xff, sqlite3_errmsg(handle_));
    }
    sqlite3_stmt* Prepare(const char* sql)
    {
        sqlite3_stmt* statement = nullptr;
        Check(sqlite3_prepare_v2(handle_, sql, -1, &statement, nullptr));
        return statement;
    }
    void Step(sqlite3_stmt* statement, std::string_view key)
    {
        sqlite3_bind_text(statement, 1, key.data(), int(key.size()), SQLITE_STATIC);
        sqlite3_step(statement);
        Check(sqlite3_reset(statement));  // tells again what went wrong
    }

    sqlite3* handle_ = nullptr;
    sqlite3_stmt *write_ = nullptr, *erase_ = nullptr;
};

Value ValueOf(sqlite3_stmt* row, int column)
{
    switch (sqlite3_column_type(row, column)) {
        case SQLITE_INTEGER: return sqlite3_column_int(row, column);
        case SQLITE_FLOAT: return float(sqlite3_column_double(row, column));
        case SQLITE_NULL: return std::numeric_limits<float>::quiet_NaN();  // that is how it is stored
        default: break;
    }
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return std::string(text, std::size_t(sqlite3_column_bytes(row, column)));
}

// The first fault that one of SQLite's checks finds; empty when there is none.
std::string FaultOf(Database& database, const char* check)
{
    std::string answer;
    database.Ask(check, [&](auto* row) { answer = std::get<std::string>(ValueOf(row, 0)); });
    return answer == "ok" ? "" : answer.substr(answer.rfind('\n') + 1);
}

// Throws on damage. A damaged key only makes table and index disagree: a new index saves all other values.
void CheckAndRepair(Database& database)
{
    constexpr const char* wholeCheck = "PRAGMA integrity_check(1)";
    std::string fault = FaultOf(database, wholeCheck);
    if (fault.empty()) return;
    if (FaultOf(database, "PRAGMA quick_check(1)").empty()) database.Run("REINDEX");
    if (!FaultOf(database, wholeCheck).empty()) throw StoreError(SQLITE_CORRUPT, fault.c_str());
    WriteReport(ReportLevel::Warning, "The stored data was damaged (" + fault + ") and has been repaired.");
}

// Syncs what was written to the disk every few seconds, so that no frame ever waits for it.
class DiskFollower {
public:
    explicit DiskFollower(fs::path file) : file_(std::move(file)) {}
    ~DiskFollower()
    {
        {
            std::lock_guard guard(lock_);
            ends_ = true;
        }
        wake_.notify_all();
        if (thread_.joinable()) thread_.join();
    }
    void NoteWrite()
    {
        if (written_.exchange(true)) return;
        if (!thread_.joinable()) thread_ = std::thread([this] { Run(); });
    }
    // Without a lock, since the thread may hold it while it waits for the disk: then the next round will do.
    void Hurry()
    {
        hurries_ = true;
        wake_.notify_all();
    }
    // Nobody else may have the database open while it is moved aside.
    std::unique_lock<std::mutex> Hold() { return std::unique_lock(lock_); }

private:
    void Run()
    {
        std::unique_lock guard(lock_);
        while (!ends_) {
            wake_.wait_for(guard, std::chrono::seconds(3), [this] { return ends_ || hurries_; });
            hurries_ = false;
            if (ends_ || !written_.exchange(false)) continue;
            try {
                BringToDisk();
            } catch (const std::exception&) {
                // the next write or flush meets the same trouble, and reports it
            }
        }
    }
    // Syncing the WAL is enough. Checkpoint only when it has grown large: the next write then begins it
    // anew, and has to wait for the disk.
    void BringToDisk()
    {
        constexpr std::uintmax_t longJournal = 4 << 20;
        fs::path journal = file_;
        journal += "-wal";
        if (fs::file_size(journal) > longJournal)
            return Database(file_.string(), SQLITE_OPEN_READWRITE).Run("PRAGMA wal_checkpoint(PASSIVE)");
        int opened = open(journal.c_str(), O_RDONLY | O_CLOEXEC);
        if (opened < 0) return;
        fdatasync(opened);
        close(opened);
    }

    fs::path file_;
    std::thread thread_;
    std::mutex lock_;
    std::condition_variable wake_;
    std::atomic<bool> written_ = false, hurries_ = false;
    bool ends_ = false;
};

// Moves a damaged database with its WAL into a folder of its own, where a person may still repair it.
std::string SetAside(const fs::path& file)
{
    int number = 1;
    fs::path folder;
    do folder = file.parent_path() / ("damaged-" + std::to_string(number++));
    while (fs::exists(folder));
    fs::create_directory(folder);
    for (const char* ending : {"-wal", "-shm", ""}) {
        fs::path part = file;
        part += ending;
        if (fs::exists(part)) fs::rename(part, folder / part.filename());
    }
    return folder.string();
}

// The file as a URI, which is the form that takes options.
std::string Address(const fs::path& file)
{
    std::string address = "file:";
    for (char c : file.string()) {
        if (c == '%' || c == '?' || c == '#')
            address += c == '%' ? "%25" : c == '?' ? "%3f" : "%23";
        else
            address += c;
    }
    return address;
}

}  // namespace

struct Preferences::Body {
    explicit Body(fs::path file) : file(std::move(file)), disk(this->file) {}

    const fs::path file;  // empty: memory only
    std::unordered_map<std::string, Value, TextHash, std::equal_to<>> values;
    DiskFollower disk;
    std::unique_ptr<Database> database;  // absent while it can't be opened

    // What memory has and the disk has not, because writing failed.
    std::set<std::string, std::less<>> unsaved;
    bool unsavedClear = false;
    bool reported = false;

    void Open()
    {
        auto alone = disk.Hold();
        try {
            OpenChecked();
        } catch (const StoreError& e) {
            if (!e.MeansDamage()) throw;
            std::string folder = SetAside(file);
            WriteReport(ReportLevel::Error, "The stored data was damaged (" + std::string(e.what()) +
                                                ") and is now in " + folder + "; starting afresh.");
            for (auto& [key, value] : values) unsaved.insert(key);
            OpenChecked();
        }
    }
    void OpenChecked()
    {
        fs::create_directories(file.parent_path());
        auto opened = std::make_unique<Database>(file.string(), SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
        opened->KeepJournal(true);  // what is damaged is set aside untouched
        opened->Run("PRAGMA busy_timeout = 200");
        CheckAndRepair(*opened);
        opened->Run(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0;"
            "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY NOT NULL, value)");
        opened->PrepareWriting();
        Load(*opened);
        opened->KeepJournal(false);
        database = std::move(opened);
    }
    // A folder that can't be written may still hold values to start from.
    void LoadReadOnly()
    {
        for (const char* mode : {"?mode=ro", "?immutable=1"}) {
            try {
                Database readable(Address(file) + mode, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI);
                return Load(readable);
            } catch (const StoreError&) {
                // then the other way, or with an empty store
            }
        }
    }
    void Load(Database& from)
    {
        if (unsavedClear) return;
        from.Ask("SELECT key, value FROM preferences", [&](auto* row) {
            if (sqlite3_column_type(row, 0) != SQLITE_TEXT)
                throw StoreError(SQLITE_CORRUPT, "a key is no text");
            auto key = std::get<std::string>(ValueOf(row, 0));
            if (!unsaved.contains(key)) values.insert_or_assign(std::move(key), ValueOf(row, 1));
        });
    }

    void Set(std::string_view key, Value value)
    {
        auto it = values.find(key);
        if (it == values.end())
            it = values.emplace(key, std::move(value)).first;
        else if (it->second == value)
            return;
        else
            it->second = std::move(value);
        Save(key);
    }
    // Brings a key to the disk as memory has it, and with it all that could not be written before.
    void Save(std::string_view key)
    {
        if (file.empty()) return;
        if (IsAllSaved() && Try([&] { WriteOut(key); })) return;
        unsaved.emplace(key);
        Try([&] { SaveUnsaved(); });
    }
    bool IsAllSaved() const { return database && unsaved.empty() && !unsavedClear; }
    void WriteOut(std::string_view key)
    {
        auto it = values.find(key);
        if (it == values.end())
            database->Erase(key);
        else
            database->Write(key, it->second);
        disk.NoteWrite();
    }
    void SaveUnsaved()
    {
        database.reset();  // the file may be gone or damaged by now
        Open();
        try {
            database->Run("BEGIN IMMEDIATE");
            if (unsavedClear) database->Run("DELETE FROM preferences");
            for (auto& key : unsaved) WriteOut(key);
            database->Run("COMMIT");
        } catch (...) {
            database.reset();
            throw;
        }
        unsaved.clear();
        unsavedClear = reported = false;
    }

    // Trouble is reported once, until all is saved again.
    template<class F>
    bool Try(F&& action)
    {
        try {
            action();
            return true;
        } catch (const std::exception& e) {
            if (!std::exchange(reported, true))
                WriteReport(ReportLevel::Error, "Can't save to " + file.string() + " (" + e.what() +
                                                    "); playing on without, and trying again later.");
            return false;
        }
    }
};

Preferences::Preferences(const std::string& folder)
    : body_(std::make_unique<Body>(folder.empty() ? fs::path() : fs::path(folder) / "preferences.db"))
{
    if (folder.empty()) return;
    if (!body_->Try([&] { body_->Open(); })) body_->LoadReadOnly();
}

Preferences::~Preferences()
{
    Flush();
}

int Preferences::GetInt(std::string_view key, int fallback) const
{
    auto it = body_->values.find(key);
    auto* value = it == body_->values.end() ? nullptr : std::get_if<int>(&it->second);
    return value ? *value : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) const
{
    auto it = body_->values.find(key);
    auto* value = it == body_->values.end() ? nullptr : std::get_if<float>(&it->second);
    return value ? *value : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) const
{
    auto it = body_->values.find(key);
    auto* value = it == body_->values.end() ? nullptr : std::get_if<std::string>(&it->second);
    return value ? *value : std::string(fallback);
}

void Preferences::SetInt(std::string_view key, int value)
{
    body_->Set(key, value);
}

void Preferences::SetFloat(std::string_view key, float value)
{
    body_->Set(key, value);
}

void Preferences::SetText(std::string_view key, std::string_view value)
{
    body_->Set(key, std::string(value));
}

bool Preferences::Has(std::string_view key) const
{
    return body_->values.contains(key);
}

std::vector<std::string> Preferences::Keys() const
{
    std::vector<std::string> keys;
    for (auto& [key, value] : body_->values) keys.push_back(key);
    std::sort(keys.begin(), keys.end());
    return keys;
}

void Preferences::Delete(std::string_view key)
{
    auto it = body_->values.find(key);
    if (it == body_->values.end()) return;
    std::string name(key);  // `key` may lie in the entry
    body_->values.erase(it);
    body_->Save(name);
}

void Preferences::DeleteAll()
{
    auto& body = *body_;
    body.values.clear();
    body.unsaved.clear();
    if (body.file.empty()) return;
    body.unsavedClear = true;
    body.Try([&] { body.SaveUnsaved(); });
}

void Preferences::Flush()
{
    auto& body = *body_;
    if (body.file.empty()) return;
    body.Try([&] {
        if (!body.IsAllSaved()) body.SaveUnsaved();
        body.database->Run("PRAGMA wal_checkpoint(PASSIVE)");
    });
}

bool Preferences::IsFailing() const
{
    return body_->reported;
}

void Preferences::FlushSoon()
{
    body_->disk.Hurry();
}

Preferences& Preferences::Current()
{
    static Preferences memory("");
    return used ? *used : memory;
}

void Preferences::Use(Preferences* store)
{
    used = store;
}

}  // namespace lumidor
