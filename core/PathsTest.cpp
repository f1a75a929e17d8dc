/*
 * Checks how Paths splits, compares and completes paths, mostly with short made-up ones that
 * needn't exist on disk. The project tests build their input from ProjectRoot, so they hold in
 * whatever folder they are run.
 */
#include <gtest/gtest.h>

#include "core/Paths.h"

namespace core {
namespace {

TEST(Paths, ComeApart) {
  struct Case {
    const char* path;
    const char* folder;
    const char* name;
    const char* extension;
  };
  // The point in "b.d" belongs to a folder and must not be taken for an extension. A point at the
  // very end gives none, while one at the start makes the whole name the extension.
  for (const auto& [path, folder, name, extension] : {Case{"a/b.d\\c.tar.gz", "a/b.d", "c.tar.gz", ".gz"},
                                                      {"a.x/b/", "a.x", "b", ""},
                                                      {"c.", ".", "c.", ""},
                                                      {".hidden", ".", ".hidden", ".hidden"},
                                                      {"/c", "/", "c", ""},
                                                      {"//", "/", "", ""},
                                                      {"", "", "", ""}}) {
    EXPECT_EQ(Paths::ExtractDirectoryPath(path), folder) << path;
    EXPECT_EQ(Paths::ExtractBasePath(path), name) << path;
    EXPECT_EQ(Paths::ExtractExtension(path), extension) << path;
  }
}

TEST(Paths, AreValidWhenTheSystemTakesThem) {
  // The length is given because a view made from the bare literal would end at the zero.
  constexpr std::string_view kWithZero("a/b\0c", 5);
  EXPECT_FALSE(Paths::IsValidPath(""));
  EXPECT_FALSE(Paths::IsValidPath(kWithZero));
  EXPECT_FALSE(Paths::IsValidFileName(kWithZero));
  // Only a separator, so no name is left to be valid.
  EXPECT_FALSE(Paths::IsValidFileName("/"));
  EXPECT_TRUE(Paths::IsValidFileName("folder/name"));
}

TEST(Paths, ContainWholeComponentsOnly) {
  EXPECT_TRUE(Paths::ContainsComponent("a/Logs/b", "/logs/"));
  // The first "logs" is part of a longer name; the search must go on to the second.
  EXPECT_TRUE(Paths::ContainsComponent("oldlogs/logs", "logs"));
  EXPECT_TRUE(Paths::ContainsComponent("a/b\\c", "a/b"));
  EXPECT_FALSE(Paths::ContainsComponent("oldlogs/logs2", "logs"));
  // Trimming leaves nothing to look for, which must not match everything.
  EXPECT_FALSE(Paths::ContainsComponent("a", "/"));
}

TEST(Paths, LeadToTheSamePlaceInMoreThanOneWay) {
  EXPECT_TRUE(Paths::AreEquivalent("a/../b", "./b"));
  EXPECT_FALSE(Paths::AreEquivalent("a", "b"));
}

TEST(Paths, ComeApartInOneCall) {
  // The separator added is "/", while the one inside the path stays as written.
  EXPECT_EQ(Paths::Decompose("a/b\\c/"), (Paths::Parts{"a/b/", "c"}));
  EXPECT_EQ(Paths::Decompose("c", false), (Paths::Parts{".", "c"}));
  // The folder is already "/" and gets no second slash.
  EXPECT_EQ(Paths::Decompose("/c"), (Paths::Parts{"/", "c"}));
  EXPECT_EQ(Paths::ExtractExtension("a.txt", false), "txt");
}

TEST(Paths, AreSeenFromTheProject) {
  const std::string& root = Paths::ProjectRoot();
  // The backslash after the root becomes "/" before the comparison, or the root wouldn't be
  // recognised.
  EXPECT_EQ(Paths::MakeRelativeToProject(root + "\\a/b"), "a/b");
  // A folder whose name merely begins like the root lies outside it.
  EXPECT_EQ(Paths::MakeRelativeToProject(root + "2/b"), root + "2/b");
}

TEST(Paths, OfAssetsMayBeShort) {
  // The folder and the extension are completed independently; an empty path stays empty instead of
  // becoming "Assets/.asset".
  const std::pair<const char*, const char*> cases[] = {
      {"Settings/Logger", "Assets/Settings/Logger.asset"}, {"Packages/x.txt", "Packages/x.txt"}, {"", ""}};
  for (const auto& [path, whole] : cases) EXPECT_EQ(Paths::DetectAssetPathAssumptions(path), whole);
}

}  // namespace
}  // namespace core
