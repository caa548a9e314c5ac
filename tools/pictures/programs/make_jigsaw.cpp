// make_jigsaw ART.svg WISHES.json OUTPUT...
// make_jigsaw SCENE SEED OUTPUT...
// Makes the four pictures of a jigsaw, ID-1 to ID-4, from a drawing or a scene. Outputs.h lists the possible
// output files.

#include <filesystem>

#include "engine/base/Json.h"
#include "pictures/Jigsaw.h"
#include "pictures/Outputs.h"
#include "pictures/art/Scene.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void Make(const std::vector<std::string>& arguments)
{
  std::string art;
  Wishes wishes{.picClass = "Jigsaw", .mend = true, .joinColours = true};
  CatalogueEntry entry;
  if (!arguments[0].ends_with(".svg")) {
    art = DrawScene(arguments[0], std::stoi(arguments[1]), {});
    entry.appearance.scene = arguments[0];
  } else {
    art = ReadFile(arguments[0]);
    if (!engine::FromJson(ReadFile(arguments[1]), wishes))
      throw std::runtime_error(arguments[1] + " is no JSON");
  }
  constexpr int jigsaw = 2, pieces = 4;
  entry.picClass = wishes.picClass;
  entry.picType = jigsaw;
  MakeJigsaw(art, wishes, [&](int piece, const Picture& picture) {
    const std::string number = "-" + std::to_string(piece + 1);
    std::vector<std::string> outputs;
    for (std::size_t i = 2; i < arguments.size(); i++) {
      const std::string name = std::filesystem::path(arguments[i]).filename(),
                        id = name.substr(0, name.find('.'));
      if (!id.ends_with(number))
        continue;
      outputs.push_back(arguments[i]);
      entry.picJigsawId = id.substr(0, id.size() - number.size());
    }
    // lists show higher numbers first, so the first piece gets the highest one
    entry.picOrder = pieces - piece;
    WriteOutputs(picture, entry, outputs);
  });
}

int main(int count, char** arguments)
{
  return Run("ART.svg WISHES.json|SCENE SEED OUTPUT...", 3, count, arguments, Make);
}
