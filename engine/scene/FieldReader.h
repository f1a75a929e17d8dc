#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"
#include "engine/scene/Outline.h"

namespace engine {

// A reference that a content file names and that is set once the objects exist.
struct PendingReference {
  struct Step {
    const Type* in;
    size_t offset;    // Record
    size_t index;     // List, Optional
    std::string key;  // Map
  };
  std::vector<Step> steps;  // from the value read to the reference within it
  const Type* type;
  std::string path;
  int line;

  void* Find(void* value) const;
};

// Reads values of described types from the lines of a content file, strictly: whatever doesn't fit is a
// ContentError that says where and why.
class FieldReader {
 public:
  explicit FieldReader(std::string file) : file_(std::move(file)) {}

  void Read(const Type& type, const OutlineNode& node, void* value);
  // All fields below `node` into a record.
  void ReadRecord(const Type& type, const OutlineNode& node, void* record);
  // Values read since the last call name these; a reader of plain settings refuses them.
  std::vector<PendingReference> TakeReferences();
  void RefuseReferences();

 private:
  [[noreturn]] void Fail(const OutlineNode& node, const std::string& sentence) const;
  void ReadList(const Type& type, const OutlineNode& node, void* list);

  std::string file_;
  std::vector<PendingReference::Step> steps_;
  std::vector<PendingReference> references_;
};

// A scalar, an enumeration's name or a written value. False when the text is none of that type.
bool ReadText(const Type& type, std::string_view text, void* value);

}  // namespace engine
