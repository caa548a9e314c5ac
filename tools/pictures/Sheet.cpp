/*
 * Builds one image from three views of a picture at half size, next to each other. The numbers are
 * drawn as an SVG on a transparent layer in full size, laid over a copy of the unpainted view and
 * shrunk together with it.
 */
#include "pictures/Sheet.h"

#include <algorithm>
#include <sstream>

namespace pictures {

// Draws the number of each room in its middle, as on the painting screen.
static engine::Pixels DrawNumbers(const vessa::ImageMetaData& data)
{
  std::ostringstream svg;
  svg << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 " << data.width << ' ' << data.height
      << "' font-family='Noto Sans, sans-serif' text-anchor='middle' fill='#404050'>";
  // All rooms of a group show the same number, counted from 1.
  for (std::size_t i = 0; i < data.roomGroupsData.size(); i++)
    for (const int id : data.roomGroupsData[i].roomIds) {
      const vessa::RoomData& room = data.roomDatas[id];
      // A radius of 30 gives a font size of 37; from 44 on it stays at 55.
      const int size = std::min(room.pr, 44) * 5 / 4;
      // `py` counts from the bottom, but SVG from the top. The added 0.36 of the size moves the
      // baseline down, so that the digits are centred.
      svg << "<text x='" << room.px << "' y='" << data.height - 1 - room.py + size * 0.36 << "' font-size='"
          << size << "'>" << i + 1 << "</text>";
    }
  svg << "</svg>";
  return Drawing(svg.str()).DrawSmooth(data.width, data.height);
}

static void CopyTo(const engine::Pixels& part, int left, engine::Pixels& sheet)
{
  for (int y = 0; y < part.height; y++)
    std::copy_n(part.At(0, y), part.width * 4, sheet.At(left, y));
}

engine::Pixels MakeSheet(const Picture& picture)
{
  const auto& [paint, lines, unpainted, painted] = picture.looks;
  engine::Pixels numbered = unpainted;
  const engine::Pixels numbers = DrawNumbers(picture.description.metaData);
  // One index runs through both images, so they must have the same size.
  for (std::size_t i = 0; i < numbers.bytes.size(); i += 4)
    if (numbers.bytes[i + 3])
      std::copy_n(&numbers.bytes[i], 4, &numbered.bytes[i]);
  // For a width of 2048, the views begin at 0, 1044 and 2088, and the sheet is 3112 wide.
  const int width = unpainted.width / 2, height = unpainted.height / 2, gap = 20;
  engine::Pixels sheet(3 * width + 2 * gap, height);
  std::fill(sheet.bytes.begin(), sheet.bytes.end(), 128);
  CopyTo(engine::Resize(unpainted, width, height), 0, sheet);
  CopyTo(engine::Resize(numbered, width, height), width + gap, sheet);
  CopyTo(engine::Resize(painted, width, height), 2 * (width + gap), sheet);
  return sheet;
}

}  // namespace pictures
