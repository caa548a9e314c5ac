// make_picture ART.svg [WISHES.json] OUTPUT...
// turns a drawing into a picture; see Outputs.h for what it can write, and Wishes.h for how it can be told
// to.

#include "engine/Json.h"
#include "pictures/Outputs.h"
#include "pictures/PictureMaker.h"
#include "pictures/Slivers.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void MakeFromArt(const std::vector<std::string>& paths)
{
  const std::string art = ReadFile(paths.at(0));
  std::size_t next = 1;
  Wishes wishes;
  if (paths.at(next).ends_with(".json") && !paths[next].ends_with(".entry.json")) {
    if (!engine::FromJson(ReadFile(paths[next]), wishes))
      throw std::runtime_error(paths[next] + " is no JSON");
    next++;
  }
  CatalogueEntry entry;
  entry.picClass = wishes.picClass;
  entry.picType = wishes.KeepsArt() ? 1 : 0;
  const auto coverSlivers = [](Picture& picture, const Drawing& drawing) {
    CoverSlivers(picture.looks.paint, picture.layout, drawing);
  };
  const Picture picture = MakePicture(art, wishes, wishes.mend && wishes.KeepsArt() ? coverSlivers : Retouch());
  WriteOutputs(picture, entry, {paths.begin() + next, paths.end()});
}

int main(int count, char** arguments)
{
  return Run("ART.svg [WISHES.json] OUTPUT...", 2, count, arguments, MakeFromArt);
}
