#pragma once

#include <memory>
#include <string>

#include "engine/base/Type.h"

namespace engine {

// Names a part of the content: a model, an icon, a template, another asset. Written by its name, "none" for none.
struct AssetReference {
  std::string key;

  explicit operator bool() const { return !key.empty(); }
};

template <>
struct TextForm<AssetReference> {
  static std::string Write(const AssetReference& reference) { return reference ? reference.key : "none"; }
  static bool Read(std::string_view text, AssetReference& reference) {
    reference.key = text == "none" ? "" : text;
    return true;
  }
};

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
//   const engine::RegisteredAsset<HeadItem> registered;
template <class T>
class RegisteredAsset {
 public:
  RegisteredAsset() {
    detail::RegisterDataAsset({TypeOf<T>(), []() -> std::shared_ptr<DataAsset> { return std::make_shared<T>(); },
                               [](DataAsset& asset) -> void* { return static_cast<T*>(&asset); }});
  }
};

}  // namespace engine
