#pragma once

#include <optional>
#include <string>
#include <string_view>

// The cipher of stored archives. One text always gives the same result.
namespace vessa::SExtensions {

// Base64; empty where text or pass phrase are empty. Only the first 16 bytes of the pass phrase count.
std::string Encrypt(std::string_view text, std::string_view passPhrase);
// Nothing, and a logged reason: this was not made with this pass phrase.
std::optional<std::string> Decrypt(std::string_view text, std::string_view passPhrase);

}  // namespace vessa::SExtensions
