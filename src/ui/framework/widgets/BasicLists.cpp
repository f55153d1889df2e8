#include "ui/framework/widgets/BasicLists.h"
