#include "engine/ui/drawing/TextLayout.h"

#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uloc.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <map>
#include <memory>

#include "engine/base/PerRun.h"
#include "engine/ui/drawing/Font.h"

namespace engine {
namespace {

constexpr char16_t kSprite = u'\uFFFC';

template <auto Release>
struct Releaser {
  template <class T>
  void operator()(T* owned) const {
    Release(owned);
  }
};
using Bidi = std::unique_ptr<UBiDi, Releaser<ubidi_close>>;
using Breaks = std::unique_ptr<UBreakIterator, Releaser<ubrk_close>>;
using Buffer = std::unique_ptr<hb_buffer_t, Releaser<hb_buffer_destroy>>;

struct Tools {
  Bidi bidi{ubidi_open()};
  Buffer buffer{hb_buffer_create()};
  std::map<std::pair<UBreakIteratorType, std::string>, Breaks> breaks;  // by language
};
PerRun<Tools> tools;

UBreakIterator* BreaksFor(UBreakIteratorType type, const std::string& language) {
  auto& breaks = tools->breaks[{type, language}];
  if (!breaks) {
    // Between any two letters would be allowed in Japanese, but between phrases is where one reads on.
    const std::string rules = language.starts_with("ja") ? "ja-u-lw-phrase" : language;
    UErrorCode error = U_ZERO_ERROR;
    breaks.reset(ubrk_open(type, rules.c_str(), nullptr, 0, &error));
  }
  return breaks.get();
}

// Marks and joiners belong to the letter before them.
bool IsAttached(char32_t letter) {
  const auto type = u_charType(static_cast<UChar32>(letter));
  return type == U_NON_SPACING_MARK || type == U_ENCLOSING_MARK || type == U_COMBINING_SPACING_MARK ||
         type == U_FORMAT_CHAR;
}

}  // namespace

class TextLayout::Composer {
 public:
  Composer(TextLayout& layout, const RichText& rich, const TextForming& forming)
      : layout_(layout), rich_(rich), forming_(forming) {}

  void Compose() {
    Widen();
    for (size_t start = 0; start <= text_.size();) {
      const size_t end = std::min(text_.find(u'\n', start), text_.size());
      ComposeParagraph(start, end);
      start = end + 1;
    }
    layout_.size_.y = -bottom_;
    Align();
  }

 private:
  // Letters that share font, style, script and direction, in the order in which they are drawn.
  struct Run {
    size_t start;
    size_t end;
    UBiDiLevel level;
    const Font* font;
    const LetterStyle* style;
    UScriptCode script;
    std::vector<hb_glyph_info_t> glyphs;
    std::vector<hb_glyph_position_t> places;
  };
  struct Line {
    size_t firstGlyph;
    size_t firstSprite;
    size_t firstUnderline;
    size_t firstLink;
    float width;
  };

  // To UTF-16, which the tables of scripts, directions and breaks are made for.
  void Widen() {
    const char* bytes = rich_.text.data();
    const auto count = static_cast<int32_t>(rich_.text.size());
    size_t span = 0;
    for (int32_t i = 0; i < count;) {
      while (span < rich_.spans.size() && rich_.spans[span].start <= static_cast<size_t>(i)) {
        spanStarts_.push_back(text_.size());
        ++span;
      }
      UChar32 letter = 0;
      U8_NEXT_OR_FFFD(bytes, i, count, letter);
      if (letter == '\r') continue;
      char16_t units[2];
      int32_t length = 0;
      U16_APPEND_UNSAFE(units, length, letter);
      text_.append(units, static_cast<size_t>(length));
    }
    spanStarts_.resize(rich_.spans.size(), text_.size());
  }

  const LetterStyle& StyleAt(size_t at) const {
    const auto after = std::ranges::upper_bound(spanStarts_, at);
    return rich_.spans[static_cast<size_t>(after - spanStarts_.begin()) - 1].style;
  }

