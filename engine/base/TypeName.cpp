/*
 * Gives each type a short readable name. The compiler's name is demangled, long library spellings
 * are shortened, namespaces and allocators are dropped, and the result is kept, so that this work
 * is done once for each type.
 */
#include "engine/base/TypeName.h"

#include <cxxabi.h>

#include <cctype>
#include <cstdlib>
#include <memory>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

std::string Demangle(const char* mangled) {
  int status = 0;
  // The demangler allocates its result with malloc, hence std::free; on failure the mangled name
  // is used instead.
  const std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                    std::free);
  return status == 0 ? text.get() : mangled;
}

// Replaces `from` everywhere, so that the library's long spellings read as they are written.
void Replace(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size())) {
    text.replace(at, from.size(), to);
  }
}

std::string Tidy(std::string text) {
  Replace(text, "std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >", "string");
  Replace(text, "(anonymous namespace)::", "");
  // Has to come before the next line, since "unsigned char" contains "signed char".
  Replace(text, "unsigned char", "byte");
  Replace(text, "signed char", "sbyte");
  Replace(text, "unsigned ", "u");
  std::string tidy;
  size_t wordStart = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == ':' && i + 1 < text.size() && text[i + 1] == ':') {
      // A word with a small first letter counts as a namespace and is dropped, other words stay as
      // outer types: "game::Shelf::Slot" becomes "Shelf.Slot".
      if (std::islower(static_cast<unsigned char>(tidy[wordStart]))) {
        tidy.resize(wordStart);
      } else {
        tidy += '.';
        wordStart = tidy.size();
      }
      ++i;
    } else if (text[i] != ' ') {
      tidy += text[i];
      if (!std::isalnum(static_cast<unsigned char>(text[i])) && text[i] != '_') wordStart = tidy.size();
    }
  }
  // Allocators say nothing to a reader.
  for (size_t at = tidy.find(",allocator<"); at != std::string::npos; at = tidy.find(",allocator<", at)) {
    size_t end = at + 1;
    int depth = 0;
    // Runs to the bracket that closes the allocator, past nested ones:
    // "vector<int,allocator<int>>" becomes "vector<int>".
    do {
      depth += tidy[end] == '<' ? 1 : tidy[end] == '>' ? -1 : 0;
      ++end;
    } while (end < tidy.size() && (depth > 0 || tidy[end - 1] != '>'));
    tidy.erase(at, end - at);
  }
  return tidy;
}

}  // namespace

const std::string& TypeName(const std::type_info& type) {
  // Never deleted, so names can still be read while other static objects are destroyed. References
  // to its entries stay valid as the map grows.
  static auto* names = new std::unordered_map<std::type_index, std::string>;
  const auto [place, isNew] = names->try_emplace(type);
  if (isNew) place->second = Tidy(Demangle(type.name()));
  return place->second;
}

}  // namespace engine
