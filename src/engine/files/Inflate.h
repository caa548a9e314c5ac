#pragma once

#include "engine/base/Codec.h"

namespace engine {

enum class DeflateForm : int { Raw = -15, Gzip = 15 + 16 };  // as zlib counts them

std::string Deflate(std::string_view bytes, DeflateForm form, int level);
// Takes one packed piece from the front. More bytes than the limit are an error. Who knows how many there are
// spares the memory for growing.
Decoded Inflate(std::string_view& packed, DeflateForm form, std::size_t limit, std::size_t expected = 16384);
// Its first bytes, from the first of the packed ones.
std::string InflateStart(std::string_view packed, DeflateForm form, std::size_t size);

}  // namespace engine
