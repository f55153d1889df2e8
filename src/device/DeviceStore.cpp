#include "device/DeviceStore.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include "core/D.h"

namespace stelmaran {

namespace {

// SQLite gives its other files the rights of the first.
void KeepPrivate(const std::string& file) {
  int opened = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (opened < 0) return;
  fchmod(opened, S_IRUSR | S_IWUSR);
  close(opened);
}

constexpr const char* parts[] = {"-shm", "-wal", ""};  // of a database

void Remove(const std::string& file) {
  std::error_code none;
  for (const char* part : parts) std::filesystem::remove(file + part, none);
}

std::string CopyOf(std::string_view file) { return fmt::format("{}.copy", file); }
std::string DamagedOf(std::string_view file) { return fmt::format("{}.damaged", file); }

// Answers where the file is now. What was set aside before must not mix with it.
std::string SetAside(const std::string& file) {
  const std::string aside = DamagedOf(file);
  Remove(aside);
  std::error_code stays;
  for (const char* part : parts) std::filesystem::rename(file + part, aside + part, stays);
  return stays ? file : aside;
}

std::string AsUri(std::string_view file) {
  constexpr std::string_view special = "%?#";
  std::string uri = "file:";
  for (char sign : file)
    uri += special.find(sign) == special.npos ? std::string(1, sign) : fmt::format("%{:02x}", int(sign));
  return uri;
}

std::unique_ptr<DeviceStore>& Device() {
  static auto device = std::make_unique<DeviceStore>();
  return device;
}

}  // namespace

void DeviceStore::Closer::operator()(sqlite3* database) const { sqlite3_close(database); }
void DeviceStore::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

DeviceStore& DeviceStore::instance() { return *Device(); }
void DeviceStore::Open(const std::filesystem::path& file) { Device() = std::make_unique<DeviceStore>(file); }

DeviceStore::DeviceStore(const std::filesystem::path& path) {
  const std::string file = path.string(), copy = CopyOf(file);
  std::vector<std::string> former;  // each adds to the one before it what is newer
  int result = SQLITE_CANTOPEN;
  if (!file.empty()) {
    std::error_code none;
    std::filesystem::create_directories(path.parent_path(), none);
    const bool emptied = std::filesystem::file_size(file, none) == 0;  // SQLite would begin anew in silence
    KeepPrivate(file);
    result = Connect(file);
    if (emptied || result == SQLITE_NOTADB || result == SQLITE_CORRUPT) {
      D::LogError(fmt::format("The settings in {} are damaged; keeping what can be read", file));
      database.reset();
      former = {copy, SetAside(file)};
      KeepPrivate(file);
      result = Connect(file);
    }
    if (result != SQLITE_OK) {
      D::LogError(fmt::format("Settings can't be kept in {}: {}", file, sqlite3_errstr(result)));
      if (former.empty()) former = {file};
    }
  }
  if (result != SQLITE_OK) Connect(":memory:");
  get = Prepare(database.get(), "SELECT value FROM settings WHERE key = ?");
  set = Prepare(database.get(), "INSERT OR REPLACE INTO settings VALUES (?, ?)");
  remove = Prepare(database.get(), "DELETE FROM settings WHERE key = ?");
  begin = Prepare(database.get(), "BEGIN IMMEDIATE");
  commit = Prepare(database.get(), "COMMIT");
  for (const auto& each : former) TakeOver(each);
  if (result != SQLITE_OK || unsaved()) return;
  KeepCopy(copy);
  Remove(DamagedOf(file));  // all that can be read of it is here, and a login may be among the rest
}

DeviceStore::~DeviceStore() { Save(); }

// A value keeps the kind that it was written as. FULL: every commit reaches the disk before it returns.
int DeviceStore::Connect(const std::string& file) {
  sqlite3* opened = nullptr;
  int result = sqlite3_open(file.c_str(), &opened);
  database.reset(opened);
  if (result != SQLITE_OK) return result;
  sqlite3_busy_timeout(opened, 2000);  // another client may be writing
  bool sound = false;                  // as the last row says
  auto onRow = [](void* sound, int, char** row, char**) {
    *static_cast<bool*>(sound) = std::string_view(row[0]) == "ok";
    return 0;
  };
  result = sqlite3_exec(opened,
                        "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON;"
                        "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
                        "PRAGMA quick_check(1)",
                        onRow, &sound, nullptr);
  if (result != SQLITE_OK) return result;
  if (!sound) return SQLITE_CORRUPT;
  return sqlite3_db_readonly(opened, "main") ? SQLITE_READONLY : SQLITE_OK;
}

DeviceStore::Statement DeviceStore::Prepare(sqlite3* database, const char* sql) {
  sqlite3_stmt* statement = nullptr;
  sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr);
  return Statement(statement);
}

