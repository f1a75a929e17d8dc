/*
 * Reads a settings text into a record one top node at a time, so that a wrong field does not keep
 * the others from being read.
 */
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
  std::optional<ContentError> wrong;
  // What ParseOutline throws is not caught here and leaves the record untouched.
  for (OutlineNode& node : ParseOutline(text, file)) {
    // ReadRecord looks for fields among a node's children, so each field gets a parent of its own
    // with the same line.
    OutlineNode one{.line = node.line};
    one.children.push_back(std::move(node));
    try {
      RefuseStatements(one.children, file);
      FieldReader reader(file);
      reader.ReadRecord(type, one, record);
      reader.RefuseReferences();
    } catch (const ContentError& error) {
      if (!wrong) wrong = error;
    }
  }
  if (wrong) throw *wrong;
}

void detail::LoadSettings(const std::string& name, const Type& type, void* record) {
  const std::string file = "settings/" + name + ".settings";
  ReadSettings(Content::Read(file), file, type, record);
}

}  // namespace engine
