#include "ui/framework/widgets/DestroyedEvent.h"
