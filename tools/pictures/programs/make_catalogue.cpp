// make_catalogue shipped|named|server COLOURS.txt [ENTRY.json...] [WISHES.list.json...] LIST.json
// joins the entries of pictures to a list: of those that ship with the game, of a server that shows some new
// ones each day, or of those that it gives by their names alone. COLOURS.txt has a line "ID #rrggbb" for each
// picture of the server.

#include <map>
#include <sstream>

#include "engine/base/Json.h"
#include "pictures/Arrangement.h"
#include "pictures/Outputs.h"
#include "pictures/programs/Run.h"

using namespace pictures;

namespace {

// What a page told about its place in the lists. Like scenes don't stand side by side.
struct Wish {
  std::string picName, scene, season, jigsaw;
  int piece = 0;  // from 1; 0: it is whole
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
  // The first piece has the highest number, and stands first.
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

// The days of the pictures depend on their mean colours. Versions of librsvg draw slightly different ones, so
// the colours are stored.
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
    // The server tells them by the files that it has.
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
