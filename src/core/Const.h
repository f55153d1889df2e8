/*
 * Gathers compile-time constants and has no state or behaviour of its own.
 */
#pragma once
#include <string_view>

namespace stelmaran {

// Names that the scenes, the maps and the crash reports share.
struct Const {
  struct Scenes {
    // Capitals differ from name to name, as in "Main" and "town". With auto these are plain C
    // strings, so == between two of them compares addresses; compare through std::string_view to
    // compare the text.
    static constexpr auto SCENE_LOGIN = "Login", SCENE_MAIN = "Main", SCENE_FISHING = "Fishing",
                          SCENE_DUNGEON = "Dungeon", SCENE_BATTLE = "Battle", SCENE_PAUSED = "Paused",
                          SCENE_TOWN = "town", SCENE_GUILD = "guild", SCENE_ARMORY = "armory",
                          SCENE_PLAYER_ARMORY = "player_armory";
  };
  struct CrashReportKeys {
    static constexpr auto AUTH_USERNAME = "AuthUsername", AUTH_ID = "AuthID", USER_ID = "UserID",
                          CHAR_ID = "CharID", CHAR_NAME = "CharName";
  };
  struct Values {
    static constexpr int LOGIN_ATTEMPS = 15;  // of a platform login, while the server is busy
    static constexpr int IAP_ATTEMPS = 3;     // to reach the platform's store
  };
  struct ServerEventParams {
    static constexpr auto SUCCESS = "success", PARAMS = "params", CMD = "cmd";
  };
  struct Tags {
    static constexpr auto DYNAMIC_SPRITE = "DynamicSprite";
  };
  struct Tools {
    static constexpr auto LAYER_ADJUSTMENT = "LayerAdjuster", MAP_LAYER_SUFIX = "Map",
                          MAP_FISHING_LAYER_SUFIX = "Fishing";
    // Floats, so that a ratio isn't cut to a whole number: 800 / 480 gives about 1.67, not 1.
    static constexpr float OPTIMAL_HEIGHT_RESOLUTION = 480, OPTIMAL_WIDTH_RESOLUTION = 800;
  };
  struct LayerMasks {
    static constexpr auto MOUSE = "Mouse", UI = "UI", OVERUI = "OVERUI", DEFAULT = "Default";
  };
  struct CustomSortingLayers {
    // Spelled "OverUI" here but "OVERUI" among the layer masks, so one can't stand in for the
    // other.
    static constexpr auto OVERALL = "Overall", BATTLE = "Battle", BACKGROUND = "Background", UI = "UI",
                          DEFAULT = "Default", OVERUI = "OverUI";
  };
};

// The client's platforms, as the server numbers them.
struct ClientRef {
  // Numbered by position, from 0 for the first to 6 for the last. An entry put in between would
  // shift the numbers after it.
  enum {
    AS3_LEGACY,
    CLIENT_PLATFORM_ANDROID,
    CLIENT_PLATFORM_IOS,
    CLIENT_PLATFORM_WEBGL,
    CLIENT_PLATFORM_STEAM,
    CLIENT_PLATFORM_TESSALOOM,
    CLIENT_PLATFORM_LOCAL,
  };
};

}  // namespace stelmaran