  void ComposeParagraph(size_t start, size_t end) {
    runs_.clear();
    const auto length = static_cast<int32_t>(end - start);
    UErrorCode error = U_ZERO_ERROR;
    UBiDi* bidi = tools->bidi.get();
    ubidi_setPara(bidi, text_.data() + start, length, UBIDI_DEFAULT_LTR, nullptr, &error);
    // A foreign name in front doesn't turn the sentence around.
    const bool isReadFromRight = uloc_isRightToLeft(forming_.language.c_str());
    if (ubidi_getDirection(bidi) == UBIDI_MIXED && isReadFromRight) {
      ubidi_setPara(bidi, text_.data() + start, length, UBIDI_RTL, nullptr, &error);
    }
    beginsAtRight_ |= isReadFromRight && ubidi_getParaLevel(bidi) % 2 == 1;
    if (length > 0) SplitIntoRuns(start, end, ubidi_getLevels(bidi, &error));
    widths_.assign(end - start, 0);
    for (Run& run : runs_) {
      Shape(run);
      for (size_t i = 0; i < run.glyphs.size(); ++i) {
        widths_[run.glyphs[i].cluster - start] += Width(run, i);
      }
    }
    BreakIntoLines(start, end);
  }

  void SplitIntoRuns(size_t start, size_t end, const UBiDiLevel* levels) {
    UScriptCode script = USCRIPT_COMMON;
    for (size_t i = start; i < end;) {
      const size_t at = i;
      UChar32 letter = 0;
      U16_NEXT(text_, i, end, letter);
      UErrorCode error = U_ZERO_ERROR;
      const UScriptCode own = uscript_getScript(letter, &error);
      if (own != USCRIPT_COMMON && own != USCRIPT_INHERITED) script = own;
      const LetterStyle& style = StyleAt(at);
      const UBiDiLevel level = levels[at - start];
      const bool follows = !runs_.empty() && runs_.back().level == level && runs_.back().style == &style;
      const bool isAttached = follows && IsAttached(static_cast<char32_t>(letter)) && runs_.back().font;
      const Font* font = letter == kSprite ? nullptr
                         : isAttached      ? runs_.back().font
                                           : &Font::For(static_cast<char32_t>(letter), style.weight,
                                                        forming_.language, forming_.family);
      if (follows && font && runs_.back().font == font && runs_.back().script == script) {
        runs_.back().end = i;
      } else {
        runs_.push_back({at, i, level, font, &style, script, {}, {}});
      }
    }
  }

  void Shape(Run& run) {
    if (!run.font) {
      run.glyphs.push_back({.codepoint = 0, .cluster = static_cast<uint32_t>(run.start)});
      run.places.emplace_back();
      return;
    }
    hb_buffer_t* buffer = tools->buffer.get();
    hb_buffer_reset(buffer);
    hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(text_.data()),
                        static_cast<int>(text_.size()), static_cast<unsigned>(run.start),
                        static_cast<int>(run.end - run.start));
    hb_buffer_set_direction(buffer, run.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, hb_script_from_string(uscript_getShortName(run.script), -1));
    hb_buffer_set_language(buffer, hb_language_from_string(forming_.language.c_str(), -1));
    hb_shape(run.font->Shaper(), buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    run.glyphs.assign(glyphs, glyphs + count);
    run.places.assign(places, places + count);
    SpaceDigits(run);
  }

  // Prices and counters are what is read most, and the font leaves some of its digits lonely.
  void SpaceDigits(Run& run) {
    const float side = 0.045f * run.font->UnitsPerSize();
    for (size_t i = 0; i < run.glyphs.size(); ++i) {
      const char16_t letter = text_[run.glyphs[i].cluster];
      hb_glyph_extents_t extents;
      if (letter < u'0' || letter > u'9') continue;
      if (!hb_font_get_glyph_extents(run.font->Shaper(), run.glyphs[i].codepoint, &extents)) continue;
      const auto shift = static_cast<int>(side) - extents.x_bearing;
      const int wanted = extents.width + 2 * static_cast<int>(side);
      run.places[i].x_offset += shift;
      run.places[i].x_advance +=
          wanted - hb_font_get_glyph_h_advance(run.font->Shaper(), run.glyphs[i].codepoint);
    }
  }

