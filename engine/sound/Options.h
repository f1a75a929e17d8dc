#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

#include "engine/scene/Outline.h"

namespace engine {

// Reads the rest of a line as names with a number after each: "at 0.1 level 0.8". Throws a ContentError.
void ReadOptions(const OutlineNode& line, size_t firstWord, const std::string& file,
                 std::initializer_list<std::pair<std::string_view, float*>> known);

}  // namespace engine
