#pragma once

#include <memory>
#include <string>

#include "analytics/Getter.h"

namespace analytics {

// An event that is put together piece by piece. Copies speak of the same attributes and dimensions; once it
// is logged, they are gone.
//
//   ZephraCloud::BuildEvent("App Death").Attribute("reason", 4).Attribute("pid", pid).LogNow();
//
// A template keeps them: it is known by its name, and may be logged again and again.
class EventBuilder {
 public:
  using Map = engine::Value::Map;

  EventBuilder() = default;
  // A name is never empty.
  explicit EventBuilder(std::string eventName, Map attributes = {});

  const std::string& EventName() const { return eventName_; }
  bool IsTemplate() const { return isTemplate_; }
  const Map& Attributes() const { return pieces_->attributes; }
  const Map& Dimensions() const { return pieces_->dimensions; }
  // None when there is no such attribute.
  const engine::Value& operator[](std::string_view attributeName) const;

  // See ValueOf. What stands for nothing when the event is logged is left out.
  template <class T>
  EventBuilder& Attribute(std::string_view name, T value) {
    pieces_->attributes[name] = ValueOf(std::move(value));
    return *this;
  }
  // Also goes with all later events.
  template <class T>
  EventBuilder& Dimension(std::string_view name, T value) {
    pieces_->dimensions[name] = ValueOf(std::move(value));
    return *this;
  }

  // Takes the place of an earlier template of that name.
  EventBuilder& SetAsTemplate();
  void LogNow() const;
  // Under another name, and no template. Under the same one it is the same event.
  EventBuilder MakeClone(std::string newName) const;

  bool SharesPiecesWith(const EventBuilder& other) const { return pieces_ == other.pieces_; }
  // For whoever makes the log: a template keeps its own.
  Map TakeAttributes() const;

 private:
  struct Pieces {
    Map attributes;
    Map dimensions;
  };

  std::string eventName_;
  std::shared_ptr<Pieces> pieces_ = std::make_shared<Pieces>();
  bool isTemplate_ = false;
};

}  // namespace analytics
