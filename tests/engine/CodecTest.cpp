#include <gtest/gtest.h>
#include <sys/mman.h>

#include <random>
#include <stdexcept>

#include "engine/base/Codec.h"

using namespace engine;

static std::string SomeBytes(std::size_t size, unsigned seed = 1)
{
  std::mt19937 chance(seed);
  std::string bytes(size, '\0');
  for (char& byte : bytes)
    byte = char(chance() % 7);
  return bytes;
}

TEST(Codec, HashesAndBase64FollowTheirStandards)
{
  EXPECT_EQ(Md5::Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Md5::Hex("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
  const std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xff\xfe", 3), "AP/+"}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(Base64::Encode(bytes), text);
    EXPECT_EQ(Base64::Decode(text).bytes, bytes);
    EXPECT_TRUE(Base64::Decode(text));
  }
  for (const char* text : {"Zg=", "Zg", "Z===", "====", "Zg==Zg==", " Zg==", "Zm\n9v", "Zm9v\n", "Zm9-"})
    EXPECT_FALSE(Base64::Decode(text)) << text;
}

TEST(Codec, AesFollowsItsStandardAndDecryptsWhatItEncrypted)
{
  const std::string key = "0123456789abcdef", iv = AesCbc::RandomIv();
  EXPECT_NE(iv, AesCbc::RandomIv());
  for (const std::size_t size : {0, 1, 15, 16, 17, 5000}) {
    const std::string bytes = SomeBytes(size), secret = AesCbc::Encrypt(bytes, key, iv);
    EXPECT_EQ(secret.size(), size / 16 * 16 + 16);
    EXPECT_EQ(AesCbc::Decrypt(secret, key, iv).bytes, bytes);
    EXPECT_FALSE(AesCbc::Decrypt(secret.substr(1), key, iv));
    EXPECT_FALSE(AesCbc::Decrypt(secret, "short", iv));
  }
  // First block of the AES-CBC test vector in NIST SP 800-38A. The padding that Encrypt() adds isn't
  // compared.
  const std::string plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
  const std::string knownKey = "\x2b\x7e\x15\x16\x28\xae\xd2\xa6\xab\xf7\x15\x88\x09\xcf\x4f\x3c";
  const std::string knownIv("\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f", 16);
  EXPECT_EQ(AesCbc::Encrypt(plain, knownKey, knownIv).substr(0, 16),
            "\x76\x49\xab\xac\x81\x19\xb2\x46\xce\xe9\x8e\x9b\x12\xe9\x19\x7d");
}

TEST(Codec, RejectsInputsOfSeveralGigabytes)
{
  constexpr std::size_t size = std::size_t(5) << 30;
  void* const zeros = mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
  ASSERT_NE(zeros, MAP_FAILED);
  const std::string_view bytes(static_cast<const char*>(zeros), size);
  const std::string key(16, 'k');
  EXPECT_FALSE(Base64::Decode(bytes));
  EXPECT_FALSE(AesCbc::Decrypt(bytes, key, key));
  EXPECT_FALSE(Gzip::Unpack(bytes, 1000));
  EXPECT_THROW(Base64::Encode(bytes), std::length_error);
  EXPECT_THROW(AesCbc::Encrypt(bytes, key, key), std::length_error);
  EXPECT_THROW(Gzip::Pack(bytes), std::length_error);
  munmap(zeros, size);
}

TEST(Codec, GzipUnpacksOnlyUpToTheSizeLimit)
{
  for (const std::size_t size : {0, 1, 16383, 16384, 16385, 3'000'000}) {
    const std::string bytes = SomeBytes(size), packed = Gzip::Pack(bytes);
    EXPECT_EQ(Gzip::Unpack(packed, size).bytes, bytes);
    EXPECT_TRUE(Gzip::Unpack(packed, -1));
    if (size > 0) {
      EXPECT_FALSE(Gzip::Unpack(packed, size - 1));
    }
    EXPECT_FALSE(Gzip::Unpack(packed.substr(0, packed.size() - 1), size));
    EXPECT_EQ(Gzip::Unpack(packed + Gzip::Pack("more"), size + 4).bytes, bytes + "more");
  }
  EXPECT_FALSE(Gzip::Unpack("", 10));
  EXPECT_FALSE(Gzip::Unpack("no gzip at all", 10));
}

TEST(Codec, ZipListsAndUnpacksItsEntries)
{
  const std::string large = SomeBytes(100'000);
  const std::string archive =
      Zip::Pack({{"", "nameless"}, {"de/\u00e4.txt", "Hallo"}, {"large", large}, {"empty", ""}});
  EXPECT_EQ(Zip::ListNames(archive), (std::vector<std::string>{"", "de/\u00e4.txt", "large", "empty"}));
  EXPECT_EQ(Zip::Unpack(archive, 5).bytes, "Hallo");
  EXPECT_FALSE(Zip::Unpack(archive, 4));
  EXPECT_EQ(Zip::Unpack(archive, large.size(), "large").bytes, large);
  EXPECT_TRUE(Zip::Unpack(archive, 0, "empty"));
  EXPECT_EQ(Zip::Unpack(archive, 5, "other").error, "The archive has no such entry");
}

// A damaged archive must give an error or the right bytes, never wrong ones.
TEST(Codec, ZipRejectsDamagedArchives)
{
  const std::string bytes = SomeBytes(2000), archive = Zip::Pack({{"a", bytes}, {"b", SomeBytes(50)}});
  std::mt19937 chance(5);
  int refused = 0;
  for (int i = 0; i < 3000; ++i) {
    std::string damaged = archive.substr(0, i % 3 ? archive.size() : chance() % archive.size());
    for (int changes = i % 3; changes > 0; --changes)
      damaged[chance() % damaged.size()] ^= char(1 + chance() % 255);
    const Decoded decoded = Zip::Unpack(damaged, 5000, "a");
    refused += !decoded;
    if (decoded) {
      EXPECT_EQ(decoded.bytes, bytes);
    }
  }
  EXPECT_GT(refused, 2000);
}
