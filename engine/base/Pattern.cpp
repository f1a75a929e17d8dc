/*
 * Compiles regular expressions with PCRE2 and searches and replaces by them. Compile gives a
 * pattern or a Failure with the reason; the compiled code is shared by copies of the pattern and
 * by its matches. Find searches into one block of match data that all patterns share through
 * Workplace, and takes the bounds out as views before the next search overwrites them, so a
 * replacement function may itself search. Both forms of Replace end in one loop over Find. The
 * views point into the caller's text, which must outlive the match, and the shared block has no
 * lock, so searches must not overlap on two threads.
 */
#include "engine/base/Pattern.h"

// Must come before the include, since pcre2.h picks the 8-bit functions by it.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

namespace engine {
namespace {

const pcre2_code* CodeOf(const std::shared_ptr<const void>& code) {
  return static_cast<const pcre2_code*>(code.get());
}

// Counted in steps, since a look at the clock would cost more than they do: about 0.4 ms on a plain computer.
constexpr uint32_t kHastySteps = 100'000;

// Made once, since every match needs them.
struct Workplace {
  pcre2_match_context* hasty = pcre2_match_context_create(nullptr);
  pcre2_match_data* found = nullptr;
  uint32_t room = 0;

  Workplace() { pcre2_set_match_limit(hasty, kHastySteps); }
  // The block only grows: after a pattern that needed room for 6, one that needs 3 uses the same
  // block.
  pcre2_match_data* RoomFor(uint32_t groups) {
    if (groups > room) {
      pcre2_match_data_free(found);
      found = pcre2_match_data_create(groups, nullptr);
      room = groups;
    }
    return found;
  }
  static Workplace& Get() {
    static auto* workplace = new Workplace;  // never freed, since statics may match at exit
    return *workplace;
  }
};

}  // namespace

Result<Pattern> Pattern::Compile(std::string_view text, Options options) {
  // UCP lets \w and \b go by Unicode properties, and with MATCH_INVALID_UTF broken bytes in the
  // searched text don't make the search fail.
  uint32_t flags = PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF;
  if (options.ignoreCase) flags |= PCRE2_CASELESS;
  if (options.dotMatchesLineEnd) flags |= PCRE2_DOTALL;
  int error = 0;
  size_t place = 0;
  pcre2_code* code =
      pcre2_compile(reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), flags, &error, &place, nullptr);
  if (!code) {
    std::array<PCRE2_UCHAR, 256> reason{};
    pcre2_get_error_message(error, reason.data(), reason.size());
    // PCRE2 counts the place from 0: "a(b" fails at offset 3, its end, and is reported as 4.
    return Failure{std::string(reinterpret_cast<const char*>(reason.data())) + " at character " +
                   std::to_string(place + 1) + " of \"" + std::string(text) + "\""};
  }
  pcre2_jit_compile(code, PCRE2_JIT_COMPLETE);  // where it isn't to be had, matching is only slower
  Pattern pattern;
  // A pointer to void can't free the code by itself, so it carries its own deleter, which runs
  // when the last Pattern or Match lets go.
  pattern.code_ = std::shared_ptr<const void>(code, [](const void* compiled) {
    pcre2_code_free(static_cast<pcre2_code*>(const_cast<void*>(compiled)));
  });
  pattern.isHasty_ = options.isHasty;
  return pattern;
}

std::optional<Pattern::Match> Pattern::Find(std::string_view text, size_t from) const {
  const pcre2_code* code = CodeOf(code_);
  uint32_t groups = 0;
  pcre2_pattern_info(code, PCRE2_INFO_CAPTURECOUNT, &groups);
  Workplace& workplace = Workplace::Get();
  pcre2_match_data* found = workplace.RoomFor(groups + 1);
  const auto match = [&](uint32_t flags) {
    return pcre2_match(code, reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), from, flags, found,
                       isHasty_ ? workplace.hasty : nullptr);
  };
  int count = match(0);
  // Machine code runs on a small stack of its own; when that is used up, the same search is done
  // again by the interpreter.
  if (count == PCRE2_ERROR_JIT_STACKLIMIT) count = match(PCRE2_NO_JIT);
  // Errors are negative as well, so a hasty search that reached its limit looks like one without a
  // match.
  if (count <= 0) return std::nullopt;

  Match result;
  result.subject_ = text;
  result.code_ = code_;
  // `count` is one more than the highest group that took part. Groups behind it stay empty here,
  // and those skipped before it are unset: "(a)|(b)" on "b" gives 3, with group 1 unset.
  result.groups_.resize(groups + 1);
  const size_t* ends = pcre2_get_ovector_pointer(found);
  for (size_t i = 0; i < static_cast<size_t>(count); ++i) {
    if (ends[2 * i] == PCRE2_UNSET) continue;
    result.groups_[i] = text.substr(ends[2 * i], ends[2 * i + 1] - ends[2 * i]);
  }
  return result;
}

std::optional<std::string_view> Pattern::Match::Group(size_t number) const {
  return number < groups_.size() ? groups_[number] : std::nullopt;
}

std::optional<std::string_view> Pattern::Match::Group(std::string_view name) const {
  // The copy ends in a null character, which PCRE2 needs and a view doesn't promise. An unknown
  // name gives a negative number.
  const int number = pcre2_substring_number_from_name(
      CodeOf(code_), reinterpret_cast<PCRE2_SPTR>(std::string(name).c_str()));
  return number > 0 ? Group(static_cast<size_t>(number)) : std::nullopt;
}

std::string Pattern::Replace(std::string_view text, std::string_view replacement) const {
  return Replace(text, [&](const Match&) { return std::string(replacement); });
}

std::string Pattern::Replace(std::string_view text,
                             const std::function<std::string(const Match&)>& replacement) const {
  std::string result;
  size_t copied = 0;
  // The end of the text counts as a place too: an empty pattern on "é¥" matches at bytes 0, 2 and
  // 4, and "-" gives "-é-¥-".
  for (size_t from = 0; from <= text.size();) {
    const auto match = Find(text, from);
    if (!match) break;
    const size_t end = match->Start() + match->Text().size();
    result += text.substr(copied, match->Start() - copied);
    result += replacement(*match);
    // Stays at the end of the match even when `from` moves on, so that a character stepped over is
    // still copied with the next piece.
    copied = end;
    from = end;
    if (!match->Text().empty()) continue;
    // Past an empty match the search goes on behind the next character, which may have several bytes.
    do {
      ++from;
    } while (from < text.size() && (static_cast<unsigned char>(text[from]) & 0xC0) == 0x80);
  }
  result += text.substr(copied);
  return result;
}

}  // namespace engine
