#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// The looks under which pictures of workers are filed. Several kinds of worker share one.
enum class WorkerIconType { Cashier = 0, Shelver = 1, GeneralWorker = 2, Farmer = 3, Server = 4 };

}  // namespace game
