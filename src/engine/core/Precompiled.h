// What nearly every file includes; compiled once.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/Members.h"
#include "engine/core/Ref.h"
#include "engine/scene/Scene.h"
