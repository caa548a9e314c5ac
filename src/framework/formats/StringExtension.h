#pragma once

#include <string>
#include <string_view>

#include "framework/Result.h"

// The cipher of server answers: Base64 of a random initialisation vector and the encrypted text. The key is
// the setting "server-key".
namespace vessa::StringExtension {

Result<std::string> DecryptServer(std::string_view message);
std::string EncryptServer(std::string_view text);

}  // namespace vessa::StringExtension
