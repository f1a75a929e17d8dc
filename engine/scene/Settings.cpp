#include "engine/scene/Settings.h"

#include "engine/scene/Content.h"
#include "engine/scene/FieldReader.h"

namespace engine {
namespace {

void RefuseStatements(const std::vector<OutlineNode>& nodes, const std::string& file) {
  for (const OutlineNode& node : nodes) {
    if (node.form == OutlineNode::Form::Statement) {
      throw ContentError(file, node.line, "a setting is written as \"" + node.name + ": ...\"");
    }
    RefuseStatements(node.children, file);
  }
}

}  // namespace

void ReadSettings(std::string_view text, const std::string& file, const Type& type, void* record) {
  OutlineNode all{.line = 1};
  all.children = ParseOutline(text, file);
  RefuseStatements(all.children, file);
  FieldReader reader(file);
  reader.ReadRecord(type, all, record);
  reader.RefuseReferences();
}

void detail::LoadSettings(const std::string& name, const Type& type, void* record) {
  const std::string file = "settings/" + name + ".settings";
  ReadSettings(Content::Read(file), file, type, record);
}

}  // namespace engine
