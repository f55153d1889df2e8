#pragma once
// The helpers that every part of the game uses, all named `Util::…`.
#include "core/util/Codec.h"
#include "core/util/Descriptions.h"
#include "core/util/Format.h"
#include "core/util/Markup.h"
#include "core/util/Names.h"
#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "core/util/Sort.h"
