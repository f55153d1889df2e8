#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// Every text that the player reads, by its link ("ui_yes"), in the language of the application.
class Language {
 public:
  using Values = std::vector<std::string>;

  // Replaces the dictionary with the texts of a language document; throws a DataError.
  static void Init(std::string xml) { Use(Read(std::move(xml))); }
  // The same in two steps, of which the long one may run on any thread.
  struct Dictionary;
  static std::shared_ptr<const Dictionary> Read(std::string xml);
  static void Use(std::shared_ptr<const Dictionary> texts);

  // The text of a link with "#value1#", "#value2#" … filled and its markup expanded; with colour the values
  // are green. An unknown link is its own text.
  static std::string GetString(std::string_view link, const Values& values = {}, bool color = false);
  static std::string GetLink(std::string_view link);

  // The document of the application's language; the English one when the game isn't translated into that.
  static std::optional<std::string> LoadLangFromDLC(bool assetBundlesEnabled);
};

}  // namespace stelmaran
