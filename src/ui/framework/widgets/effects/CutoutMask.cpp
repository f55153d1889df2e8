#include "ui/framework/widgets/effects/CutoutMask.h"
