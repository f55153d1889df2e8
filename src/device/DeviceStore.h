#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace stelmaran {

// What the device remembers between runs: whole numbers, numbers and texts by name, in one file that only its
// owner may read. Once Save returns, nothing that happens to the process or the machine takes it away.
class DeviceStore {
 public:
  // A damaged file is set aside. What can be read of it begins a new one, and where that is too little, the
  // settings are as they were at the last start. Without a file, or with one that can only be read, all
  // changes stay in memory.
  explicit DeviceStore(const std::filesystem::path& file = {});
  ~DeviceStore();  // saves

  // A missing key reads as the value given, and so does one that was written as another kind.
  int GetInt(std::string_view key, int otherwise);
  float GetFloat(std::string_view key, float otherwise);
  std::string GetString(std::string_view key, std::string otherwise);
  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetString(std::string_view key, std::string_view value);
  void DeleteKey(std::string_view key);
  void Save();

  // Many writes that count as one: whoever saves meanwhile waits for its end, so either all of them last or
  // none.
  class Burst {
   public:
    explicit Burst(DeviceStore& store = DeviceStore::instance()) : store(store) { ++store.bursts; }
    ~Burst() {
      --store.bursts;
      store.Save();
    }
    Burst(const Burst&) = delete;

   private:
    DeviceStore& store;
  };

  // The program's own; in memory until Open has told it its file.
  static DeviceStore& instance();
  static void Open(const std::filesystem::path& file);

 private:
  struct Closer {
    void operator()(sqlite3* database) const;
    void operator()(sqlite3_stmt* statement) const;
  };
  using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

  int Connect(const std::string& file);  // answers SQLite's result
  static Statement Prepare(sqlite3* database, const char* sql);
  void TakeOver(const std::string& file);  // the settings of another one
  void KeepCopy(const std::string& copy);
  void Run(sqlite3_stmt* statement);  // to its end
  bool unsaved() const;
  template <class Bind>
  void Write(std::string_view key, Bind bind);
  template <class Read>
  void Find(std::string_view key, int kind, Read read);

  std::unique_ptr<sqlite3, Closer> database;
  Statement get, set, remove, begin, commit;
  int bursts = 0;
};

}  // namespace stelmaran
