/*
 * Creates a randomly named folder in the system's temporary directory and removes it with its
 * contents on destruction.
 */
#pragma once
#include <filesystem>
#include <fstream>
#include <random>

// A folder of the test's own, gone with it.
struct TempFolder {
  std::filesystem::path path =
      std::filesystem::temp_directory_path() / fmt::format("stelmaran-{:08x}", std::random_device()());

  TempFolder() { std::filesystem::create_directories(path); }
  TempFolder(const TempFolder&) = delete;
  ~TempFolder() { std::filesystem::remove_all(path); }

  std::filesystem::path Write(const std::filesystem::path& name, std::string_view content) const {
    // The name may contain folders: for "a/b.txt" this makes "a" first, as ofstream creates no
    // folders.
    std::filesystem::create_directories((path / name).parent_path());
    std::ofstream(path / name, std::ios::binary) << content;
    return path / name;
  }
};
