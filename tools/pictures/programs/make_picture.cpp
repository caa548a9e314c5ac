// make_picture ART.svg [WISHES.json] [ART.svg...] OUTPUT...
// Makes pictures from drawings. Outputs.h lists the possible output files, and Wishes.h the options. If there
// are several drawings, each output file belongs to the drawing with the same name.

#include <filesystem>

#include "engine/base/Json.h"
#include "pictures/Outputs.h"
#include "pictures/PictureMaker.h"
#include "pictures/Slivers.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void MakeFromArt(const std::string& path, const Wishes& wishes,
                        const std::vector<std::string>& outputs)
{
  CatalogueEntry entry;
  entry.picClass = wishes.picClass;
  entry.picType = wishes.KeepsArt() ? 1 : 0;
  const auto coverSlivers = [](Picture& picture, const Drawing& drawing) {
    CoverSlivers(picture.looks.paint, picture.layout, drawing);
  };
  const Picture picture =
      MakePicture(ReadFile(path), wishes, wishes.mend && wishes.KeepsArt() ? coverSlivers : Retouch());
  WriteOutputs(picture, entry, outputs);
}

static void MakeAll(const std::vector<std::string>& paths)
{
  std::vector<std::pair<std::string, Wishes>> drawings;
  auto next = paths.begin();
  for (; next != paths.end(); ++next) {
    if (next->ends_with(".svg"))
      drawings.emplace_back(*next, Wishes());
    else if (drawings.empty() || !next->ends_with(".json") || next->ends_with(".entry.json"))
      break;
    else if (!engine::FromJson(ReadFile(*next), drawings.back().second))
      throw std::runtime_error(*next + " is no JSON");
  }
  for (const auto& [path, wishes] : drawings) {
    try {
      const std::vector<std::string> outputs(next, paths.end());
      MakeFromArt(path, wishes,
                  drawings.size() > 1 ? OutputsOf(std::filesystem::path(path).stem(), outputs) : outputs);
    } catch (const std::exception& error) {
      throw std::runtime_error(path + ": " + error.what());
    }
  }
}

int main(int count, char** arguments)
{
  return Run("ART.svg [WISHES.json] [ART.svg...] OUTPUT...", 2, count, arguments, MakeAll);
}
