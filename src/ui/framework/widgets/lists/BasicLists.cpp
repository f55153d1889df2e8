#include "ui/framework/widgets/lists/BasicLists.h"
