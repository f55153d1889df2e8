#include "engine/system/SystemBrowser.h"

#include <SDL.h>

namespace engine {

void SystemBrowser::Open(const std::string& url) {
  bool isPage =
      SDL_strncasecmp(url.c_str(), "http://", 7) == 0 || SDL_strncasecmp(url.c_str(), "https://", 8) == 0;
  bool isClean = std::all_of(url.begin(), url.end(), [](unsigned char c) { return c > ' ' && c != 127; });
  if (!isPage || !isClean) return Log::Warning(fmt::format("\"{}\" is no web page", url));
  Show(url);
}

// The address goes to the system as one argument: no shell reads it.
void SystemBrowser::Show(const std::string& url) {
  if (SDL_OpenURL(url.c_str()) != 0) Log::Warning(fmt::format("{} can't be opened: {}", url, SDL_GetError()));
}

}  // namespace engine
