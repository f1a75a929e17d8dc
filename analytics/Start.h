#pragma once

#include "framework/Boot.h"

namespace analytics {

// Adds all that the analytics have to do before the first scene. What is logged before that has to wait.
void AddTo(framework::Boot& boot);

}  // namespace analytics
