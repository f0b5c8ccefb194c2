/*
 * Runs the preferences store against a real folder and checks that values outlive closing, damage,
 * a full disk, missing write permission and a killed process. The fixture makes one folder per
 * process and collects the texts of reports while a test runs. Tests look at what is on disk by
 * letting one store go and opening another on the same folder, so it matters where a store's scope
 * ends. Counting the collected reports shows whether trouble was told of, and only once.
 */
#include "platform/store/preferences.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "platform/base/report.h"
#include "platform/store/folder_lock.h"

namespace lumidor {
namespace {

namespace fs = std::filesystem;

struct PreferencesTest : testing::Test {
    fs::path folder = fs::temp_directory_path() / ("lumidor-preferences-" + std::to_string(getpid()));
    std::vector<std::string> reports;
    // The listener holds this and appends to reports, so reports is declared before it and the
    // destructor ends the listening before the members go.
    std::function<void()> endListening =
        ListenToReports([this](const Report& report) { reports.push_back(report.text); });

    PreferencesTest() { fs::create_directories(folder); }
    ~PreferencesTest() override
    {
        endListening();
        fs::remove_all(folder);
    }
    Preferences Open() const { return Preferences(folder.string()); }
};

TEST_F(PreferencesTest, KeepsValuesOfEachKind)
{
    // The length 7 is given because a plain C string would end at the zero byte: a, zero, b, 0xff,
    // a space and the two UTF-8 bytes of ü.
    const std::string text("a\0b\xff ü", 7), big(300'000, 'x');
    // The first round reads back through the store that wrote; the second opens the folder again
    // and must find the same on disk.
    for (bool again : {false, true}) {
        Preferences store = Open();
        if (!again) {
            store.SetInt("level", -2'000'000'000);
            store.SetFloat("volume", 0.1f);
            // A float that happens to be whole must stay a float, so GetInt on it gives the
            // fallback 7 below.
            store.SetFloat("whole", 3);
            store.SetText("text", text);
            store.SetText("big", "small before");
            store.SetText("big", big);
            store.SetText("empty", "");
            store.SetInt("gone", 1);
            store.Delete("gone");
        }
        EXPECT_EQ(store.GetInt("level", 7), -2'000'000'000);
        EXPECT_EQ(store.GetFloat("volume"), 0.1f);
        EXPECT_EQ(store.GetFloat("whole"), 3);
        EXPECT_EQ(store.GetText("text"), text);
        EXPECT_EQ(store.GetText("big"), big);
        EXPECT_TRUE(store.Has("empty"));
        EXPECT_EQ(store.GetText("empty", "fallback"), "");
        EXPECT_FALSE(store.Has("gone"));
        // Another kind reads as absent.
        EXPECT_EQ(store.GetInt("volume", 7), 7);
        EXPECT_EQ(store.GetInt("whole", 7), 7);
        EXPECT_EQ(store.GetFloat("level", 7), 7);
        EXPECT_EQ(store.GetText("level", "seven"), "seven");
    }
    Open().DeleteAll();
    EXPECT_FALSE(Open().Has("level"));
    EXPECT_EQ(reports, std::vector<std::string>{});
}

TEST_F(PreferencesTest, DamagedFileIsSetAsideAndTheAppStarts)
{
    fs::path file = folder / "preferences.db";
    // Opening for reading and writing keeps the file's other bytes and its size; a plain ofstream
    // would empty it first.
    auto overwrite = [&](std::size_t from, std::size_t size) {
        std::fstream out(file, std::ios::in | std::ios::out | std::ios::binary);
        out.seekp(std::streamoff(from));
        out << std::string(size, '\x5a');
    };
    struct Case {
        const char* name;
        std::function<void()> damage;
    };
    int count = 0;
    for (auto& [name, damage] : {
             Case{"another file", [&] { std::ofstream(file) << "this is a letter to my aunt"; }},
             Case{"first page overwritten", [&] { overwrite(0, 4096); }},
             Case{"later pages overwritten", [&] { overwrite(3 * 4096, 4 * 4096); }},
             Case{"cut off", [&] { fs::resize_file(file, fs::file_size(file) / 2); }},
         }) {
        SCOPED_TRACE(name);
        {
            Preferences store = Open();
            for (int i = 0; i < 500; ++i) store.SetText("key" + std::to_string(i), std::string(100, 'v'));
        }
        damage();
        auto size = fs::file_size(file);
        // SQLite looks for a journal under this name beside the database. It has to move aside
        // with the file, or the fresh database would meet a journal that isn't its own.
        std::ofstream(file.string() + "-wal") << "a journal that was left over";
        reports.clear();
        {
            Preferences store = Open();
            EXPECT_FALSE(store.Has("key0"));
            store.SetInt("new", 1);
            EXPECT_EQ(reports.size(), 1u);
        }
        EXPECT_EQ(Open().GetInt("new"), 1);
        fs::path aside = folder / ("damaged-" + std::to_string(++count));
        EXPECT_EQ(fs::file_size(aside / "preferences.db"), size);
        EXPECT_TRUE(fs::exists(aside / "preferences.db-wal"));
    }
}

TEST_F(PreferencesTest, ADamagedKeyCostsOnlyItsOwnValue)
{
    {
        Preferences store = Open();
        store.SetInt("medium", 1);
        store.SetInt("other", 2);
    }
    std::fstream file(folder / "preferences.db", std::ios::in | std::ios::out | std::ios::binary);
    // The iterators read from the stream's buffer and leave its state good at the end of the file,
    // so the seek and the write below still work.
    std::string bytes{std::istreambuf_iterator<char>(file), {}};
    file.seekp(std::streamoff(bytes.find("medium"))) << 'x' << std::flush;  // in the table, not in its index

    Open().SetInt("medium", 3);
    EXPECT_EQ(Open().GetInt("medium"), 3);
    EXPECT_EQ(Open().GetInt("other"), 2);
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(PreferencesTest, AForeignTableIsSetAside)
{
    int count = 0;
    for (const char* table :
         {"CREATE TABLE preferences (key PRIMARY KEY, value); INSERT INTO preferences VALUES (1, 2)",
          "CREATE TABLE preferences (key, value)"}) {
        fs::remove(folder / "preferences.db");
        sqlite3* foreign = nullptr;
        sqlite3_open((folder / "preferences.db").c_str(), &foreign);
        sqlite3_exec(foreign, table, nullptr, nullptr, nullptr);
        sqlite3_close(foreign);

        Open().SetInt("new", 1);
        EXPECT_EQ(Open().GetInt("new"), 1) << table;
        EXPECT_TRUE(fs::exists(folder / ("damaged-" + std::to_string(++count)))) << table;
    }
}

TEST_F(PreferencesTest, AFolderServesOneAppAtATime)
{
    {
        FolderLock first(folder);
        EXPECT_THROW(FolderLock{folder}, std::runtime_error);
    }
    EXPECT_NO_THROW(FolderLock{folder});
    EXPECT_TRUE(fs::is_empty(folder));
}

TEST_F(PreferencesTest, FullDiskIsReportedOnceAndSavedLater)
{
    // Writing past the file size limit raises this signal, which ends the process by default. When
    // it is ignored, the write fails with an error instead, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    Preferences store = Open();
    store.SetInt("before", 1);
    rlimit usual, full{0, 0};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit drops to 0. A process without privileges can't raise a lowered hard
    // limit again, and the usual limits have to come back below.
    full.rlim_max = usual.rlim_max;
    setrlimit(RLIMIT_FSIZE, &full);
    store.SetInt("level", 5);
    store.SetInt("level", 6);
    store.Delete("before");
    store.Flush();
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_EQ(reports.size(), 1u);
    EXPECT_EQ(store.GetInt("level"), 6);

    store.Flush();
    // A second store has to read from disk, so this shows that the second Flush saved what the
    // first couldn't.
    EXPECT_EQ(Open().GetInt("level"), 6);
    EXPECT_FALSE(Open().Has("before"));
}

// The superuser may write everywhere, so this test plays as somebody else.
struct AsNobody {
    // Only the effective user changes, so the real one stays root and the destructor can switch
    // back. For anyone but root, change is false and nothing happens.
    AsNobody() { change = geteuid() == 0 && seteuid(65534) == 0; }
    ~AsNobody()
    {
        if (change) change = seteuid(0) != 0;
    }
    bool change;
};

TEST_F(PreferencesTest, ReadOnlyFolderIsReportedOnceAndPlayGoesOn)
{
    for (bool empty : {true, false}) {
        // In a URI, which SQLite can also take as a file name, # and ? would end the path early,
        // so this name must be taken literally.
        fs::path readOnly = folder / (empty ? "empty" : "with # values?");
        fs::create_directory(readOnly);
        if (!empty) Preferences(readOnly.string()).SetInt("level", 5);
        fs::permissions(readOnly, fs::perms(0555));
        reports.clear();
        // A pointer, because the store is opened as the other user but must outlive that scope: it
        // is deleted once the folder is writable again.
        Preferences* store = nullptr;
        {
            AsNobody nobody;
            store = new Preferences(readOnly.string());
            EXPECT_EQ(store->GetInt("level", 1), empty ? 1 : 5);
            store->SetInt("score", 9);
            store->SetInt("score", 10);
            store->Flush();
            EXPECT_EQ(store->GetInt("score"), 10);
            EXPECT_EQ(reports.size(), 1u);
        }
        fs::permissions(readOnly, fs::perms(0755));
        delete store;  // a last chance to save, which succeeds now
        Preferences later(readOnly.string());
        EXPECT_EQ(later.GetInt("score"), 10);
        EXPECT_EQ(later.GetInt("level", 1), empty ? 1 : 5);
    }
}

// The child tells of every write that has returned; all of them must be there after it was killed.
TEST_F(PreferencesTest, KillingTheProcessLosesNothing)
{
    int expected = 0;
    for (int round = 0; round < 15; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            Preferences store = Open();
            for (int i = store.GetInt("count") + 1;; ++i) {
                store.SetInt("count", i);
                store.SetText("game" + std::to_string(i % 50), std::string(std::size_t(i * 37 % 9000), 'g'));
                // The number is told only after both writes have returned, so the parent may count
                // on both. For i = 120, game20 has 4440 letters.
                if (write(ends[1], &i, sizeof i) != sizeof i) _exit(1);
                if (i % 100 == 0) store.Flush();
            }
        }
        // If the parent kept this end open, the loop that drains the pipe would never see its end
        // after the child's death.
        close(ends[1]);
        int told = 0;
        // A pseudo-random number of writes, and then it dies in the middle of one.
        for (int i = 0; i < 1 + round * 71 % 200; ++i)
            if (read(ends[0], &told, sizeof told) != sizeof told) break;
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &told, sizeof told) == sizeof told) {
        }
        close(ends[0]);

        ASSERT_GT(told, expected);
        Preferences store = Open();
        expected = store.GetInt("count");
        ASSERT_GE(expected, told);
        // The child may have saved the next count and died before telling it, so one more is
        // allowed. Its text goes under another key, so the one checked below is untouched.
        ASSERT_LE(expected, told + 1);
        ASSERT_EQ(store.GetText("game" + std::to_string(told % 50)).size(), std::size_t(told * 37 % 9000));
    }
    EXPECT_EQ(reports, std::vector<std::string>{});
}

}  // namespace
}  // namespace lumidor
