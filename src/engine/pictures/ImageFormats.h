#pragma once

#include "engine/pictures/Pixels.h"

// Functions for each image format. DecodeImage() and similar functions choose the format by the first bytes
// of a file.
namespace engine {

namespace png {
bool IsOne(std::string_view file);
Vec2Int ReadSize(std::string_view file);
std::optional<Pixels> Decode(std::string_view file, PixelFormat format);
// Decodes a smaller version of the image: each square of pixelsInOne x pixelsInOne pixels becomes one pixel.
std::optional<Pixels> DecodeSmall(std::string_view file, int pixelsInOne);
std::string Encode(const Pixels& pixels, const std::string& note);
std::optional<std::string> ReadNote(const ByteSource& file);
}  // namespace png

namespace jpeg {
bool IsOne(std::string_view file);
Vec2Int ReadSize(std::string_view file);
std::optional<Pixels> Decode(std::string_view file, PixelFormat format);
// Like png::DecodeSmall(), but rounds pixelsInOne down to 1, 2, 4 or 8, and turns the image upright according
// to its Exif data.
std::optional<Pixels> DecodeSmall(std::string_view file, int pixelsInOne);
std::string Encode(const Pixels& pixels, int quality);
}  // namespace jpeg

// Convert a row of RGBA pixels to another format, and back.
void PackRow(const std::uint8_t* rgba, PixelFormat format, std::uint8_t* to, int width);
void ExpandRow(const std::uint8_t* from, PixelFormat format, std::uint8_t* rgba, int width);

}  // namespace engine
