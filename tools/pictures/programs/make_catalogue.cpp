// make_catalogue shipped|server|named [ENTRY.json...] LIST.json
// joins the entries of pictures to a list: of those that ship with the game, of a server that shows some new
// ones each day, or of those that it gives by their names alone.

#include "engine/Json.h"
#include "pictures/Arrangement.h"
#include "pictures/Outputs.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void MakeList(const std::vector<std::string>& arguments)
{
  std::vector<CatalogueEntry> entries;
  for (std::size_t i = 1; i + 1 < arguments.size(); i++)
    if (!engine::FromJson(ReadFile(arguments[i]), entries.emplace_back()))
      throw std::runtime_error(arguments[i] + " is no JSON");
  if (arguments[0] == "server")
    entries = ArrangeByDays(std::move(entries));
  if (arguments[0] != "shipped") {
    // The server tells them by the files that it has.
    for (CatalogueEntry& entry : entries)
      for (Asset* asset :
           {&entry.picAssets.picNpic, &entry.picAssets.picThumbnail, &entry.picAssets.picWallpaperThumbnail})
        asset->md5.clear();
  }
  WriteFile(arguments.back(), engine::ToJson(entries));
}

int main(int count, char** arguments)
{
  return Run("shipped|server|named [ENTRY.json...] LIST.json", 2, count, arguments, MakeList);
}
