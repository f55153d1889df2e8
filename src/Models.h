// What the models and what they stand on include most; compiled once. No screen, no scene and no running
// session belongs here: whoever needs one in a model finds it missing. Nor does what changes often, such as the
// device's settings, the hero's requests and the names of the texts.
#include "engine/core/Precompiled.h"
// The headers below count on it.
#include <fstream>
#include <random>

#include "assets/AssetLoader.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/D.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalyticsSchema.h"
#include "core/util/Json.h"
#include "data/AppInfo.h"
#include "data/Catalogue.h"
#include "data/VariableBook.h"
#include "data/XMLBook.h"
#include "data/language/Language.h"
#include "items/model/equipment/Equipment.h"
#include "net/ServerConstants.h"
