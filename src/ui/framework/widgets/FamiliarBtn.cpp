#include "ui/framework/widgets/FamiliarBtn.h"
