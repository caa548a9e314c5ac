#include "framework/formats/StringExtension.h"

#include "engine/base/Codec.h"
#include "engine/base/Utf8.h"
#include "engine/files/Settings.h"
#include "framework/Engine.h"

namespace vessa {

static constexpr std::size_t ivSize = 16;

static Decoded Decrypt(std::string_view message)
{
  const Decoded bytes = Base64::Decode(message);
  if (!bytes)
    return bytes;
  if (bytes.bytes.size() < ivSize)
    return {{}, "a server message needs at least 16 bytes"};
  const std::string_view all = bytes.bytes;
  return AesCbc::Decrypt(all.substr(ivSize), Settings::Get("server-key"), all.substr(0, ivSize));
}

Result<std::string> StringExtension::DecryptServer(std::string_view message)
{
  const Decoded plain = Decrypt(message);
  if (!plain)
    return Result<std::string>::Failed(plain.error);
  constexpr std::string_view byteOrderMark = "\xef\xbb\xbf";
  std::string_view text = plain.bytes;
  if (text.starts_with(byteOrderMark))
    text.remove_prefix(byteOrderMark.size());
  return utf8::Mend(text);
}

std::string StringExtension::EncryptServer(std::string_view text)
{
  const std::string iv = AesCbc::RandomIv();
  return Base64::Encode(iv + AesCbc::Encrypt(text, Settings::Get("server-key"), iv));
}

}  // namespace vessa
