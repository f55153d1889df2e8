#pragma once
// The helpers that every part of the game uses, all named `Util::…`. Those for controls and objects are in
// core/util/Interface.h.
#include "core/util/Codec.h"
#include "core/util/Descriptions.h"
#include "core/util/Format.h"
#include "core/util/Markup.h"
#include "core/util/Names.h"
#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "core/util/Sort.h"
