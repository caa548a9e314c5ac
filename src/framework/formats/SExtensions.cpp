#include "framework/formats/SExtensions.h"

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "framework/Engine.h"

namespace vessa {

// Returns the first 16 bytes of the pass phrase, filled up with zeros. They are used as the key and as the
// initialisation vector.
static std::string MakeKey(std::string_view passPhrase)
{
  std::string key(passPhrase.substr(0, 16));
  key.resize(16);
  return key;
}

std::string SExtensions::Encrypt(std::string_view text, std::string_view passPhrase)
{
  if (text.empty() || passPhrase.empty())
    return "";
  const std::string key = MakeKey(passPhrase);
  return Base64::Encode(AesCbc::Encrypt(text, key, key));
}

std::optional<std::string> SExtensions::Decrypt(std::string_view text, std::string_view passPhrase)
{
  if (text.empty() || passPhrase.empty())
    return "";
  const std::string key = MakeKey(passPhrase);
  const Decoded bytes = Base64::Decode(text);
  const Decoded plain = bytes ? AesCbc::Decrypt(bytes.bytes, key, key) : bytes;
  if (plain)
    return utf8::Mend(plain.bytes);
  Log::Info(plain.error);
  return std::nullopt;
}

}  // namespace vessa
