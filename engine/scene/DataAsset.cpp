/*
 * Loads a description of a registered type from its content file. Load parses the outline, finds
 * the type by the name on the one top node, makes an empty asset and has a FieldReader fill its
 * fields. A type must be registered before its assets are loaded.
 */
#include "engine/scene/DataAsset.h"

#include <map>

#include "engine/scene/Content.h"
#include "engine/scene/FieldReader.h"

namespace engine {
namespace {

std::map<std::string, detail::DataAssetType, std::less<>>& Registry() {
  // Made on first use, so registrations by static objects in other .cpp files find it ready
  // whatever their order.
  static std::map<std::string, detail::DataAssetType, std::less<>> registry;
  return registry;
}

}  // namespace

void detail::RegisterDataAsset(DataAssetType type) {
  // The first registration of a name stays; emplace ignores later ones.
  Registry().emplace(type.type.name, type);
}

std::shared_ptr<const DataAsset> DataAsset::Load(const std::string& key) {
  const std::string file = "assets/" + key + ".asset";
  const auto nodes = ParseOutline(Content::Read(file), file);
  if (nodes.size() != 1 || nodes[0].form != OutlineNode::Form::Statement) {
    throw ContentError(file, 1, "an asset is one type with its fields below");
  }
  const auto type = Registry().find(nodes[0].name);
  if (type == Registry().end()) {
    throw ContentError(file, nodes[0].line, "there is no type \"" + nodes[0].name + "\" of assets");
  }
  const auto asset = type->second.make();
  FieldReader reader(file);
  reader.ReadRecord(type->second.type, nodes[0], type->second.record(*asset));
  reader.RefuseReferences();
  return asset;
}

}  // namespace engine
