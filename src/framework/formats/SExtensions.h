#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encrypts and decrypts stored archives with AES. The same text and pass phrase always give the same result.
namespace vessa::SExtensions {

// Returns the encrypted text in Base64, or an empty text if text or pass phrase are empty. Only the first 16
// bytes of the pass phrase are used.
std::string Encrypt(std::string_view text, std::string_view passPhrase);
// Returns an empty text if text or pass phrase are empty. Returns nothing and logs the reason if the text
// can't be decrypted with this pass phrase.
std::optional<std::string> Decrypt(std::string_view text, std::string_view passPhrase);

}  // namespace vessa::SExtensions
