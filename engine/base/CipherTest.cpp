/*
 * Checks the cipher, the digests and Base64 against known values and by going there and back, and
 * that bad input is answered with a failure. The GUID test resets the statics before each seed, so
 * that its runs can be compared.
 */
#include <gtest/gtest.h>

#include "engine/base/Cipher.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

// The values are those that the standards give as examples.

TEST(Cipher, IsTheCommonOne) {
  std::string key;
  for (int i = 0; i < 32; ++i) key += static_cast<char>(i);
  std::string plain;
  for (int i = 0; i < 16; ++i) plain += static_cast<char>(i * 0x11);
  const auto enciphered = Encipher(plain, key);
  ASSERT_TRUE(enciphered);
  // Sixteen bytes fill one block, so the padding takes a second. Only the first is compared below.
  EXPECT_EQ(enciphered->size(), 32u);
  EXPECT_EQ(ToBase64(enciphered->substr(0, 16)), "jqK3ylFnRb/q/EmQS0lgiQ==");
  EXPECT_EQ(*Decipher(*enciphered, key), plain);
  EXPECT_EQ(*Decipher(*Encipher("", key), key), "");
}

TEST(Cipher, FailuresAreAnswers) {
  const std::string key(32, 'k');
  EXPECT_FALSE(Encipher("text", "short"));
  // Eleven bytes are no whole block, and the empty text after it lacks even the block that padding
  // alone would fill.
  EXPECT_FALSE(Decipher("{\"plain\":1}", key));
  EXPECT_FALSE(Decipher("", key));
  EXPECT_FALSE(Decipher(*Encipher("text", std::string(32, 'x')), key));
  EXPECT_TRUE(Decipher(*Encipher("text", key), key));
}

TEST(Digest, IsLowerCaseHexadecimal) {
  EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Base64, RefusesWhatIsNone) {
  // Lengths from 0 to 4 cover none, one and two '='; the last text has bytes above 0x7f.
  for (const std::string text : {"", "f", "fo", "foo", "foob", "\xff\xfe\xfd"}) {
    EXPECT_EQ(*FromBase64(ToBase64(text)), text);
  }
  EXPECT_EQ(ToBase64("foob"), "Zm9vYg==");
  EXPECT_EQ(*FromBase64(" Zm9v\r\nYg== "), "foob");
  // In turn: two incomplete groups, two with letters after a '=', two with more than two '=', and
  // two with characters outside the alphabet.
  for (const char* text : {"Zm9", "Zm9vYg=", "Zm=v", "Zm9vYg==Zm9v", "====", "Z===", "Zm9-", "{\"a\":1}"}) {
    EXPECT_FALSE(FromBase64(text)) << text;
  }
}

TEST(Guid, RepeatsOnlyUnderAFixedSeed) {
  ResetStatics();
  const std::string guid = NewGuid();
  EXPECT_EQ(guid.size(), 32u);
  EXPECT_EQ(guid.find_first_not_of("0123456789abcdef"), std::string::npos);
  EXPECT_NE(NewGuid(), guid);

  const auto first = [](uint64_t seed) {
    ResetStatics();
    Random::Shared().Seed(seed);
    return NewGuid();
  };
  const std::string seeded = first(1);
  EXPECT_NE(NewGuid(), seeded);
  // Two GUIDs were made since the seeding, and neither took a number from the shared generator.
  EXPECT_EQ(Random::Shared().CountDraws(), 0);
  EXPECT_NE(first(2), seeded);
  EXPECT_EQ(first(1), seeded);
  ResetStatics();
}

}  // namespace
}  // namespace engine
