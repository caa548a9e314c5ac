// make_picture ART.svg [WISHES.json] OUTPUT...
// What an output is shows in its name: NAME.npic is the picture file, NAME.png the thumbnail,
// NAME.painted.png the painted one, and NAME.sheet.png shows the picture unpainted, with its numbers and
// painted.

#include <malloc.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>

#include "engine/Json.h"
#include "pictures/BadArt.h"
#include "pictures/PictureMaker.h"
#include "pictures/Sheet.h"

using namespace pictures;

static std::string ReadFile(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  if (!file)
    throw std::runtime_error("There is no file " + path);
  return {std::istreambuf_iterator<char>(file), {}};
}

static std::string MakeOutput(const Picture& picture, const std::string& path)
{
  if (path.ends_with(".npic"))
    return picture.file;
  if (path.ends_with(".sheet.png"))
    return WritePng(MakeSheet(picture));
  if (path.ends_with(".painted.png"))
    return WritePng(MakeThumbnail(picture.looks.painted));
  if (path.ends_with(".png"))
    return WritePng(MakeThumbnail(picture.looks.unpainted));
  throw std::runtime_error("No idea what to write to " + path);
}

static void Run(const std::vector<std::string>& paths)
{
  const std::string art = ReadFile(paths.at(0));
  std::size_t next = 1;
  Wishes wishes;
  if (paths.at(next).ends_with(".json") && !engine::FromJson(ReadFile(paths[next++]), wishes))
    throw std::runtime_error(paths[1] + " is no JSON");
  const Picture picture = MakePicture(art, wishes);
  for (; next < paths.size(); next++)
    std::ofstream(paths[next], std::ios::binary) << MakeOutput(picture, paths[next]);
}

int main(int count, char** arguments)
{
  // Large buffers are used again instead of being given back.
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, -1);
  if (count < 3) {
    std::cerr << "make_picture ART.svg [WISHES.json] OUTPUT.{npic,png,painted.png,sheet.png}...\n";
    return 2;
  }
  try {
    Run({arguments + 1, arguments + count});
  } catch (const std::exception& error) {
    std::cerr << arguments[1] << ": " << error.what() << "\n";
    return 1;
  }
}
