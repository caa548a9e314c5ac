#pragma once

#include <string>
#include <string_view>

#include "framework/Result.h"

// Encrypts and decrypts server answers. A message is the Base64 of a random initialisation vector followed by
// the encrypted text. The key is the setting "server-key".
namespace vessa::StringExtension {

Result<std::string> DecryptServer(std::string_view message);
std::string EncryptServer(std::string_view text);

}  // namespace vessa::StringExtension