  static float Width(const Run& run, size_t glyph) {
    constexpr float kSpriteWidth = 1.15f;
    if (!run.font) return run.style->size * kSpriteWidth;
    return static_cast<float>(run.places[glyph].x_advance) * run.style->size / run.font->UnitsPerSize();
  }

  void BreakIntoLines(size_t start, size_t end) {
    if (forming_.width <= 0 || start == end) {
      ComposeLine(start, end);
      return;
    }
    FindBreaks(start, end);
    Ends ends = SplitIntoLines(start, end, forming_.width);
    layout_.hasCutWord_ |= ends.hasCutWord;
    if (ends.lines.size() > 1 && !ends.hasCutWord) {
      ends = Balance(start, end, ends);
    }
    for (const size_t lineEnd : ends.lines) {
      ComposeLine(start, lineEnd);
      start = lineEnd;
    }
  }

  void FindBreaks(size_t start, size_t end) {
    isBreak_.assign(end - start, false);
    const bool isChinese = forming_.language.starts_with("zh");
    UBreakIterator* breaks = SetUpBreaks(UBRK_LINE, start, end);
    UBreakIterator* words = isChinese ? SetUpBreaks(UBRK_WORD, start, end) : nullptr;
    if (!breaks) return;
    size_t last = start;
    for (int32_t at = ubrk_following(breaks, 0); at != UBRK_DONE; at = ubrk_next(breaks)) {
      const size_t letter = start + static_cast<size_t>(at);
      if (letter >= end || IsHeldTogether(last, letter) || (words && !ubrk_isBoundary(words, at))) continue;
      isBreak_[letter - start] = true;
      last = letter;
    }
  }

  UBreakIterator* SetUpBreaks(UBreakIteratorType type, size_t start, size_t end) const {
    UBreakIterator* breaks = BreaksFor(type, forming_.language);
    UErrorCode error = U_ZERO_ERROR;
    if (breaks) ubrk_setText(breaks, text_.data() + start, static_cast<int32_t>(end - start), &error);
    return breaks;
  }

  // Where the rules of the script allow a line to end, but no reader expects it: within a Korean word, before
  // Thai letters that aren't heard and before what ends a Chinese word, and after a single letter that
  // belongs to what follows, like a Polish "w" and a Japanese "お".
  bool IsHeldTogether(size_t last, size_t at) const {
    constexpr char16_t kThaiSilencer = u'\u0E4C';
    constexpr std::u16string_view kChineseEndings = u"的了吗嗎吧呢";
    const std::string& language = forming_.language;
    const bool isAfterBlank = u_isWhitespace(text_[at - 1]);
    const bool isSingle = at - last == (isAfterBlank ? 2 : 1) && u_isalpha(text_[last]);
    if (language.starts_with("ko")) return !isAfterBlank;
    if (language.starts_with("th")) return text_.find(kThaiSilencer, at) < at + 3;
    if (language.starts_with("ja")) return isSingle || text_[at - 1] == u'お' || text_[at - 1] == u'ご';
    if (language.starts_with("zh"))
      return isSingle || kChineseEndings.find(text_[at]) != std::u16string_view::npos;
    return isSingle && language.starts_with("pl");
  }

  struct Ends {
    std::vector<size_t> lines;
    bool hasCutWord = false;
  };

  Ends SplitIntoLines(size_t start, size_t end, float widest) const {
    Ends ends;
    size_t lineStart = start;
    size_t lastBreak = start;
    float width = 0;
    for (size_t i = start; i < end; ++i) {
      if (i > lineStart && isBreak_[i - start]) lastBreak = i;
      const float letter = widths_[i - start];
      const bool isBlank = u_isWhitespace(text_[i]);  // those at a line's end take no room
      if (!isBlank && letter > 0 && width + letter > widest * kTolerance && i > lineStart) {
        if (lastBreak == lineStart) {
          lastBreak = i;
          ends.hasCutWord = true;
        }
        ends.lines.push_back(lastBreak);
        lineStart = lastBreak;
        width = 0;
        for (size_t j = lineStart; j < i; ++j) width += widths_[j - start];
      }
      width += letter;
    }
    ends.lines.push_back(end);
    return ends;
  }

