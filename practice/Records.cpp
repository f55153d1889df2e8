/*
 * Stores encoded objects by name in one SQLite table. Each operation prepares a Statement, steps
 * it and lets the destructor finalize it. SQLite's errors come out as runtime_error.
 */
#include "practice/Records.h"

#include <sqlite3.h>

namespace practice {

class Records::Statement {
 public:
  // SQLITE_STATIC means that SQLite doesn't copy: name and data must live until the last Next. The
  // results of binding are ignored, as some statements have fewer than two parameters.
  Statement(sqlite3* file, const char* sql, const std::string& name = {}, std::string_view data = {})
      : file(file) {
    if (sqlite3_prepare_v2(file, sql, -1, &statement, nullptr) != SQLITE_OK) Fail();
    sqlite3_bind_text(statement, 1, name.data(), int(name.size()), SQLITE_STATIC);
    sqlite3_bind_blob(statement, 2, data.data(), int(data.size()), SQLITE_STATIC);
  }
  ~Statement() { sqlite3_finalize(statement); }
  bool Next() {
    int result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
  }
  // Needs a Next that returned true. The bytes are copied because SQLite's pointer ends with the
  // next step.
  std::string Column() {
    auto bytes = static_cast<const char*>(sqlite3_column_blob(statement, 0));
    return {bytes, size_t(sqlite3_column_bytes(statement, 0))};
  }

 private:
  void Fail() { throw std::runtime_error(sqlite3_errmsg(file)); }
  sqlite3* file;
  sqlite3_stmt* statement = nullptr;
};

Records::Records(const std::filesystem::path& path) {
  if (sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &file) != SQLITE_OK)
    throw std::runtime_error(path.string() + ": " + sqlite3_errmsg(file));
  // It holds the digests of passwords. The journal's files take their rights from it.
  using std::filesystem::perms;
  if (!path.empty()) std::filesystem::permissions(path, perms::owner_read | perms::owner_write);
  for (auto sql : {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = OFF",
                   "CREATE TABLE IF NOT EXISTS records(name TEXT PRIMARY KEY, data BLOB) WITHOUT ROWID"})
    Statement(file, sql).Next();
}

Records::~Records() { sqlite3_close(file); }

// A record that can't be decoded reads like a missing one.
ServerObject Records::Get(const std::string& name) {
  Statement row(file, "SELECT data FROM records WHERE name = ?", name);
  if (!row.Next()) return {};
  return ServerObject::Decode(row.Column()).value_or(ServerObject());
}

// The temporary from Encoded lives until the end of the whole expression, so it outlasts Next.
void Records::Put(const std::string& name, const ServerObject& object) {
  Statement(file, "INSERT OR REPLACE INTO records VALUES(?, ?)", name, object.Encoded()).Next();
}

// Comparing with substr keeps % and _ plain characters, unlike LIKE. The order is that of text:
// "hero/10" comes before "hero/2".
std::vector<std::string> Records::Names(const std::string& prefix) {
  std::vector<std::string> names;
  Statement row(file, "SELECT name FROM records WHERE substr(name, 1, length(?1)) = ?1 ORDER BY name",
                prefix);
  while (row.Next()) names.push_back(row.Column());
  return names;
}

int Records::NextId() {
  int id = Get("last id").GetInt("id") + 1;
  Put("last id", {{"id", id}});
  return id;
}

}  // namespace practice
