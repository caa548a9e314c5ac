#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Hashes, encodes, encrypts and compresses bytes, which are held in std::string. If the input is too large
// (depending on the function, from about 1.6 GB on), functions that decode return an error and functions that
// encode throw std::length_error.
namespace engine {

// The decoded bytes, or an error message.
struct Decoded {
  std::string bytes;
  std::string error;  // error message; empty if decoding worked

  explicit operator bool() const { return error.empty(); }
};

namespace Md5 {
std::string Digest(std::string_view bytes);  // returns the MD5 checksum as 16 bytes
std::string Hex(std::string_view bytes);     // returns the MD5 checksum as 32 lower-case hexadecimal digits
}  // namespace Md5

namespace Base64 {
std::string Encode(std::string_view bytes);
Decoded Decode(std::string_view text);
}  // namespace Base64

// AES in CBC mode with a key of 16, 24 or 32 bytes and PKCS#7 padding.
namespace AesCbc {
std::string Encrypt(std::string_view bytes, std::string_view key, std::string_view iv);
Decoded Decrypt(std::string_view bytes, std::string_view key, std::string_view iv);
std::string RandomIv();
}  // namespace AesCbc

// Unpack() fails if the unpacked bytes would be more than "limit". This holds for Gzip and Zip.
namespace Gzip {
std::string Pack(std::string_view bytes, int level = 3);
Decoded Unpack(std::string_view packed, std::size_t limit);
}  // namespace Gzip

namespace Zip {
struct Entry {
  std::string name;  // path of the file in UTF-8, with slashes between folders
  std::string bytes;
};
std::string Pack(const std::vector<Entry>& entries);
// Returns the names of all entries, in the order of the archive.
std::vector<std::string> ListNames(std::string_view archive);
// Unpacks the entry called "name", or the first entry if the name is empty.
Decoded Unpack(std::string_view archive, std::size_t limit, std::string_view name = {});
}  // namespace Zip

}  // namespace engine
