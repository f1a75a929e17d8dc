#include "core/Colors.h"

#include "core/Integers.h"
#include "core/Parsing.h"

namespace core {

std::string Colors::ToHex(Color32 color, std::string_view prefix) {
  const uint32_t digits = uint32_t{color.r} << 24 | color.g << 16 | color.b << 8 | color.a;
  return Integers::ToHexString(static_cast<int32_t>(digits), prefix);
}

std::optional<Color32> Colors::TryParse(std::string_view hex) {
  return Parsing::TryParseColor32(hex);
}

Color32 Colors::FromHex(std::string_view hex) {
  return FromHex(hex, Parsing::DefaultColor32);
}

Color32 Colors::Quantized(const engine::Color& color) {
  const auto part = [](float value) {
    return static_cast<uint8_t>(std::nearbyint(std::clamp(value, 0.0f, 1.0f) * 255));
  };
  return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

Color32 Colors::Random(float minHsvValue, float maxHsvValue) {
  const auto draw = [&] { return engine::Random::Shared().Range(minHsvValue * 255, maxHsvValue * 255); };
  return {Part(draw()), Part(draw()), Part(draw()), 255};
}

Color32 Colors::RandomGray(float minHsvValue, float maxHsvValue) {
  const uint8_t part = Part(engine::Random::Shared().Range(minHsvValue * 255, maxHsvValue * 255));
  return {part, part, part, 255};
}

// Each part is at its full height for a third of the way around, and at its least for another.
Color32 Colors::FromHSV(float hueDeg, float sat01, float val01) {
  const auto part = [&](float start) {
    const float way = std::fmod(std::fmod(start + hueDeg / 60, 6.0f) + 6, 6.0f);
    return val01 * (1 - sat01 * std::clamp(std::min(way, 4 - way), 0.0f, 1.0f));
  };
  return Quantized({part(5), part(3), part(1), 1});
}

Color32 Colors::NiceForegroundFor(Color32 background, float contrast) {
  const float saturation = Saturation(background);
  const float value = Value(background);
  return FromHSV(Hue(background) + 180, saturation + (1 - saturation) * contrast,
                 value + ((value < 0.5f ? 1 : 0) - value) * contrast);
}

}  // namespace core
