#pragma once
#include "world/town/Instance.h"
