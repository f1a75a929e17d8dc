/*
 * Reads versions out of free text and checks their parts, tag, order, use as a key and origin in
 * system descriptions. Tables hold the cases, and each row goes through the same calls. Equality,
 * order and hash have to agree, which the last lines on ordering test with a map.
 */
#include <gtest/gtest.h>

#include "core/HashMap.h"
#include "core/SerialVersion.h"

namespace core {
namespace {

TEST(SerialVersion, IsFoundInAnyText) {
  struct Case {
    const char* text;
    const char* parts;
    const char* tag;
    const char* semver;
  };
  for (const auto& [text, parts, tag, semver] :
       {Case{" v2.5 ", "2.5", "", "2.5.0"},
        {"1.2.3-beta", "1.2.3", "beta", "1.2.3-beta"},
        {"2021.3.16f1", "2021.3.16", "1", "2021.3.16f1"},
        {"1..3", "1.-1.3", "", "1.-1.3"},
        {"Direct3D 11.0 [level 11.1]", "11.0", "[level 11.1]", "11.0.0 [level 11.1]"},
        {"OpenGL ES 3.2", "3.2", "", "3.2.0"},
        {"beta", "1", "", "1.0.0"},
        {"4-", "4", "", "4.0.0"},
        {"v", "", "", "0.0.0"}}) {
    // "v" has no number, so its parts stay empty, while the semver form still fills up to "0.0.0".
    const SerialVersion version(text);
    EXPECT_EQ(version.ToString(true), parts);
    EXPECT_EQ(version.Tag(), tag);
    EXPECT_EQ(version.ToSemverString(), semver);
  }
  EXPECT_EQ(SerialVersion("1.2.3-beta").ToSemverString(true), "1.2.3");
  EXPECT_EQ(SerialVersion(std::vector{3, 0}).ToString(), "3.0");
  EXPECT_TRUE(SerialVersion("v").IsNone());
  EXPECT_FALSE(SerialVersion("v").IsValid());
}

TEST(SerialVersion, Ascends) {
  // Tags weigh only between equal parts: "-pre2" goes before the bare 1.2.3, "-beta" after it.
  // 1.10 follows 1.9 because parts compare as numbers.
  const SerialVersion ascending[] = {"", "1.2.3-pre2", "1.2.3", "1.2.3-beta", "1.2.3-rc", "1.9", "1.10"};
  for (size_t i = 1; i < std::size(ascending); ++i) EXPECT_LT(ascending[i - 1], ascending[i]) << i;
  EXPECT_EQ(SerialVersion("1.2"), SerialVersion("v1.2.0"));
  EXPECT_EQ(SerialVersion(), SerialVersion::None);

  HashMap<SerialVersion, int> levels;
  levels.Map("1.2", 33);
  // Found under "1.2" only if trailing zeros don't change the hash.
  EXPECT_EQ(levels["1.2.0.0"], 33);
  EXPECT_EQ(levels["1.2.0.1"], 0);
}

TEST(SerialVersion, OfTheSystemIsPickedFromItsDescription) {
  const std::pair<const char*, const char*> cases[] = {
      {"Android OS 13 / API-33 (TP1A.220624)", "Android API-33 (TP1A.220624)"},
      {"Android OS 13 / API-33 (TP1A.220624.014/eng.build)", "Android API-33 (TP1A.220624.014/eng.build)"},
      {"Windows 10  (10.0.19045) 64bit", "Windows 10.0.19045"},
      {"Mac OS X 10.15.7", "MacOSX 10.15.7"},
      {"Linux 6.1 Debian", "6.1"},
      {"nothing", "1"},
      {" ", "1"}};
  for (const auto& [text, version] : cases)
    EXPECT_EQ(SerialVersion::ExtractOSVersion(text).ToString(), version);
  // The 33 comes from "API-33", not from the 13 in front of it.
  EXPECT_EQ(SerialVersion::ExtractOSVersion(cases[0].first).Major(), 33);
}

}  // namespace
}  // namespace core
