#include "ui/framework/widgets/TweenTool.h"