  // As many lines, but about equally long: a last word that stands by itself looks lost.
  Ends Balance(size_t start, size_t end, Ends ends) const {
    constexpr int kSteps = 6;
    float tooNarrow = 0, wide = forming_.width;
    for (int i = 0; i < kSteps; ++i) {
      const float width = (tooNarrow + wide) / 2;
      Ends narrower = SplitIntoLines(start, end, width);
      const bool isAsGood = narrower.lines.size() == ends.lines.size() && !narrower.hasCutWord;
      (isAsGood ? wide : tooNarrow) = width;
      if (isAsGood) ends = std::move(narrower);
    }
    return ends;
  }

  void ComposeLine(size_t start, size_t end) {
    while (end > start && u_isWhitespace(text_[end - 1])) --end;
    std::vector<const Run*> runs;
    std::vector<UBiDiLevel> levels;
    for (const Run& run : runs_) {
      if (run.end <= start || run.start >= end) continue;
      runs.push_back(&run);
      levels.push_back(run.level);
    }
    std::vector<int32_t> order(runs.size());
    ubidi_reorderVisual(levels.data(), static_cast<int32_t>(levels.size()), order.data());

    const float baseline = StepDown(runs, StyleAt(std::min(start, text_.empty() ? 0 : text_.size() - 1)));
    lines_.push_back({layout_.glyphs_.size(), layout_.sprites_.size(), layout_.underlines_.size(),
                      layout_.links_.size(), 0});
    float x = 0;
    for (const int32_t i : order) x = PlaceRun(*runs[static_cast<size_t>(i)], start, end, {x, baseline});
    lines_.back().width = x;
    layout_.size_.x = std::max(layout_.size_.x, x);
    ++layout_.lineCount_;
  }

  // To the baseline of the next line. Scripts with high or deep letters get their room between lines only:
  // above the first and below the last it is that of the main font, so that one line is equally high in every
  // language.
  float StepDown(const std::vector<const Run*>& runs, const LetterStyle& first) {
    const Font& font = Font::Main(first.weight);
    float ascent = runs.empty() ? font.Ascent() * first.size : 0;
    float descent = runs.empty() ? font.Descent() * first.size : 0;
    float tallest = ascent, deepest = descent;
    for (const Run* run : runs) {
      const Font& main = Font::Main(run->style->weight);
      const float size = run->style->size;
      ascent = std::max(ascent, main.Ascent() * size);
      descent = std::max(descent, main.Descent() * size);
      tallest = std::max({tallest, ascent, run->font ? run->font->Ascent() * size : 0});
      deepest = std::max({deepest, descent, run->font ? run->font->Descent() * size : 0});
    }
    const bool isFirst = layout_.lineCount_ == 0;
    baseline_ -= isFirst ? ascent : (lastDepth_ + tallest) * forming_.lineSpacing;
    lastDepth_ = deepest;
    bottom_ = baseline_ - descent;
    return baseline_;
  }

  float PlaceRun(const Run& run, size_t start, size_t end, const glm::vec2& from) {
    const LetterStyle& style = *run.style;
    glm::vec2 pen = from;
    for (size_t i = 0; i < run.glyphs.size(); ++i) {
      const size_t cluster = run.glyphs[i].cluster;
      if (cluster < start || cluster >= end) continue;
      if (run.font) {
        const glm::vec2 offset(run.places[i].x_offset, run.places[i].y_offset);
        layout_.glyphs_.push_back({run.font, run.glyphs[i].codepoint, style.size,
                                   pen + offset * (style.size / run.font->UnitsPerSize()), style.color});
      } else {
        PlaceSprite(run, pen);
      }
      pen.x += Width(run, i);
    }
    const Font& main = run.font ? *run.font : Font::Main(style.weight);
    if (style.isUnderlined) {
      const float top = from.y - main.UnderlinePosition() * style.size;
      layout_.underlines_.push_back(
          {{{from.x, top - main.UnderlineThickness() * style.size}, {pen.x, top}}, style.color});
    }
    if (style.link >= 0) {
      layout_.links_.push_back(
          {rich_.links[static_cast<size_t>(style.link)],
           {{from.x, from.y - main.Descent() * style.size}, {pen.x, from.y + main.Ascent() * style.size}}});
    }
    return pen.x;
  }

