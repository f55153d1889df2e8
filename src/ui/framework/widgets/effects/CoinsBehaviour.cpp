#include "ui/framework/widgets/effects/CoinsBehaviour.h"
