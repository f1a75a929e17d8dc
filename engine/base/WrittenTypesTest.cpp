/*
 * Checks that small types survive a trip through their written forms, and that curves and colours
 * compute what is expected. Again() goes through TypeOf rather than the forms themselves, so a
 * type's description is tested along with its grammar. A text that isn't accepted comes back as
 * "refused", which lets one comparison cover both outcomes.
 */
#include <gtest/gtest.h>

#include "engine/base/WrittenTypes.h"

namespace engine {
namespace {

// What a text reads as, written again.
template <class T>
std::string Again(std::string_view text) {
  const Type& type = TypeOf<T>();
  EXPECT_EQ(type.form, Form::Written);
  T value{};
  // Kept to show that a refused text leaves the value as it was, even when its first numbers could
  // be read, as in "1 2 x".
  const std::string before = type.write(&value);
  if (type.read(text, &value)) return type.write(&value);
  EXPECT_EQ(type.write(&value), before);
  return "refused";
}

TEST(WrittenTypes, ReadWhatTheyWrite) {
  EXPECT_EQ(Again<glm::vec2>("0.1  -2"), "0.1 -2");
  EXPECT_EQ(Again<glm::vec3>("1 2.5 3"), "1 2.5 3");
  EXPECT_EQ(Again<glm::ivec2>("3 -4"), "3 -4");
  EXPECT_EQ(Again<Color>("#ff8800"), "#FF8800");
  EXPECT_EQ(Again<Color>("#01020380"), "#01020380");
  EXPECT_EQ(Again<Curve>("1:1/2/0.5 0:0 0.5:1.2"), "0:0 0.5:1.2 1:1/2/0.5");
  EXPECT_EQ(Again<Curve>(""), "");
  EXPECT_EQ(Again<TimeSpan>("-15"), "-15");
  glm::quat rotation{};
  ASSERT_TRUE(TextForm<glm::quat>::Read("0 90 0", rotation));
  // 90 degrees around y take the z axis to the x axis.
  EXPECT_NEAR((rotation * glm::vec3(0, 0, 1)).x, 1, 1e-6);

  for (const char* text : {"1 2", "1 2 3 4", "1 2 x", ""})
    EXPECT_EQ(Again<glm::vec3>(text), "refused") << text;
  EXPECT_EQ(Again<glm::ivec2>("1 2.5"), "refused");
  EXPECT_EQ(Again<TimeSpan>("1.5"), "refused");
  for (const char* text : {"FF8800", "#FF880", "#FF88GG", "#FF8800800"})
    EXPECT_EQ(Again<Color>(text), "refused");
  for (const char* text : {"1", "1:", "0:0 x:1", "0:0/1"}) EXPECT_EQ(Again<Curve>(text), "refused") << text;
}

TEST(Curve, RunsThroughItsKeysAndHoldsItsEnds) {
  const Curve pop{{0.5f, 1.2f}, {0, 0}, {1, 1}};
  const std::pair<float, float> cases[] = {{-1, 0}, {0, 0}, {0.5f, 1.2f}, {1, 1}, {7, 1}};
  for (const auto& [position, value] : cases) EXPECT_FLOAT_EQ(pop.At(position), value) << position;
  const Curve line{{0, 0}, {2, 4}};
  EXPECT_FLOAT_EQ(line.At(0.5f), 1);
  EXPECT_EQ(Curve().At(1), 0);
}

TEST(Curve, CanBeLevelOrSmoothAtItsKeys) {
  Curve curve{{0, 0}, {1, 1}, {2, 0}};
  curve.Flatten();
  // A cubic that is level at both ends gives 3 * 0.01 - 2 * 0.001 = 0.028 here; a straight line
  // would give 0.1.
  EXPECT_LT(curve.At(0.1f), 0.03f);
  Curve line{{0, 0}, {1, 1}, {2, 2}};
  line.Flatten();
  line.Smooth(0.5f);
  EXPECT_FLOAT_EQ(line.Keys()[1].inTangent, 0.5f);
  line.Smooth();
  EXPECT_FLOAT_EQ(line.At(0.3f), 0.3f);
  // There is a key at 1 already, which is replaced: the count stays at three.
  line.Add({1, 5});
  EXPECT_EQ(line.Keys().size(), 3u);
  EXPECT_FLOAT_EQ(line.At(1), 5);
}

TEST(Color, LightIsInProportionOnlyWhenLinear) {
  // 0xBC is 188, and 188 / 255 = 0.737 in sRGB comes to about 0.503 in linear light.
  const Color gray = Color::Parse("#BCBCBC")->ToLinear();
  EXPECT_NEAR(gray.r, 0.5f, 0.005f);
  EXPECT_EQ(Mix({0, 0, 0, 1}, {1, 1, 1, 0}, 0.25f), (Color{0.25f, 0.25f, 0.25f, 0.75f}));
  EXPECT_EQ(Mix({}, {0, 0, 0, 0}, 2), (Color{0, 0, 0, 0}));
}

}  // namespace
}  // namespace engine
