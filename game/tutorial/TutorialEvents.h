/*
 * Declares two tutorial events, a bare one and one with a flag for showing.
 */
#pragma once

#include "framework/Event.h"

namespace game {

struct OnTutorialFinishedEvent : framework::IEvent {};

struct ShowPlotGuideArrowEvent : framework::IEventWithData {
  bool IsShow = false;
};

}  // namespace game
