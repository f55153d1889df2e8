#include "ui/framework/widgets/CoinsBehaviour.h"
