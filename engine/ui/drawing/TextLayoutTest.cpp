#include <gtest/gtest.h>

#include "engine/base/PerRun.h"
#include "engine/ui/drawing/TextLayout.h"

namespace engine {
namespace {

class TextLayoutTest : public testing::Test {
 protected:
  void TearDown() override { ResetStatics(); }
  static TextLayout Lay(std::string_view text, float width = 0, TextAlign align = TextAlign::Left) {
    return {RichText::Parse(text, {.size = 40}, {"gem"}), {.width = width, .align = align}};
  }
};

TEST_F(TextLayoutTest, EveryLanguageOfTheSettingsHasItsLetters) {
  for (const char* name :
       {"English", "Français", "Español", "Türkçe", "Polski", "Tiếng Việt", "Русский", "Українська",
        "Ελληνικά", "العربية", "עברית", "日本語", "한국어", "简体中文", "繁體中文", "ไทย", "हिन्दी"}) {
    const TextLayout layout = Lay(name);
    EXPECT_GT(layout.Size().x, 50) << name;
    EXPECT_NEAR(layout.Size().y, 50, 0.1f) << name;  // one line is equally high in all of them
    for (const TextLayout::Glyph& glyph : layout.Glyphs()) EXPECT_NE(glyph.index, 0) << name;
  }
}

TEST_F(TextLayoutTest, ArabicIsJoinedAndRunsToTheLeft) {
  const TextLayout joined = Lay("ببب");
  const TextLayout alone = Lay("ب");
  ASSERT_EQ(joined.Glyphs().size(), 3);
  EXPECT_LT(joined.Size().x, alone.Size().x * 3 * 0.8f);
  std::set<uint32_t> shapes;
  for (const TextLayout::Glyph& glyph : joined.Glyphs()) shapes.insert(glyph.index);
  EXPECT_EQ(shapes.size(), 3);

  // The number within reads forward, the letter after it stands further to the left.
  const TextLayout mixed = Lay("ا 12 ب");
  std::map<uint32_t, float> places;
  for (const TextLayout::Glyph& glyph : mixed.Glyphs()) places[glyph.index] = glyph.position.x;
  const auto placeOf = [&](const char* letter) { return places.at(Lay(letter).Glyphs().front().index); };
  EXPECT_LT(placeOf("1"), placeOf("2"));
  EXPECT_LT(placeOf("ب"), placeOf("1"));
  EXPECT_LT(placeOf("2"), placeOf("ا"));

  // A foreign word in front stands at the right in an Arabic game, and at the left in any other.
  for (const char* language : {"ar-SA", "en"}) {
    const TextLayout named(RichText::Plain("A ب", {.size = 40}), {.language = language});
    const uint32_t foreign = Lay("A").Glyphs().front().index;
    EXPECT_EQ(named.Glyphs().back().index == foreign, std::string(language) == "ar-SA") << language;
  }

  // A short line begins where a long one does: at the right, also in a text that stands at the left.
  const struct {
    const char* text;
    const char* language;
    bool isAtRight;
  } cases[] = {
      {"ا\nببببب", "ar-SA", true},   // both Arabic
      {"A\nببببب", "ar-SA", true},   // a foreign name over an Arabic line
      {"a\nbbbbb", "ar-SA", false},  // wholly foreign
      {"ا\nbbbbb", "en", false},     // an Arabic name over a foreign line
  };
  for (const auto& [text, language, isAtRight] : cases) {
    const TextLayout lines(RichText::Plain(text, {.size = 40}), {.language = language});
    EXPECT_EQ(lines.Glyphs().front().position.x > lines.Size().x / 2, isAtRight)
        << text << " in " << language;
  }
}

TEST_F(TextLayoutTest, LinesBreakWhereTheLanguageAllowsIt) {
  const struct {
    const char* text;
    int lines;
    bool isWordCut;
  } cases[] = {
      {"one two three", 2, false},        {"one\n\ntwo", 3, false},          {"extraordinarily", 2, true},
      {"店を大きくしましょう", 2, false}, {"ยินดีต้อนรับสู่ตลาดของเรา", 2, false},
  };
  for (const auto& [text, lines, isWordCut] : cases) {
    const TextLayout layout = Lay(text, 260);
    EXPECT_EQ(layout.LineCount(), lines) << text;
    EXPECT_EQ(layout.HasCutWord(), isWordCut) << text;
    EXPECT_LE(layout.Size().x, 260.1f) << text;
  }
}

// In too narrow a place they are cut, and say so.
TEST_F(TextLayoutTest, WhatIsReadTogetherStaysTogether) {
  const struct {
    const char* language;
    const char* text;
    bool isWhole;
  } cases[] = {{"ko-KR", "주시겠어요", true}, {"ko-KR", "다른 게임", false}, {"ja-JP", "次のお店", true},
               {"ja-JP", "新しい町", false},  {"zh-CN", "小镇的", true},     {"zh-CN", "最新版本", false},
               {"th-TH", "ซองต์", true},       {"th-TH", "ของเรา", false},    {"pl-PL", "w domu", true},
               {"pl-PL", "do domu", false}};
  for (const auto& [language, text, isWhole] : cases) {
    const RichText rich = RichText::Plain(text, {.size = 40});
    const float whole = TextLayout(rich, {.language = language}).Size().x;
    const TextLayout narrow(rich, {.width = whole * 0.9f, .language = language});
    EXPECT_EQ(narrow.HasCutWord(), isWhole) << text;
  }
}

TEST_F(TextLayoutTest, ATextShrinksUntilItFits) {
  const RichText text = RichText::Plain("Wheat field", {.size = 40});
  const TextLayout whole(text, {});
  const TextLayout line = TextLayout::Fit(text, {}, {whole.Size().x / 2, 100}, 0.3f);
  EXPECT_NEAR(line.Size().x, whole.Size().x / 2, 0.1f);
  EXPECT_NEAR(line.Glyphs().front().size, 20, 0.1f);
  const TextLayout lines = TextLayout::Fit(text, {.width = 100}, {100, 60}, 0.3f);
  EXPECT_EQ(lines.LineCount(), 2);
  EXPECT_LE(lines.Size().y, 60.1f);
  EXPECT_NEAR(TextLayout::Fit(text, {}, {10, 10}, 0.5f).Glyphs().front().size, 20, 0.1f);
}

TEST_F(TextLayoutTest, MarksChangeLettersAndNothingElse) {
  const RichText rich = RichText::Parse(
      "<size=+8>a</size><size=50%>b<color=#36A800>c</size>d</color> "
      "<font-weight=\"400\">e</font-weight><sprite=0><sprite=star>"
      "<link=https://x.org/?a=1&b><u>f</u></link> 1<2 <smile>",
      {.size = 40}, {"gem"});
  EXPECT_EQ(rich.text, "abcd e\uFFFC\uFFFCf 1<2 <smile>");
  EXPECT_EQ(rich.links, std::vector<std::string>{"https://x.org/?a=1&b"});
  EXPECT_EQ(rich.sprites, (std::vector<std::string>{"gem", "star"}));
  const auto styleOf = [&](char letter) {
    LetterStyle style;
    for (const RichText::Span& span : rich.spans) {
      if (span.start <= rich.text.find(letter)) style = span.style;
    }
    return style;
  };
  EXPECT_EQ(styleOf('a').size, 48);
  EXPECT_EQ(styleOf('b').size, 20);
  EXPECT_EQ(styleOf('c').size, 20);
  EXPECT_EQ(styleOf('c').color, Color::Parse("#36A800"));
  EXPECT_EQ(styleOf('d').size, 40);
  EXPECT_EQ(styleOf('d').color, Color::Parse("#36A800"));
  EXPECT_EQ(styleOf('e').color, std::nullopt);
  EXPECT_EQ(styleOf('e').weight, 400);
  EXPECT_TRUE(styleOf('f').isUnderlined);
  EXPECT_FALSE(styleOf('2').isUnderlined);

  const TextLayout layout(rich, {});
  const float middle = -layout.Size().y / 2;
  int found = 0;
  for (float x = 0; x < layout.Size().x; x += 2) found += layout.FindLink({x, middle}) != nullptr;
  EXPECT_NEAR(found * 2, Lay("f").Size().x, 4);
}

}  // namespace
}  // namespace engine
