// make_large_lines ID.npic ID.large.png
// shows the lines of a picture, for places where it is seen large: as a wallpaper, or as the picture of the day.

#include <stdexcept>

#include "engine/Codec.h"
#include "pictures/Images.h"
#include "pictures/Outputs.h"
#include "pictures/programs/Run.h"

using namespace pictures;

// The section after the description holds the lines; see PictureFile.cpp.
static std::string FindLines(std::string file)
{
  constexpr char isScrambled = 2;
  if (file.at(0) & isScrambled) {
    const char key = file.at(1);
    for (std::size_t i = 2; i < file.size(); i++)
      file[i] ^= key;
    file.erase(1, 1);
  }
  const auto readSize = [&](std::size_t at) {
    std::size_t size = 0;
    for (int i = 0; i < 4; i++)
      size |= std::size_t(std::uint8_t(file.at(at + i))) << 8 * i;
    return size;
  };
  const std::size_t lines = 1 + 4 + readSize(1);
  return file.substr(lines + 4, readSize(lines));
}

static void MakeLargeLines(const std::vector<std::string>& paths)
{
  const auto lines = engine::DecodeImage(FindLines(ReadFile(paths.at(0))));
  if (!lines)
    throw std::runtime_error("It has no lines");
  engine::Pixels paper = *lines;
  for (std::size_t i = 0; i < paper.bytes.size(); i += 4) {
    const int alpha = paper.bytes[i + 3];
    for (int channel = 0; channel < 3; channel++)
      paper.bytes[i + channel] = std::uint8_t(255 + (paper.bytes[i + channel] - 255) * alpha / 255);
    paper.bytes[i + 3] = 255;
  }
  const int width = paper.width == paper.height ? 1024 : 700;
  WriteFile(paths.at(1), PackPng(Coarsen(engine::Resize(paper, width, width * paper.height / paper.width))));
}

int main(int count, char** arguments)
{
  return Run("ID.npic ID.large.png", 2, count, arguments, MakeLargeLines);
}
