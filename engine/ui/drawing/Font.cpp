/*
 * Finds a font for a letter and keeps it open. Font::For tries the named family, then the main
 * font, then a family for the letter's script, and last what the system offers for that letter.
 * Families go through fontconfig, whose answer Open turns into one Font for each file and index.
 * Answers are remembered, failed ones too, so that the slow search isn't repeated for the same
 * question.
 */
#include "engine/ui/drawing/Font.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ot.h>
#include <unicode/uscript.h>
#include FT_FREETYPE_H

#include <map>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

struct Library {
  Library() { FT_Init_FreeType(&handle); }
  ~Library() { FT_Done_FreeType(handle); }
  Library(const Library&) = delete;
  FT_Library handle = nullptr;
};

struct State {
  std::unique_ptr<FcConfig, void (*)(FcConfig*)> system{FcInitLoadConfigAndFonts(), FcConfigDestroy};
  // Owns the fonts; the two maps below only point into it, so nothing may be erased here while
  // they are in use.
  std::map<std::pair<std::string, int>, std::unique_ptr<Font>> files;
  std::map<std::pair<std::string, int>, const Font*> families;           // by family and weight
  std::map<std::tuple<char32_t, int, std::string>, const Font*> others;  // by letter, weight and language
};

FT_Library FreeType() {
  static Library library;
  return library.handle;
}

PerRun<State> state;

const Font* Open(const std::string& file, int index) {
  auto& font = state->files[{file, index}];
  // A file that can't be opened is kept as well, as an unusable font, so that it is tried and
  // warned of only once.
  if (!font) font = std::make_unique<Font>(file, index);
  return font->IsUsable() ? font.get() : nullptr;
}

// Thinner letters can't be read on a small phone.
constexpr int kLeastWeight = 500;

int ToFontconfigWeight(int weight) {
  // A weight of 400 is raised to 500 before it is turned into fontconfig's own scale.
  return FcWeightFromOpenType(std::max(weight, kLeastWeight));
}

// What the system has that comes nearest to the pattern.
const Font* Match(FcPattern* wanted, const std::string& family) {
  // Takes over `wanted` and destroys it. Fontconfig needs both substitutions before it matches.
  FcConfigSubstitute(state->system.get(), wanted, FcMatchPattern);
  FcDefaultSubstitute(wanted);
  FcResult result = FcResultMatch;
  FcPattern* found = FcFontMatch(state->system.get(), wanted, &result);
  FcPatternDestroy(wanted);
  if (!found) return nullptr;
  FcChar8* file = nullptr;
  FcChar8* name = nullptr;
  int index = 0;
  FcPatternGetString(found, FC_FILE, 0, &file);
  FcPatternGetInteger(found, FC_INDEX, 0, &index);
  // Fontconfig answers with something near even when the family isn't installed, so a named one
  // has to be among the names of what was found. Without a name anything will do.
  bool isFamily = family.empty();
  for (int i = 0; !isFamily && FcPatternGetString(found, FC_FAMILY, i, &name) == FcResultMatch; ++i) {
    isFamily = family == reinterpret_cast<const char*>(name);
  }
  // The path belongs to `found`, so the font is opened before that is destroyed.
  const Font* font = file && isFamily ? Open(reinterpret_cast<const char*>(file), index) : nullptr;
  FcPatternDestroy(found);
  return font;
}

const Font* FindFamily(const std::string& family, int weight) {
  // The null goes in first: `isNew` tells a search not yet made from one that found nothing.
  const auto [place, isNew] = state->families.try_emplace({family, weight}, nullptr);
  if (isNew) {
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    FcPatternAddInteger(wanted, FC_WEIGHT, ToFontconfigWeight(weight));
    place->second = Match(wanted, family);
  }
  return place->second;
}

const Font* FindAny(char32_t letter, int weight) {
  FcCharSet* letters = FcCharSetCreate();
  FcCharSetAddChar(letters, letter);
  FcPattern* wanted = FcPatternCreate();
  FcPatternAddCharSet(wanted, FC_CHARSET, letters);
  FcPatternAddInteger(wanted, FC_WEIGHT, ToFontconfigWeight(weight));
  FcPatternAddBool(wanted, FC_SCALABLE, FcTrue);
  FcCharSetDestroy(letters);
  const Font* font = Match(wanted, {});
  // The letter is only a wish to the matcher, so the font found may still lack it.
  return font && font->Has(letter) ? font : nullptr;
}

