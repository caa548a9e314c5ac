// make_catalogue shipped|named|server COLOURS.txt [ENTRY.json...] [WISHES.list.json...] LIST.json
// Joins the catalogue entries of pictures to a list. "shipped" lists the pictures that ship with the game,
// "server" those that the server shows, with new ones each day, and "named" those that the server delivers
// only by name. Only "server" has the argument COLOURS.txt, with a line "ID #rrggbb" for each picture.

#include <map>
#include <sstream>

#include "engine/base/Json.h"
#include "pictures/Arrangement.h"
#include "pictures/Outputs.h"
#include "pictures/programs/Run.h"

using namespace pictures;

namespace {

// Data of a page for the lists, such as its season and its scene. If possible, neighbours in a list have
// different scenes.
struct Wish {
  std::string picName, scene, season, jigsaw;
  int piece = 0;  // number of the jigsaw piece from 1, or 0 for a whole picture
  bool isFree = false, isLater = false;
};
REFLECT(Wish, picName, scene, season, jigsaw, piece, isFree, isLater)

template <class T>
T Read(const std::string& path)
{
  T value;
  if (!engine::FromJson(ReadFile(path), value))
    throw std::runtime_error(path + " is no JSON");
  return value;
}

void Apply(const Wish& wish, ListedPicture& picture)
{
  picture.season = wish.season;
  picture.isFree = wish.isFree;
  picture.isLater = wish.isLater;
  picture.appearance.scene = wish.scene;
  if (wish.piece == 0)
    return;
  // Lists show higher numbers first, so the first piece gets the highest one.
  constexpr int jigsaw = 2, pieces = 4;
  picture.picType = jigsaw;
  picture.picOrder = pieces + 1 - wish.piece;
  picture.picJigsawId = wish.jigsaw;
}

void ShowLarge(ListedPicture& picture)
{
  const std::string url = "vessa/1.0/pictures/" + picture.picName + ".large.png";
  if (Asset& wallpaper = picture.picAssets.picWallpaperThumbnail; !wallpaper.url.empty())
    wallpaper.url = url;
  else if (picture.picJigsawId.empty())
    picture.largeThumbnail = url;
}

// Replaces the mean colours of the pictures by stored ones. The pictures' days depend on these colours, and
// versions of librsvg draw slightly different ones.
void SetColours(const std::string& path, std::vector<ListedPicture>& entries)
{
  std::map<std::string, std::string> colours;
  std::istringstream lines(ReadFile(path));
  for (std::string id, colour; lines >> id >> colour;)
    colours[id] = colour;
  std::string missing;
  for (ListedPicture& entry : entries) {
    const std::string& stored = colours[entry.picName];
    if (stored.empty())
      missing += "\n" + entry.picName + " " + entry.appearance.colour;
    entry.appearance.colour = stored;
  }
  if (!missing.empty())
    throw std::runtime_error(path + " lacks the colours of these pictures; please add the lines:" + missing);
}

void MakeList(const std::vector<std::string>& arguments)
{
  std::vector<ListedPicture> entries;
  std::map<std::string, Wish> wishes;
  const bool isServer = arguments[0] == "server";
  for (std::size_t i = isServer ? 2 : 1; i + 1 < arguments.size(); i++) {
    if (!arguments[i].ends_with(".list.json")) {
      entries.push_back(Read<ListedPicture>(arguments[i]));
      continue;
    }
    for (Wish& wish : Read<std::vector<Wish>>(arguments[i]))
      wishes[wish.picName] = wish;
  }
  for (ListedPicture& entry : entries) {
    if (const auto wish = wishes.find(entry.picName); wish != wishes.end())
      Apply(wish->second, entry);
  }
  if (isServer) {
    SetColours(arguments[1], entries);
    for (ListedPicture& entry : entries)
      ShowLarge(entry);
    entries = ArrangeByDays(std::move(entries));
  }
  if (arguments[0] != "shipped") {
    // Removes the checksums, because the server computes them from its own files.
    for (CatalogueEntry& entry : entries)
      for (Asset* asset :
           {&entry.picAssets.picNpic, &entry.picAssets.picThumbnail, &entry.picAssets.picWallpaperThumbnail})
        asset->md5.clear();
  }
  WriteFile(arguments.back(), engine::ToJson(entries));
}

}  // namespace

int main(int count, char** arguments)
{
  return Run("shipped|named|server COLOURS.txt [ENTRY.json...] LIST.json", 2, count, arguments, MakeList);
}
