// make_living ART.svg WISHES.json MOVEMENTS.xml OUTPUT...
// Makes an animated picture from a drawing. ID.aba contains its animation; Outputs.h lists the other output
// files.

#include <filesystem>

#include "engine/base/Json.h"
#include "pictures/Outputs.h"
#include "pictures/living/Scene.h"
#include "pictures/programs/Run.h"

using namespace pictures;

// Adds the header that the game expects in downloaded bundles: a flag, an unused key and the length.
static std::string Wrap(const std::string& bundle)
{
  std::string wrapped(6, 0);
  for (int i = 0; i < 4; ++i)
    wrapped[2 + i] = char(bundle.size() >> 8 * i);
  return wrapped + bundle;
}

static void MakeFromArt(const std::vector<std::string>& paths)
{
  constexpr int animate = 3;
  const std::string art = ReadFile(paths[0]);
  Wishes wishes;
  if (!engine::FromJson(ReadFile(paths[1]), wishes))
    throw std::runtime_error(paths[1] + " is no JSON");
  const Picture picture = MakePicture(art, wishes);
  std::vector<std::string> outputs;
  for (const std::string& path : std::vector(paths.begin() + 3, paths.end())) {
    if (path.ends_with(".aba"))
      WriteFile(path,
                Wrap(MakeLivingScene(std::filesystem::path(path).stem(), art, ReadFile(paths[2]), picture)));
    else
      outputs.push_back(path);
  }
  CatalogueEntry entry;
  entry.picClass = wishes.picClass;
  entry.picType = animate;
  WriteOutputs(picture, entry, outputs);
}

int main(int count, char** arguments)
{
  return Run("ART.svg WISHES.json MOVEMENTS.xml OUTPUT...", 4, count, arguments, MakeFromArt);
}
