#pragma once

#include <memory>
#include <utility>

#include "engine/scene/Assets.h"

namespace engine {

// A place for one asset: what was wanted last. It is held until another one is wanted or the place is gone,
// and what is overtaken on its way is never heard of.
//
//   HeldAsset<Blueprint> pet_;
//   pet_.Load(petRef, {this, [this](const Template& pet) { pet->Copy(&Owner()); }});
template <class T>
class HeldAsset {
 public:
  HeldAsset() = default;
  HeldAsset(const HeldAsset&) = delete;
  HeldAsset& operator=(const HeldAsset&) = delete;

  // None empties the place and is not answered.
  void Load(const AssetRef<T>& asset, Answer<const Loaded<T>&> answer = {}) {
    Release();
    if (!asset) return;
    wanted_ = asset;
    request_ = std::make_unique<Object>();
    const auto come = [this, answer = answer](const Loaded<T>& loaded) {
      loaded_ = loaded;
      answer.Give(loaded);
    };
    Assets::Load(asset, {request_.get(), come, [answer = std::move(answer)] { answer.Fail(); }});
  }
  void Release() {
    wanted_ = {};
    loaded_ = nullptr;
    request_ = nullptr;
  }

  // Loaded or on its way.
  explicit operator bool() const { return static_cast<bool>(wanted_); }
  const AssetRef<T>& Ref() const { return wanted_; }
  // None until it has come.
  const T* Get() const { return loaded_.get(); }

 private:
  AssetRef<T> wanted_;
  Loaded<T> loaded_;
  std::unique_ptr<Object> request_;  // hears the answer
};

using HeldTemplate = HeldAsset<Blueprint>;

}  // namespace engine
