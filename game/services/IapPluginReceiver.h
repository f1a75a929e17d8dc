/*
 * Declares the component that receives the store plugin's answers. Each handler picks a state or
 * an info type, and the type of that enum chooses the Post overload.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/services/IapEvents.h"

namespace game {

// Hears the plugin for purchases, which sends to GlobalContext's ReceiverAnchor.
class IapPluginReceiver : public engine::Component {
 public:
  static engine::FieldList<IapPluginReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers();

  void OnInitSuccess(const std::string& text) { Post(text, IapInfoType::Init); }
  void OnQueryProductDetail(const std::string& text) { Post(text, IapInfoType::QueryProductDetail); }
  void OnTransactionComplete(const std::string& text) { Post(text, IapState::Completed); }
  void OnTransactionCancelled(const std::string& text) { Post(text, IapState::Cancelled); }
  void OnTransactionFailed(const std::string& text) { Post(text, IapState::Failed); }
  // Shares the state Failed with OnTransactionFailed, so listeners can tell the two apart only by
  // what the message itself says.
  void OnTransactionAttemptFailed(const std::string& text) { Post(text, IapState::Failed); }

 private:
  static void Post(const std::string& text, IapInfoType type);
  static void Post(const std::string& text, IapState state);
};

}  // namespace game
