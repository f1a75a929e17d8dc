/*
 * Turns what Facts tells at each look into a list of popups, and sorts out those that nobody asked
 * for. A change in the number of offers opens a short window, and the next new popup within it
 * counts as uninvited and takes the peace measured at that offer.
 */
#include "app/session/PopupDiary.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Time.h"

namespace app {

void PopupDiary::Look() {
  using engine::Facts;
  const double now = engine::Time::Now();
  const std::string popup = Facts::Get("dimmed") == "yes" ? *Facts::Get("popup") : "none";
  const std::string offers = Facts::Get("offers").value_or("0");
  if (offers != std::exchange(offers_, offers)) {
    lastOffer_ = now;
    peace_ = now - lastDisturbance_;
  }
  if (popup != popup_ && popup != "none") {
    constexpr double kLongestWay = 3;  // what he opens later he has chosen himself, such as by an arrow
    const bool isUninvited = now <= lastOffer_ + kLongestWay;
    entries_.push_back({now, popup, isUninvited, peace_});
    // One offer accounts for one popup, so a second one soon after counts as his own choice.
    if (isUninvited) lastOffer_ = kNever;
  }
  popup_ = popup;
  // Stays last, since an offer must be measured against the disturbance known from the look
  // before: with 40 kept, one at 100 had 60 s of peace.
  lastDisturbance_ = now - std::stod(Facts::Get("peace").value_or("0"));
}

double PopupDiary::LeastPeace() const {
  double least = std::numeric_limits<double>::infinity();
  for (const Entry& entry : entries_) {
    if (entry.isUninvited) least = std::min(least, entry.peace);
  }
  return least;
}

bool PopupDiary::IsNagged() const {
  constexpr double kMinute = 60;
  constexpr double kBetweenLooks = 1;
  // Looks blur the time by a second, so 59.5 s passes and 58 s is nagging.
  return LeastPeace() < kMinute - kBetweenLooks;
}

std::string PopupDiary::TellPeace() const {
  const double least = LeastPeace();
  return std::isinf(least)
             ? "no popup came by itself"
             : engine::Format("at least {0:F0} s of peace before a popup that came by itself", least);
}

std::string PopupDiary::Tell() const {
  std::string told;
  for (const Entry& entry : entries_) {
    const int time = static_cast<int>(entry.time);
    told += engine::Format(" {0}:{1:00} {2}", time / 60, time % 60, entry.popup);
    if (entry.isUninvited) told += engine::Format(" by itself after {0:F0} s", entry.peace);
    told += ",";
  }
  if (!told.empty()) told.pop_back();
  return told;
}

}  // namespace app
