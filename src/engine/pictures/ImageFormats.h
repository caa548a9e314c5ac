#pragma once

#include "engine/pictures/Pixels.h"

// What DecodeImage and its friends choose from, by the first bytes of a file.
namespace engine {

namespace png {
bool IsOne(std::string_view file);
Vec2Int ReadSize(std::string_view file);
std::optional<Pixels> Decode(std::string_view file, PixelFormat format);
std::optional<Pixels> DecodeSmall(std::string_view file, int pixelsInOne);  // along each side
std::string Encode(const Pixels& pixels, const std::string& note);
std::optional<std::string> ReadNote(const ByteSource& file);
}  // namespace png

namespace jpeg {
bool IsOne(std::string_view file);
Vec2Int ReadSize(std::string_view file);
std::optional<Pixels> Decode(std::string_view file, PixelFormat format);
std::optional<Pixels> DecodeSmall(std::string_view file, int pixelsInOne);  // along each side, at most
std::string Encode(const Pixels& pixels, int quality);
}  // namespace jpeg

// A row of RGBA as another format, and back.
void PackRow(const std::uint8_t* rgba, PixelFormat format, std::uint8_t* to, int width);
void ExpandRow(const std::uint8_t* from, PixelFormat format, std::uint8_t* rgba, int width);

}  // namespace engine
