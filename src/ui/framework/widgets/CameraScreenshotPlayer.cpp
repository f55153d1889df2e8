#include "ui/framework/widgets/CameraScreenshotPlayer.h"
