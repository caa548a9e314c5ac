#include "engine/base/Codec.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <limits>
#include <memory>
#include <stdexcept>

namespace engine {

static unsigned char* Data(std::string& bytes)
{
  return reinterpret_cast<unsigned char*>(bytes.data());
}
static const unsigned char* Data(std::string_view bytes)
{
  return reinterpret_cast<const unsigned char*>(bytes.data());
}

// Longest input in bytes: OpenSSL takes lengths as int.
static constexpr std::size_t longest = std::numeric_limits<int>::max();

std::string Md5::Digest(std::string_view bytes)
{
  std::string digest(16, '\0');
  EVP_Digest(bytes.data(), bytes.size(), Data(digest), nullptr, EVP_md5(), nullptr);
  return digest;
}

std::string Md5::Hex(std::string_view bytes)
{
  std::string text;
  for (const unsigned char byte : Digest(bytes))
    text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
  return text;
}

std::string Base64::Encode(std::string_view bytes)
{
  const std::size_t size = (bytes.size() + 2) / 3 * 4 + 1;  // OpenSSL writes a zero byte behind the text
  if (size > longest)
    throw std::length_error("Too much for Base64");
  std::string text(size, '\0');
  text.resize(EVP_EncodeBlock(Data(text), Data(bytes), int(bytes.size())));
  return text;
}

Decoded Base64::Decode(std::string_view text)
{
  if (text.size() > longest)
    return {{}, "This is too long for Base64"};
  const std::size_t padding = text.size() - std::min(text.find('='), text.size());
  const bool isWhole =
      text.size() % 4 == 0 && padding <= 2 && text.find_last_not_of('=') + 1 + padding == text.size();
  // At the start and end of a text, OpenSSL skips most of these characters instead of failing.
  const bool isPlain = text.find_first_of(" \t\r\n\v\f-") == text.npos;
  std::string bytes(text.size() / 4 * 3, '\0');
  if (!isWhole || !isPlain || EVP_DecodeBlock(Data(bytes), Data(text), int(text.size())) < 0)
    return {{}, "This is not Base64"};
  bytes.resize(bytes.size() - padding);
  return {std::move(bytes), {}};
}

namespace {

struct FreeContext {
  void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
constexpr std::size_t blockSize = 16;

const EVP_CIPHER* CipherFor(std::string_view key)
{
  switch (key.size()) {
    case 16:
      return EVP_aes_128_cbc();
    case 24:
      return EVP_aes_192_cbc();
    case 32:
      return EVP_aes_256_cbc();
    default:
      return nullptr;
  }
}

Decoded RunCipher(std::string_view bytes, std::string_view key, std::string_view iv, bool encrypts)
{
  const EVP_CIPHER* const cipher = CipherFor(key);
  if (!cipher || iv.size() != blockSize)
    return {{}, "The key or the start block has a wrong length"};
  const std::unique_ptr<EVP_CIPHER_CTX, FreeContext> context(EVP_CIPHER_CTX_new());
  std::string out(bytes.size() + blockSize, '\0');
  int length = 0, last = 0;
  const bool worked = EVP_CipherInit_ex(context.get(), cipher, nullptr, Data(key), Data(iv), encrypts) &&
                      EVP_CipherUpdate(context.get(), Data(out), &length, Data(bytes), int(bytes.size())) &&
                      EVP_CipherFinal_ex(context.get(), Data(out) + length, &last);
  if (!worked)
    return {{}, "The last block is damaged, or the key is another"};
  out.resize(length + last);
  return {std::move(out), {}};
}

}  // namespace

std::string AesCbc::Encrypt(std::string_view bytes, std::string_view key, std::string_view iv)
{
  if (bytes.size() > longest - blockSize)
    throw std::length_error("Too much for the cipher");
  return RunCipher(bytes, key, iv, true).bytes;
}

Decoded AesCbc::Decrypt(std::string_view bytes, std::string_view key, std::string_view iv)
{
  if (bytes.empty() || bytes.size() % blockSize != 0 || bytes.size() > longest)
    return {{}, "The length is no multiple of 16 bytes, or too large"};
  return RunCipher(bytes, key, iv, false);
}

std::string AesCbc::RandomIv()
{
  std::string iv(blockSize, '\0');
  RAND_bytes(Data(iv), blockSize);
  return iv;
}

}  // namespace engine
