#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Bytes in other forms. Bytes are held in a std::string. What is larger than 2 GB is refused: by an error
// where it is read, by an exception where it is made.
namespace engine {

// The bytes, or the reason why there are none.
struct Decoded {
  std::string bytes;
  std::string error;  // empty: it worked

  explicit operator bool() const { return error.empty(); }
};

namespace Md5 {
std::string Digest(std::string_view bytes);  // 16 bytes
std::string Hex(std::string_view bytes);     // the digest as 32 lower-case letters and digits
}  // namespace Md5

namespace Base64 {
std::string Encode(std::string_view bytes);
Decoded Decode(std::string_view text);
}  // namespace Base64

// AES with a key of 128, 192 or 256 bits, in CBC mode, the last block filled up as PKCS#7 says.
namespace AesCbc {
std::string Encrypt(std::string_view bytes, std::string_view key, std::string_view iv);
Decoded Decrypt(std::string_view bytes, std::string_view key, std::string_view iv);
std::string RandomIv();
}  // namespace AesCbc

// Unpacking stops with an error where there would be more bytes than the caller's limit.
namespace Gzip {
std::string Pack(std::string_view bytes, int level = 3);
Decoded Unpack(std::string_view packed, std::size_t limit);
}  // namespace Gzip

namespace Zip {
struct Entry {
  std::string name;  // in UTF-8, with slashes between folders
  std::string bytes;
};
std::string Pack(const std::vector<Entry>& entries);
std::vector<std::string> ListNames(std::string_view archive);  // in the archive's order
// Without a name: the first entry that has one.
Decoded Unpack(std::string_view archive, std::size_t limit, std::string_view name = {});
}  // namespace Zip

}  // namespace engine
