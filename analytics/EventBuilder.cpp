/*
 * Checks an event that was put together and hands it to ZephraCloud, to be logged or kept as a
 * template. Misuse is reported to Tonsole, and LogNow reports exceptions from the hand-over there
 * too. Copies share one set of pieces, so taking the attributes through one copy empties them for
 * the others.
 */
#include "analytics/EventBuilder.h"

#include <stdexcept>

#include "analytics/QRTClientException.h"
#include "analytics/ZephraCloud.h"
#include "core/Tonsole.h"

namespace analytics {
namespace {

void Report(const std::exception& failure) {
  core::Tonsole::NFE(failure, ZephraCloud::Current());
}

}  // namespace

EventBuilder::EventBuilder(std::string eventName, Map attributes) : eventName_(std::move(eventName)) {
  pieces_->attributes = std::move(attributes);
  // The builder exists even so; SetAsTemplate and LogNow look at the name again and refuse it.
  if (eventName_.empty()) {
    Report(std::invalid_argument("only non-empty strings are valid event names (eventName)"));
  }
}

const engine::Value& EventBuilder::operator[](std::string_view attributeName) const {
  // The result is a reference, so a missing attribute needs an object that outlives the call.
  static const engine::Value none;
  const engine::Value* value = Attributes().Find(attributeName);
  return value ? *value : none;
}

EventBuilder& EventBuilder::SetAsTemplate() {
  if (eventName_.empty()) {
    Report(QRTClientException::In<EventBuilder>("called SetAsTemplate() with empty/default EventName"));
    return *this;
  }
  // The flag belongs to this builder and not to the shared pieces: copies made earlier don't get
  // it.
  isTemplate_ = true;
  ZephraCloud::ReceiveEventTemplate(*this);
  return *this;
}

void EventBuilder::LogNow() const {
  if (eventName_.empty()) {
    return Report(QRTClientException::In<EventBuilder>("called LogNow() with empty/default EventName"));
  }
  try {
    ZephraCloud::ReceiveLogEvent(*this);
  } catch (const std::exception& failure) {
    Report(failure);
  }
}

EventBuilder EventBuilder::MakeClone(std::string newName) const {
  if (newName == eventName_) return *this;
  EventBuilder clone(std::move(newName));
  *clone.pieces_ = *pieces_;
  return clone;
}

EventBuilder::Map EventBuilder::TakeAttributes() const {
  // Only the pointer is const here, so the shared map can be emptied.
  return isTemplate_ ? pieces_->attributes : std::exchange(pieces_->attributes, {});
}

}  // namespace analytics