  // As high as a capital letter with a little on both sides.
  void PlaceSprite(const Run& run, const glm::vec2& pen) {
    const float size = run.style->size;
    size_t index = 0;
    for (size_t i = 0; i < run.start; ++i) index += text_[i] == kSprite;
    if (index >= rich_.sprites.size()) return;
    const glm::vec2 corner = pen + glm::vec2(0.05f, -0.17f) * size;
    layout_.sprites_.push_back({rich_.sprites[index], {corner, corner + 1.05f * size}});
  }

  // What is read from the right begins there, also in a text that stands at the left. A foreign name on a
  // line of its own goes with the others.
  void Align() {
    if (forming_.align == TextAlign::Left && !beginsAtRight_) return;
    const float share = forming_.align == TextAlign::Center ? 0.5f : 1;
    for (size_t i = 0; i < lines_.size(); ++i) {
      const glm::vec2 shift((layout_.size_.x - lines_[i].width) * share, 0);
      const bool isLast = i + 1 == lines_.size();
      const auto shiftAll = [&](auto& parts, size_t Line::*first, const auto& move) {
        const size_t end = isLast ? parts.size() : lines_[i + 1].*first;
        for (size_t j = lines_[i].*first; j < end; ++j) move(parts[j]);
      };
      const auto moveArea = [&](auto& part) { part.area = {part.area.min + shift, part.area.max + shift}; };
      shiftAll(layout_.glyphs_, &Line::firstGlyph, [&](Glyph& glyph) { glyph.position += shift; });
      shiftAll(layout_.sprites_, &Line::firstSprite, moveArea);
      shiftAll(layout_.underlines_, &Line::firstUnderline, moveArea);
      shiftAll(layout_.links_, &Line::firstLink, moveArea);
    }
  }

  static constexpr float kTolerance = 1.0001f;  // a text fits the width that was measured for it

  TextLayout& layout_;
  const RichText& rich_;
  const TextForming& forming_;
  std::u16string text_;
  std::vector<size_t> spanStarts_;
  bool beginsAtRight_ = false;
  std::vector<Run> runs_;      // of the current paragraph
  std::vector<float> widths_;  // of its letters
  std::vector<bool> isBreak_;  // before each of them
  std::vector<Line> lines_;
  float baseline_ = 0;  // of the last line
  float lastDepth_ = 0;
  float bottom_ = 0;
};

TextLayout::TextLayout(const RichText& text, const TextForming& forming) {
  Composer(*this, text, forming).Compose();
}

TextLayout TextLayout::Fit(const RichText& text, TextForming forming, const glm::vec2& box, float least) {
  constexpr float kStep = 0.94f;
  const bool isBroken = forming.width > 0;
  for (float factor = 1;; factor = std::max(factor * kStep, least)) {
    if (isBroken) forming.width = box.x / factor;
    TextLayout layout(text, forming);
    const glm::vec2 room = box / factor * 1.0001f;
    const bool fits = layout.size_.x <= room.x && layout.size_.y <= room.y && !layout.hasCutWord_;
    if (!fits && !isBroken) {
      factor = std::max({least, 0.01f, std::min({1.0f, box.x / layout.size_.x, box.y / layout.size_.y})});
    }
    if (fits || !isBroken || factor <= least) {
      layout.Scale(factor);
      return layout;
    }
  }
}

void TextLayout::Scale(float factor) {
  if (factor == 1) return;
  const auto scaleArea = [=](auto& part) { part.area = {part.area.min * factor, part.area.max * factor}; };
  for (Glyph& glyph : glyphs_) {
    glyph.position *= factor;
    glyph.size *= factor;
  }
  std::ranges::for_each(sprites_, scaleArea);
  std::ranges::for_each(underlines_, scaleArea);
  std::ranges::for_each(links_, scaleArea);
  size_ *= factor;
}

const std::string* TextLayout::FindLink(const glm::vec2& point) const {
  for (const Link& link : links_) {
    if (link.area.Contains(point)) return &link.id;
  }
  return nullptr;
}

}  // namespace engine
