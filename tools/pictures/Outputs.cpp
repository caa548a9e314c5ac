/*
 * Writes the files requested for a finished picture, choosing the content of each by the ending of
 * its name. The same name without the ending serves as the picture's id in the catalogue entry and
 * the list of seeds. The entry holds digests of the picture file and of thumbnails, so these must
 * be computed from the same bytes that are written for the other endings. Pictures taller than
 * wide count as wallpapers and get additional square thumbnails.
 */
#include "pictures/Outputs.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "pictures/Sheet.h"

namespace pictures {

std::string ReadFile(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  if (!file)
    throw std::runtime_error("There is no file " + path);
  return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, const std::string& bytes)
{
  std::ofstream file(path, std::ios::binary);
  // Flushing within the test also catches errors that appear when buffered bytes reach the disk.
  if (!(file << bytes).flush())
    throw std::runtime_error("Can't write " + path);
}

static bool IsWallpaper(const Picture& picture)
{
  return picture.layout.lines.height > picture.layout.lines.width;
}

static engine::Pixels CutSquare(const engine::Pixels& picture)
{
  engine::Pixels square(picture.width, picture.width);
  // Rows follow each other in memory, so one copy takes the middle of the picture. For 1000 x 1600
  // pixels it starts at row 300 and takes 1000 rows. The picture must be at least as high as it is
  // wide.
  std::copy_n(picture.At(0, (picture.height - picture.width) / 2), square.bytes.size(), square.bytes.begin());
  return square;
}

static std::string MakeLargeLines(const engine::Pixels& unpainted)
{
  // The height keeps the proportions: a wallpaper of 1000 x 1600 pixels becomes 700 x 1120.
  const int width = unpainted.width == unpainted.height ? 1024 : 700;
  return PackPng(Coarsen(engine::Resize(unpainted, width, width * unpainted.height / unpainted.width)));
}

static std::string MeanColour(const engine::Pixels& picture)
{
  // Shrinking the picture to a single pixel leaves its mean colour.
  const engine::Pixels mean = engine::Resize(picture, 1, 1);
  return ToText(Colour{mean.bytes[0], mean.bytes[1], mean.bytes[2]});
}

static CatalogueEntry FillIn(CatalogueEntry entry, const Picture& picture, const std::string& id)
{
  const std::string path = "vessa/1.0/pictures/" + id;
  const auto digest = [](const std::string& bytes) {
    return engine::Base64::Encode(engine::Md5::Digest(bytes));
  };
  const std::string thumbnail = digest(picture.icon);
  entry.picName = id;
  entry.picAssets.picNpic = {digest(picture.file), path + ".npic"};
  if (IsWallpaper(picture)) {
    entry.picType = 6;
    // WriteOutputs makes the ".square.png" file with the same calls. A change in just one of the
    // two places would give a digest that doesn't match the file.
    entry.picAssets.picThumbnail = {digest(MakeLineThumbnail(CutSquare(picture.looks.unpainted))),
                                    path + ".square.png"};
    entry.picAssets.picColorfulThumbnail = {"", path + ".painted.square.png"};
    entry.picAssets.picWallpaperThumbnail = {thumbnail, path + ".png"};
    entry.picAssets.picColorfulWallpaperThumbnail = {"", path + ".painted.png"};
  } else {
    entry.picAssets.picThumbnail = {thumbnail, path + ".png"};
    entry.picAssets.picColorfulThumbnail = {"", path + ".painted.png"};
  }
  for (const vessa::RoomData& room : picture.description.metaData.roomDatas)
    entry.appearance.rooms += room.valid && room.parent < 0;
  entry.appearance.colour = MeanColour(picture.looks.painted);
  return entry;
}

static std::string ListSeeds(const Picture& picture, const std::string& id)
{
  std::string line = id;
  // The seeds are in the order of the ids, including those of fillers and sub-rooms, so a position
  // in the line equals an id.
  for (const vessa::RoomData& room : picture.description.metaData.roomDatas)
    line += engine::Format(" {0},{1}", room.px, room.py);
  return line + "\n";
}

void WriteOutputs(const Picture& picture, const CatalogueEntry& entry, const std::vector<std::string>& paths)
{
  for (const std::string& path : paths) {
    const std::string name = std::filesystem::path(path).filename();
    // The ending begins at the first dot, not the last: "cat.painted.png" has the id "cat" and the
    // kind ".painted.png". An id that contains a dot would therefore lead to an unknown kind, and
    // files earlier in the list are already written when that throws.
    const std::size_t dot = name.find('.');
    const std::string kind = dot == std::string::npos ? "" : name.substr(dot);
    const auto& [paint, lines, unpainted, painted] = picture.looks;
    if (kind == ".npic")
      WriteFile(path, picture.file);
    else if (kind == ".png")
      WriteFile(path, picture.icon);
    else if (kind == ".painted.png")
      WriteFile(path, MakeThumbnail(painted));
    else if (kind == ".large.png")
      WriteFile(path, MakeLargeLines(unpainted));
    else if (kind == ".square.png")
      WriteFile(path, MakeLineThumbnail(CutSquare(unpainted)));
    else if (kind == ".painted.square.png")
      WriteFile(path, MakeThumbnail(CutSquare(painted)));
    else if (kind == ".entry.json")
      WriteFile(path, engine::ToJson(FillIn(entry, picture, name.substr(0, dot))));
    else if (kind == ".seeds.txt")
      WriteFile(path, ListSeeds(picture, name.substr(0, dot)));
    else if (kind == ".sheet.png")
      WriteFile(path, PackPng(MakeSheet(picture)));
    else
      throw std::runtime_error("Unknown kind of output file: " + path);
  }
}

}  // namespace pictures
