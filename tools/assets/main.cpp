#include <algorithm>
#include <exception>
#include <fstream>
#include <iostream>
#include <iterator>

#include "Packing.h"

using namespace engine;

// Whether all drawings are purely white. Such an atlas stores only alpha, which takes a quarter of the
// memory.
static bool AreWhite(const std::vector<Drawing>& drawings)
{
  for (const Drawing& drawing : drawings) {
    const auto& bytes = drawing.pixels.bytes;
    for (std::size_t i = 0; i < bytes.size(); i += 4) {
      if (bytes[i] != bytes[i + 3] || bytes[i + 1] != bytes[i + 3] || bytes[i + 2] != bytes[i + 3])
        return false;
    }
  }
  return true;
}

// make_atlas [--alpha] DRAWING.svg... FILE.atlas
// Packs drawings into an atlas. With --alpha, only their shapes are stored; the image that shows a sprite
// sets its colour.
int main(int count, char** arguments)
{
  std::vector<std::string> files(arguments + 1, arguments + count);
  const bool alphaOnly = std::erase(files, "--alpha");
  if (files.size() < 2) {
    std::cerr << "make_atlas [--alpha] DRAWING.svg... FILE.atlas\n";
    return 2;
  }
  const std::string target = files.back();
  files.pop_back();

  std::vector<Drawing> drawings;
  std::string present;
  try {
    for (const std::string& file : files) {
      present = file;
      std::ranges::move(DrawFile(file), std::back_inserter(drawings));
    }
    present = target;
    const PixelFormat format = alphaOnly || AreWhite(drawings) ? PixelFormat::Alpha8 : PixelFormat::Rgba8;
    const AtlasFile atlas = Pack(std::move(drawings), format);
    std::ofstream out(target, std::ios::binary);
    out << WriteAtlas(atlas);
    if (!out.flush())
      throw std::runtime_error("can't be written");
  } catch (const std::exception& error) {
    std::cerr << present << ": " << error.what() << '\n';
    return 1;
  }
}
