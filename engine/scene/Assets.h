#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Answer.h"
#include "engine/base/TypeName.h"
#include "engine/scene/Content.h"
#include "engine/scene/Settings.h"

namespace engine {

class Blueprint;

// How the assets of a type are found by their keys. The content folder is the catalogue: a key is the name of
// a file in the folder of that type, without its ending. Records with fields are settings; others specialise
// this.
template <class T>
struct AssetForm {
  static bool Exists(const std::string& key) { return Content::Exists("settings/" + key + ".settings"); }
  // Throws a ContentError.
  static std::shared_ptr<const T> Read(const std::string& key) {
    return std::make_shared<const T>(LoadSettings<T>(key));
  }
};

// Templates. A model without a template of its own name is one by itself, so that a good needs no more than
// its model.
template <>
struct AssetForm<Blueprint> {
  static bool Exists(const std::string& key);
  static std::shared_ptr<const Blueprint> Read(const std::string& key);
};

// Tables of texts.
template <>
struct AssetForm<std::string> {
  static bool Exists(const std::string& key);
  static std::shared_ptr<const std::string> Read(const std::string& key);
};

// Names an asset that is loaded later. Content that names one that isn't there is refused; "none" names none.
template <class T>
struct AssetRef {
  std::string Key;

  explicit operator bool() const { return !Key.empty(); }
  bool operator==(const AssetRef&) const = default;
};

template <class T>
struct TextForm<AssetRef<T>> {
  static std::string Write(const AssetRef<T>& asset) { return asset ? asset.Key : "none"; }
  static bool Read(std::string_view text, AssetRef<T>& asset) {
    const std::string key(text == "none" ? "" : text);
    if (!key.empty() && !AssetForm<T>::Exists(key)) return false;
    asset.Key = key;
    return true;
  }
};

// Whoever keeps it holds the asset; it is let go with the last of them.
template <class T>
using Loaded = std::shared_ptr<const T>;
using Template = Loaded<Blueprint>;
using TemplateRef = AssetRef<Blueprint>;

// Brings assets that didn't come with the program, by the key of one of them or of all that belong together.
class IAssetSource {
 public:
  virtual ~IAssetSource() = default;
  // What this device lacks of it; none while nobody can tell.
  virtual std::optional<int64_t> MissingBytes(const std::string& key) const = 0;
  virtual void Download(const std::string& key, Answer<> answer) = 0;
  // Finds out what there is by now, and what nobody needs any more.
  virtual void UpdateCatalogs(Answer<> answer) = 0;
};

// Assets that are loaded while the game runs. Each is read once for all who hold it.
//
// Every request is answered once, in a later frame, also when it fails. Where a later one takes the place of
// an earlier one, see HeldAsset.
class Assets {
 public:
  template <class T>
  static void Load(const AssetRef<T>& asset, Answer<const Loaded<T>&> answer) {
    Ask(
        TypeName<T>() + " " + asset.Key, asset.Key,
        [key = asset.Key]() -> Loaded<void> { return AssetForm<T>::Read(key); },
        [answer = std::move(answer)](const Loaded<void>& loaded) {
          loaded ? answer.Give(std::static_pointer_cast<const T>(loaded)) : answer.Fail();
        });
  }
  // All that belongs to a key and is missing on this device. It waits until no asset is on its way from
  // elsewhere, and those that are asked for meanwhile wait for it.
  static void Download(const std::string& key, Answer<> answer);
  static bool IsDownloading();
  // What comes from elsewhere, so that loads bring its latest state.
  static void UpdateCatalogs(Answer<> answer);

  // Without one, everything is on this device.
  static void SetSource(std::shared_ptr<IAssetSource> source);

 private:
  using Read = std::function<Loaded<void>()>;
  using Tell = std::function<void(const Loaded<void>&)>;

  static void Ask(const std::string& name, const std::string& key, Read read, Tell tell);
};

}  // namespace engine
