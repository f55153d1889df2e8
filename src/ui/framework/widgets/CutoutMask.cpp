#include "ui/framework/widgets/CutoutMask.h"
