#pragma once

#include <cstdint>
#include <string>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// The letters of one font file, at any size. Lengths are parts of the letters' size.
class Font {
 public:
  Font(const std::string& file, int index);
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  // False when the file holds no font that can be drawn.
  bool IsUsable() const { return face_ != nullptr; }
  bool Has(char32_t letter) const;

  float Ascent() const { return ascent_; }
  float Descent() const { return descent_; }  // positive
  float UnderlinePosition() const { return underlinePosition_; }
  float UnderlineThickness() const { return underlineThickness_; }

  FT_FaceRec_* Face() const { return face_; }
  hb_font_t* Shaper() const { return shaper_; }
  float UnitsPerSize() const { return unitsPerSize_; }

  // The best font for a letter: that of the family, if one is named and has it, Quicksand where it has it,
  // else one for its script. `language` ("ja", "zh-TW") settles which shapes the letters that China, Japan
  // and Korea share are given.
  static const Font& For(char32_t letter, int weight, const std::string& language,
                         const std::string& family = {});
  static const Font& Main(int weight);

 private:
  FT_FaceRec_* face_ = nullptr;
  hb_font_t* shaper_ = nullptr;
  float unitsPerSize_ = 1000;
  float ascent_ = 1;
  float descent_ = 0.25f;
  float underlinePosition_ = 0.1f;
  float underlineThickness_ = 0.06f;
};

}  // namespace engine
