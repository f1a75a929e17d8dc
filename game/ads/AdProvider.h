#pragma once

#include <optional>
#include <string>

#include "game/ads/OnMainThread.h"
#include "game/terms/AdType.h"
#include "platform/ads/AdResponse.h"

namespace game {

class AdProvider;

struct AdProviderResult {
  bool Flag = false;  // loaded, or shown and its reward earned
  game::AdProvider* AdProvider = nullptr;
  std::optional<std::string> Info;
};
using AdResultCallback = engine::Callback<const AdProviderResult&>;

// Advertisements of one kind and one unit of a network.
class AdProvider : public engine::Object {
 public:
  virtual game::AdType AdType() const = 0;
  // One can be shown now. It doesn't look whether they were removed.
  virtual bool IsReady() const = 0;
  // Once; whoever does it again changes nothing.
  virtual void Setup() = 0;
  // Answers once, when it has been seen; at once when there is none to show. Not at all once they are
  // removed.
  virtual void Show(const std::string& source, const AdResultCallback& callback);
  // The player has paid for a game without them. For good; who waits for an answer gets none.
  virtual void RemoveAd();

  bool IsShowing() const { return _isShowing; }
  bool IsAdRemoved() const { return _isAdRemoved; }
  const std::string& LoadError() const { return loadError_; }
  // As far as the network tells it before: what it will earn, and who has filled it.
  virtual double RevenueOnLoad() const { return 0; }
  virtual std::string LoadedAdNetwork() const { return {}; }

 protected:
  // To all who wait, and they wait no longer.
  void AnswerShow(bool isSuccess, std::optional<std::string> info = {});
  void Answer(engine::CallbackList<const AdProviderResult&>& callbacks, bool isSuccess,
              std::optional<std::string> info = {});

  // What one of them has earned, in the words of the mediation that it came by.
  void TellEarnings(const platform::AdResponse& response, const platform::AdValue& value, bool isMax,
                    const std::string& adUnitId, const char* formatName) const;

  // A notice of the network, which may come on any thread: the operation runs on the main one, unless this
  // provider is gone by then, or has turned to another advertisement.
  template <class... Args, class Provider>
  std::function<void(Args...)> Notice(void (Provider::*operation)(Args...));
  // The notices of what it has had so far don't concern it any more.
  void TurnAway() { ++turn_; }

  bool _isInitialized = false;
  bool _isShowing = false;
  bool _isAdRemoved = false;
  std::string _source;  // where in the game the last one was asked for
  std::string loadError_;
  engine::CallbackList<const AdProviderResult&> _adShowResultCallback;

 private:
  int turn_ = 0;
};

template <class... Args, class Provider>
std::function<void(Args...)> AdProvider::Notice(void (Provider::*operation)(Args...)) {
  auto* self = static_cast<Provider*>(this);
  return OnMainThread(engine::Callback<Args...>(this, [self, operation, turn = turn_](Args... args) {
    if (static_cast<AdProvider*>(self)->turn_ == turn) (self->*operation)(args...);
  }));
}

}  // namespace game
