#include "ui/framework/widgets/effects/TweenTool.h"