std::string FamilyFor(char32_t letter, const std::string& language) {
  UErrorCode error = U_ZERO_ERROR;
  switch (uscript_getScript(static_cast<UChar32>(letter), &error)) {
    case USCRIPT_HIRAGANA:
    case USCRIPT_KATAKANA: return "Noto Sans CJK JP";
    case USCRIPT_HANGUL: return "Noto Sans CJK KR";
    case USCRIPT_HAN:
    case USCRIPT_COMMON:
      // Several languages share these letters, so the language decides: "zh-Hant-TW" gives TC,
      // "zh-HK" gives HK, and an empty one SC.
      if (language.starts_with("ja")) return "Noto Sans CJK JP";
      if (language.starts_with("ko")) return "Noto Sans CJK KR";
      if (language == "zh-TW" || language.starts_with("zh-Hant")) return "Noto Sans CJK TC";
      if (language == "zh-HK") return "Noto Sans CJK HK";
      return "Noto Sans CJK SC";
    case USCRIPT_ARABIC: return "Noto Sans Arabic";
    case USCRIPT_THAI: return "Noto Sans Thai";
    case USCRIPT_DEVANAGARI: return "Noto Sans Devanagari";
    default: return "Noto Sans";
  }
}

}  // namespace

Font::Font(const std::string& file, int index) {
  // A failure isn't thrown: the font stays without face and shaper, and Open answers null for it.
  if (FT_New_Face(FreeType(), file.c_str(), index, &face_) != 0) {
    Log::Warning("There is no font to be had from " + file);
    face_ = nullptr;
    return;
  }
  // HarfBuzz counts references: the shaper holds the tables and these the blob, so both can be let
  // go here.
  hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
  hb_face_t* tables = hb_face_create(blob, static_cast<unsigned>(index));
  shaper_ = hb_font_create(tables);
  hb_face_destroy(tables);
  hb_blob_destroy(blob);
  // Without units there is nothing to divide by, and the lengths keep the defaults of the class.
  if (face_->units_per_EM == 0) return;
  unitsPerSize_ = face_->units_per_EM;
  ascent_ = static_cast<float>(face_->ascender) / unitsPerSize_;
  // FreeType counts up from the baseline, so what lies below is negative: -250 of 1000 units
  // becomes 0.25.
  descent_ = static_cast<float>(-face_->descender) / unitsPerSize_;
  underlinePosition_ = static_cast<float>(-face_->underline_position) / unitsPerSize_;
  // 50 of 1000 units would be 0.05, and is raised to 0.065.
  underlineThickness_ = std::max(static_cast<float>(face_->underline_thickness) / unitsPerSize_, 0.065f);
  // These fonts ask for room for accents that their letters don't have.
  if (std::string_view(face_->family_name ? face_->family_name : "").find("CJK") != std::string_view::npos) {
    ascent_ = 0.88f;
    descent_ = 0.12f;
  }
}

Font::~Font() {
  hb_font_destroy(shaper_);
  if (face_) FT_Done_Face(face_);
}

bool Font::Has(char32_t letter) const {
  return FT_Get_Char_Index(face_, letter) != 0;
}

const Font& Font::Main(int weight) {
  const bool isBold = weight > kLeastWeight;  // what lies between is a family of its own
  // In this order: 400 begins with the medium family, 700 with Quicksand itself, whose second turn
  // then only reads the remembered answer.
  for (const char* family : {isBold ? "Quicksand" : "Quicksand Medium", "Quicksand", "Noto Sans"}) {
    if (const Font* font = FindFamily(family, weight)) return *font;
  }
  if (const Font* font = FindAny(U'A', weight)) return *font;
  // Font::For falls back on this font, so there is no way on without one.
  throw std::runtime_error("There is no font on this computer");
}

const Font& Font::For(char32_t letter, int weight, const std::string& language, const std::string& family) {
  if (const Font* wanted = family.empty() ? nullptr : FindFamily(family, weight)) {
    if (wanted->Has(letter)) return *wanted;
  }
  const Font& main = Main(weight);
  if (main.Has(letter)) return main;
  // The language is part of the key because the same letter gets another font in another language.
  const auto [place, isNew] = state->others.try_emplace({letter, weight, language}, nullptr);
  if (isNew) {
    const Font* font = FindFamily(FamilyFor(letter, language), weight);
    place->second = font && font->Has(letter) ? font : FindAny(letter, weight);
    // A letter that no font has is given the main one, so no null is left to be dereferenced
    // below.
    if (!place->second) place->second = &main;
  }
  return *place->second;
}

}  // namespace engine
