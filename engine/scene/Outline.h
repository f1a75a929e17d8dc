#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One line of a content file, with the lines indented below it. All content is written this way:
//
//   # A door that opens by itself
//   object Door at 3 0 2 turn 90            a statement: a name, then words
//     AutomaticDoor OpenClip=open           settings on the line ...
//       CloseDelay: 3                       ... or a field a line
//       Guests:                             a list, an item a line
//         - Name="Ann Lee" Age=30
//         - Name=Bo Age=7
struct OutlineNode {
  enum class Form { Statement, Field, Item };

  Form form = Form::Statement;
  int line = 0;
  std::string name;                   // the first word, or the field's name; none for an item
  std::vector<std::string> words;     // Statement: the words after the name
  std::string text;                   // Field, Item: the value as it stands
  std::vector<OutlineNode> children;  // settings on the same line are fields in front

  const OutlineNode* FindField(std::string_view fieldName) const;
};

// The top lines of a content file. Throws a ContentError.
std::vector<OutlineNode> ParseOutline(std::string_view text, const std::string& file);

}  // namespace engine
