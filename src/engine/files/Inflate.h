#pragma once

#include "engine/base/Codec.h"

namespace engine {

// Formats, with their values for zlib's windowBits.
enum class DeflateForm : int { Raw = -15, Gzip = 15 + 16 };

std::string Deflate(std::string_view bytes, DeflateForm form, int level);
// Unpacks the first part of the packed bytes and removes it from "packed". Fails if the result would have
// more than "limit" bytes. With the right size in "expected" the result needn't grow while unpacking.
Decoded Inflate(std::string_view& packed, DeflateForm form, std::size_t limit, std::size_t expected = 16384);
// Returns the first unpacked bytes, at most "size". The packed bytes may be cut off.
std::string InflateStart(std::string_view packed, DeflateForm form, std::size_t size);

}  // namespace engine
