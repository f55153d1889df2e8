#pragma once
#include "world/town/InstanceBook.h"
