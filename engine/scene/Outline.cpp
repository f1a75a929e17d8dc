/*
 * Turns the text of a content file into a tree of nodes. Parse walks the lines once and keeps a
 * stack of open indentation levels, which says whose children a line joins. ParseLine sorts the
 * line into item, field or statement, and ParseWords and TakeWord split what holds several words
 * or settings. A mistake found on the way ends the reading with a ContentError that names the file
 * and the line.
 */
#include "engine/scene/Outline.h"

#include <cctype>

#include "engine/base/Text.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

bool IsNameLetter(char letter) {
  return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}

class Parser {
 public:
  Parser(std::string_view text, const std::string& file) : text_(text), file_(file) {}

  std::vector<OutlineNode> Parse() {
    std::vector<OutlineNode> roots;
    // Each list but the first is the children of the last node in the list before it. Adding to a
    // list may move its nodes, so deeper levels are closed before a line is added, or their
    // pointers would dangle.
    std::vector<std::pair<size_t, std::vector<OutlineNode>*>> open{{0, &roots}};  // indentation, its lines
    while (!text_.empty()) {
      const size_t end = text_.find('\n');
      std::string_view whole = text_.substr(0, end);
      text_.remove_prefix(end == std::string_view::npos ? text_.size() : end + 1);
      ++line_;
      const size_t indent = whole.find_first_not_of(' ');
      const std::string_view content = Trim(whole);
      if (content.empty() || content.front() == '#') continue;
      // Content that starts later than the first character other than a space had something else
      // trimmed off in front, such as a tab.
      if (content.data() != whole.data() + indent) Fail("indent with spaces, not with tabs");

      while (open.size() > 1 && open.back().first > indent) open.pop_back();
      if (open.back().first < indent) {
        if (open.back().second->empty()) Fail("the first line must not be indented");
        open.emplace_back(indent, &open.back().second->back().children);
      }
      if (open.back().first != indent) Fail("this line is indented like none above it");
      open.back().second->push_back(ParseLine(content));
    }
    return roots;
  }

 private:
  [[noreturn]] void Fail(const std::string& sentence) const { throw ContentError(file_, line_, sentence); }

  OutlineNode ParseLine(std::string_view content) const {
    OutlineNode node{.line = line_};
    if (content == "-" || content.starts_with("- ")) {
      node.form = OutlineNode::Form::Item;
      ParseItem(node, Trim(content.substr(1)));
      return node;
    }
    size_t nameEnd = 0;
    while (nameEnd < content.size() && IsNameLetter(content[nameEnd])) ++nameEnd;
    // A colon counts only before a space or at the end: "CloseDelay: 3" is a field, while "a:b" is
    // read as a word of a statement.
    const bool isField = nameEnd > 0 && nameEnd < content.size() && content[nameEnd] == ':' &&
                         (nameEnd + 1 == content.size() || content[nameEnd + 1] == ' ');
    if (isField) {
      node.form = OutlineNode::Form::Field;
      node.name = content.substr(0, nameEnd);
      node.text = Trim(content.substr(nameEnd + 1));
      return node;
    }
    ParseWords(node, content);
    if (node.words.empty()) Fail("a line begins with a name");
    node.name = node.words.front();
    node.words.erase(node.words.begin());
    return node;
  }

  // Either settings, as in "Name=Bo Age=7", or one value.
  void ParseItem(OutlineNode& node, std::string_view content) const {
    // The beginning decides: "Name=Bo Age=7" starts with a setting, so the rest must be settings
    // too, while "Ann Lee" doesn't and stays one text.
    size_t nameEnd = 0;
    while (nameEnd < content.size() && IsNameLetter(content[nameEnd])) ++nameEnd;
    if (nameEnd == 0 || nameEnd == content.size() || content[nameEnd] != '=') {
      node.text = content;
      return;
    }
    ParseWords(node, content);
    if (!node.words.empty()) Fail("\"" + node.words.front() + "\" is no setting: write Name=value");
  }

  void ParseWords(OutlineNode& node, std::string_view rest) const {
    while (!(rest = Trim(rest)).empty()) {
      size_t nameEnd = 0;
      while (nameEnd < rest.size() && IsNameLetter(rest[nameEnd])) ++nameEnd;
      if (nameEnd > 0 && nameEnd < rest.size() && rest[nameEnd] == '=') {
        OutlineNode setting{.form = OutlineNode::Form::Field, .line = line_};
        setting.name = rest.substr(0, nameEnd);
        rest.remove_prefix(nameEnd + 1);
        setting.text = TakeWord(rest);
        node.children.push_back(std::move(setting));
      } else {
        node.words.push_back(TakeWord(rest));
      }
    }
  }

  // Cuts a word off the front of rest, along with the quotation mark or space that ends it.
  // Quoted, "Ann Lee" is one word, without its marks.
  std::string TakeWord(std::string_view& rest) const {
    const bool isQuoted = !rest.empty() && rest.front() == '"';
    if (isQuoted) rest.remove_prefix(1);
    const size_t end = rest.find(isQuoted ? '"' : ' ');
    if (isQuoted && end == std::string_view::npos) Fail("a quotation mark is missing");
    std::string word(rest.substr(0, end));
    rest.remove_prefix(end == std::string_view::npos ? rest.size() : end + 1);
    return word;
  }

  std::string_view text_;
  const std::string& file_;
  int line_ = 0;
};

}  // namespace

// Of several fields with the name the first counts, so a setting on the line wins over one below
// it.
const OutlineNode* OutlineNode::FindField(std::string_view fieldName) const {
  for (const OutlineNode& child : children) {
    if (child.form == Form::Field && child.name == fieldName) return &child;
  }
  return nullptr;
}

std::vector<OutlineNode> ParseOutline(std::string_view text, const std::string& file) {
  return Parser(text, file).Parse();
}

}  // namespace engine
