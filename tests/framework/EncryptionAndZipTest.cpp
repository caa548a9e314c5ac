/*
 * Checks encryption and compression by round trips, and their refusal of wrong passphrases,
 * malformed text and output above a size limit. The last test feeds randomly damaged samples to
 * these decoders and to the text parsers. There the main point is that each call returns at all;
 * the only results it checks are the sizes of the unpacked data.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "framework/formats/SExtensions.h"
#include "framework/formats/StringExtension.h"
#include "framework/formats/ZipHelper.h"
#include "framework/tools/ColorTools.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTool.h"

using namespace vessa;

TEST(SExtensions, DecryptsOnlyWithTheSamePassphrase)
{
  const std::string text = "sixteen letters!";
  const std::string cipher = SExtensions::Encrypt(text, "vessa-test-pass");
  // The text fills 16 bytes exactly, and the padding then adds a whole block, which makes 32.
  EXPECT_EQ(Base64::Decode(cipher).bytes.size(), 32u);
  EXPECT_EQ(SExtensions::Encrypt(text, "vessa-test-pass"), cipher);
  EXPECT_EQ(SExtensions::Decrypt(cipher, "vessa-test-pass"), text);
  EXPECT_FALSE(SExtensions::Decrypt(cipher, "vessa-test-pasS"));
  EXPECT_FALSE(SExtensions::Decrypt("no Base64!", "vessa-test-pass"));
  EXPECT_EQ(SExtensions::Decrypt("", "vessa-test-pass"), "");
  EXPECT_EQ(SExtensions::Encrypt(text, ""), "");
  // The passphrases differ only in their 17th character, and just the first 16 count.
  EXPECT_EQ(SExtensions::Encrypt(text, "0123456789abcdefX"), SExtensions::Encrypt(text, "0123456789abcdefY"));
}

TEST(StringExtension, EncryptsAndDecryptsServerMessages)
{
  const std::string first = StringExtension::EncryptServer("Grüße"),
                    second = StringExtension::EncryptServer("Grüße");
  // Equal messages must give different ciphers, so compare decrypted texts, never the ciphers.
  EXPECT_NE(first, second);
  EXPECT_EQ(*StringExtension::DecryptServer(first), "Grüße");
  EXPECT_EQ(*StringExtension::DecryptServer(second), "Grüße");
  EXPECT_EQ(*StringExtension::DecryptServer(StringExtension::EncryptServer("\xef\xbb\xbf{}")), "{}");
  EXPECT_FALSE(StringExtension::DecryptServer("AAAA"));
}

TEST(ZipHelper, UnpacksOnlyUpToASizeLimit)
{
  const std::string large(1 << 20, 'a');
  const std::string packed = ZipHelper::GZipCompress(large);
  EXPECT_LT(packed.size(), 10000u);
  EXPECT_EQ(ZipHelper::GZipDecompress(packed, large.size()).bytes, large);
  // The limit is inclusive: the exact size passes, one byte less is an error.
  EXPECT_NE(ZipHelper::GZipDecompress(packed, large.size() - 1).error, "");
  EXPECT_EQ(ZipHelper::GZipDecompress(ZipHelper::GZipCompress(""), 10).error, "");

  // The entry without a name is passed over, and the result is the content of the next one.
  const std::string archive = Zip::Pack({{"", "skipped"}, {"texts/de", large}});
  EXPECT_EQ(ZipHelper::ZipDecompress(archive, large.size()).bytes, large);
  EXPECT_FALSE(ZipHelper::ZipDecompress(archive, 1000));
}

TEST(Parsers, SurviveDamagedInput)
{
  Application app;
  const std::string samples[] = {
      SExtensions::Encrypt("{\"name\":[1,2,{\"a\":null}]}", "vessa-test-pass"),
      StringExtension::EncryptServer("{\"name\":[1,2,{\"a\":null}]}"),
      ZipHelper::GZipCompress("{\"name\":[1,2,{\"a\":null}]}"),
      Zip::Pack({{"first", "text"}, {"second", std::string(500, 'b')}}),
      "\xef\xbb\xbf{\"name\":[1,2,{\"a\":1e-7,\"\\u00e4\":\"\\ud83d\\ude00\"}]}",
      std::string(5000, '['),
      "-1,234.5e6",
      "2024-3-7-9-5-0",
      "2024,3,7,9,5,0",
  };
  Log::SetOutput(LogLevel::Nothing);
  // A fixed seed makes every run damage the same bytes, so a failure can be repeated.
  Random::Seed(1);
  for (int round = 0; round < 2000; ++round) {
    std::string input = samples[round % std::size(samples)];
    // Every seventh round cuts the input short. With nine samples, a number that shares no factor
    // with 7, each sample gets its turn.
    if (round % 7 == 0)
      input.resize(Random::Range(0, int(input.size())));
    // The upper bound of Range is exclusive, so up to three bytes change and some inputs stay
    // intact. A cut can leave nothing, and then there is no index to pick.
    for (int damage = Random::Range(0, 4); damage > 0 && !input.empty(); --damage)
      input[Random::Range(0, int(input.size()))] = char(Random::Range(0, 256));
    SExtensions::Decrypt(input, "vessa-test-pass");
    StringExtension::DecryptServer(input);
    EXPECT_LE(ZipHelper::GZipDecompress(input, 1000).bytes.size(), 1000u);
    EXPECT_LE(ZipHelper::ZipDecompress(input, 1000).bytes.size(), 1000u);
    JsonHelper::ToObjectWithUTF8Bytes<std::vector<std::string>>(input);
    ParseHelper::TryParseDouble(input, 0);
    ParseHelper::ParseStringToLongDateTime(input, {});
    StaticTool::TimeStrConvertToLocalTimestamp(input);
    ColorTools::ParseColor32(input);
  }
  Log::SetOutput(LogLevel::Info);
}
