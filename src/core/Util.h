#pragma once
// The helpers that every part of the game uses, all named `Util::…`.
#include "core/util/Format.h"
#include "core/util/Markup.h"
#include "core/util/Parse.h"
