#include "net/store/DeviceStore.h"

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

void SetAside(const std::string& file) {
  for (const char* part : {"", "-wal", "-shm"}) {
    std::error_code none;
    std::filesystem::rename(file + part, file + ".damaged" + part, none);
  }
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
  std::string file = path.string();
  int result = SQLITE_CANTOPEN;
  if (!file.empty()) {
    std::error_code none;
    std::filesystem::create_directories(path.parent_path(), none);
    KeepPrivate(file);
    result = Connect(file);
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) {
      D::LogError(fmt::format("The settings in {} are damaged; beginning anew", file));
      SetAside(file);
      KeepPrivate(file);
      result = Connect(file);
    }
    if (result != SQLITE_OK) D::LogError(fmt::format("No settings in {}: {}", file, sqlite3_errstr(result)));
  }
  if (result != SQLITE_OK) Connect(":memory:");
  get = Prepare("SELECT value FROM settings WHERE key = ?");
  set = Prepare("INSERT OR REPLACE INTO settings VALUES (?, ?)");
  remove = Prepare("DELETE FROM settings WHERE key = ?");
  begin = Prepare("BEGIN IMMEDIATE");
  commit = Prepare("COMMIT");
}

DeviceStore::~DeviceStore() { Save(); }

// A value keeps the kind that it was written as. FULL: every commit reaches the disk before it returns.
int DeviceStore::Connect(const std::string& file) {
  sqlite3* opened = nullptr;
  int result = sqlite3_open(file.c_str(), &opened);
  database.reset(opened);
  if (result != SQLITE_OK) return result;
  sqlite3_busy_timeout(opened, 2000);  // another client may be writing
  return sqlite3_exec(opened,
                      "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;"
                      "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID",
                      nullptr, nullptr, nullptr);
}

DeviceStore::Statement DeviceStore::Prepare(const char* sql) {
  sqlite3_stmt* statement = nullptr;
  sqlite3_prepare_v3(database.get(), sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr);
  return Statement(statement);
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
void DeviceStore::SetString(std::string_view key, std::string_view value) {
  Write(key, [&](auto* row) { sqlite3_bind_text(row, 2, value.data(), int(value.size()), SQLITE_STATIC); });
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
