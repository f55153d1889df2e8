#pragma once
#include "engine/core/Event.h"

namespace stelmaran {

// An event about one thing: a window that opens, a model that changed. Listeners that don't need it take no
// argument.
template <class T>
using ObjectEvent = engine::Event<T>;

}  // namespace stelmaran
