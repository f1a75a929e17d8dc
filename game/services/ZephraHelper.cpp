/*
 * Queues analytics events until Init and from then on sends each as it comes, unless the service
 * is switched off or the player has opted out.
 */
#include "game/services/ZephraHelper.h"

#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

bool ZephraHelper::IsEnabled() const {
  return EnableFeatureTable::EnableZephraCloud() && !framework::PrivacyHelper::Instance().IsOptOut();
}

void ZephraHelper::Init() {
  // A second call finds the flag set and does nothing.
  if (std::exchange(isInit, true)) return;
  ProcessCachedEvents();
}

void ZephraHelper::LogEvent(std::string_view eventName, EventTexts attributes) {
  cacheDataQueue.push_back({std::string(eventName), std::move(attributes)});
  if (isInit) ProcessCachedEvents();
}

void ZephraHelper::ProcessCachedEvents() {
  // Emptied before the check, so events met while disabled are dropped, not sent later.
  std::deque<CacheData> events = std::exchange(cacheDataQueue, {});
  if (!IsEnabled()) return;
  try {
    // A failure ends the loop: the events after it are lost, as the queue is already empty.
    for (CacheData& event : events) SendLog(std::move(event));
  } catch (const std::exception& failure) {
    framework::BvDebug::LogErrorFormat("Zephra", "Process cached events error {0}", failure.what());
  }
}

// Those who make the game would be counted as players.
void ZephraHelper::SendLog(CacheData event) {
  if (framework::GlobalContext::Environment().IsDebugBuild()) return;
  analytics::ZephraCloud::Attributes attributes;
  for (auto& [name, text] : event.eventData) attributes[name] = std::move(text);
  analytics::ZephraCloud::LogEvent(event.eventName, std::move(attributes));
}

}  // namespace game
