#pragma once

#include <memory>
#include <string>

#include "engine/base/Type.h"
#include "engine/scene/Assets.h"

namespace engine {

// A description that stands by itself in `content/assets/`, behind the name of its type:
//
//   HeadItem
//     id: 7
//     iconRef: hat
class DataAsset {
 public:
  virtual ~DataAsset() = default;

  // Throws a ContentError.
  static std::shared_ptr<const DataAsset> Load(const std::string& key);
};

template <>
struct AssetForm<DataAsset> {
  static bool Exists(const std::string& key) { return Content::Exists("assets/" + key + ".asset"); }
  static std::shared_ptr<const DataAsset> Read(const std::string& key) { return DataAsset::Load(key); }
};

namespace detail {

struct DataAssetType {
  const Type& type;
  std::shared_ptr<DataAsset> (*make)();
  void* (*record)(DataAsset& asset);
};

void RegisterDataAsset(DataAssetType type);

}  // namespace detail

// Makes a type known to the content by its name. One line in its .cpp:
//
//   const engine::RegisteredAsset<HeadItem> registeredHeadItem;
template <class T>
class RegisteredAsset {
 public:
  RegisteredAsset() {
    detail::RegisterDataAsset({TypeOf<T>(),
                               []() -> std::shared_ptr<DataAsset> { return std::make_shared<T>(); },
                               [](DataAsset& asset) -> void* { return static_cast<T*>(&asset); }});
  }
};

}  // namespace engine