// As the settings are at each start, for the day when too little of the file can be read. The former copy
// goes once this one is whole; neither has to be on the disk at once, since the file itself is sound today.
void DeviceStore::KeepCopy(const std::string& copy) {
  const std::string fresh = copy + ".new";
  std::error_code none;
  std::filesystem::remove(fresh, none);
  KeepPrivate(fresh);
  sqlite3_exec(database.get(), "PRAGMA synchronous = OFF", nullptr, nullptr, nullptr);
  auto into = Prepare(database.get(), "VACUUM INTO ?");
  sqlite3_bind_text(into.get(), 1, fresh.data(), int(fresh.size()), SQLITE_STATIC);
  if (sqlite3_step(into.get()) == SQLITE_DONE) std::filesystem::rename(fresh, copy, none);
  into.reset();
  sqlite3_exec(database.get(), "PRAGMA synchronous = FULL", nullptr, nullptr, nullptr);
}

// Where no lock can be written, it is read as it lies there. From either end, since damage may hide what
// comes behind it.
void DeviceStore::TakeOver(const std::string& file) {
  for (const char* how : {"?mode=ro", "?immutable=1"}) {
    sqlite3* opened = nullptr;
    sqlite3_open_v2((AsUri(file) + how).c_str(), &opened, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
    std::unique_ptr<sqlite3, Closer> former(opened);
    for (const char* order :
         {"SELECT * FROM settings ORDER BY key", "SELECT * FROM settings ORDER BY key DESC"}) {
      auto rows = Prepare(opened, order);
      while (rows && sqlite3_step(rows.get()) == SQLITE_ROW)
        if (auto* key = reinterpret_cast<const char*>(sqlite3_column_text(rows.get(), 0)); key && *key)
          Write(key, [&](auto* row) { sqlite3_bind_value(row, 2, sqlite3_column_value(rows.get(), 1)); });
    }
    if (unsaved()) return Save();
  }
}

void DeviceStore::Run(sqlite3_stmt* statement) {
  if (sqlite3_step(statement) != SQLITE_DONE)
    D::LogError(fmt::format("Settings: {}", sqlite3_errmsg(database.get())));
  sqlite3_reset(statement);
}

template <class Read>
void DeviceStore::Find(std::string_view key, int kind, Read read) {
  sqlite3_bind_text(get.get(), 1, key.data(), int(key.size()), SQLITE_STATIC);
  if (sqlite3_step(get.get()) == SQLITE_ROW && sqlite3_column_type(get.get(), 0) == kind) read(get.get());
  sqlite3_reset(get.get());
}
int DeviceStore::GetInt(std::string_view key, int otherwise) {
  Find(key, SQLITE_INTEGER, [&](auto* row) { otherwise = sqlite3_column_int(row, 0); });
  return otherwise;
}
float DeviceStore::GetFloat(std::string_view key, float otherwise) {
  Find(key, SQLITE_FLOAT, [&](auto* row) { otherwise = float(sqlite3_column_double(row, 0)); });
  return otherwise;
}
std::string DeviceStore::GetString(std::string_view key, std::string otherwise) {
  Find(key, SQLITE_TEXT, [&](auto* row) {
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
    otherwise.assign(text, size_t(sqlite3_column_bytes(row, 0)));
  });
  return otherwise;
}

template <class Bind>
void DeviceStore::Write(std::string_view key, Bind bind) {
  if (!unsaved()) Run(begin.get());
  sqlite3_bind_text(set.get(), 1, key.data(), int(key.size()), SQLITE_STATIC);
  bind(set.get());
  Run(set.get());
}
void DeviceStore::SetInt(std::string_view key, int value) {
  Write(key, [&](auto* row) { sqlite3_bind_int(row, 2, value); });
}
void DeviceStore::SetFloat(std::string_view key, float value) {
  Write(key, [&](auto* row) { sqlite3_bind_double(row, 2, value); });
}
// What is emptied, such as a login, is to be gone from the copy and the journal, too.
void DeviceStore::SetString(std::string_view key, std::string_view value) {
  const bool forgets = value.empty() && !GetString(key, "").empty();
  Write(key, [&](auto* row) { sqlite3_bind_text(row, 2, value.data(), int(value.size()), SQLITE_STATIC); });
  const char* file = sqlite3_db_filename(database.get(), "main");
  if (!forgets || !file || !*file) return;  // in memory there is no copy
  const std::string copy = CopyOf(file);
  std::error_code none;
  std::filesystem::remove(copy, none);
  Save();
  if (unsaved()) return;  // then the next start does the rest
  sqlite3_wal_checkpoint_v2(database.get(), "main", SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
  KeepCopy(copy);
}
void DeviceStore::DeleteKey(std::string_view key) {
  if (!unsaved()) Run(begin.get());
  sqlite3_bind_text(remove.get(), 1, key.data(), int(key.size()), SQLITE_STATIC);
  Run(remove.get());
}

bool DeviceStore::unsaved() const { return !sqlite3_get_autocommit(database.get()); }
void DeviceStore::Save() {
  if (unsaved() && bursts == 0) Run(commit.get());
}

}  // namespace stelmaran
