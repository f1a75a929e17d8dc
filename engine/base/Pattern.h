#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Result.h"

namespace engine {

// A regular expression over the characters of UTF-8 text.
class Pattern {
 public:
  struct Options {
    bool ignoreCase = false;
    bool dotMatchesLineEnd = false;
    // Gives up after about half a millisecond, as if nothing matched: for patterns that others write.
    bool isHasty = false;
  };

  class Match {
   public:
    std::string_view Text() const { return *Group(0); }
    size_t Start() const { return static_cast<size_t>(Text().data() - subject_.data()); }
    // None for a group that took no part, or that the pattern doesn't have. They point into the text
    // searched.
    std::optional<std::string_view> Group(size_t number) const;
    std::optional<std::string_view> Group(std::string_view name) const;

   private:
    friend class Pattern;

    std::string_view subject_;
    std::vector<std::optional<std::string_view>> groups_;
    std::shared_ptr<const void> code_;
  };

  static Result<Pattern> Compile(std::string_view pattern, Options options);
  static Result<Pattern> Compile(std::string_view pattern) { return Compile(pattern, Options()); }

  bool IsIn(std::string_view text) const { return Find(text).has_value(); }
  // The first match that begins at that byte or later.
  std::optional<Match> Find(std::string_view text, size_t from = 0) const;
  // Puts `replacement` as it stands in the place of every match.
  std::string Replace(std::string_view text, std::string_view replacement) const;
  std::string Replace(std::string_view text,
                      const std::function<std::string(const Match&)>& replacement) const;

 private:
  std::shared_ptr<const void> code_;
  bool isHasty_ = false;
};

}  // namespace engine
