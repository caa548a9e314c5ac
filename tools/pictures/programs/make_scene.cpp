// make_scene CLASS SCENE SEED [SUBJECT.svg...] OUTPUT...
// draws a scene with subjects in it, and turns it into a picture. "SCENE/2" is the second quarter of a scene,
// a piece of a jigsaw.

#include "pictures/Outputs.h"
#include "pictures/art/Scene.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void MakeFromScene(const std::vector<std::string>& arguments)
{
  const std::string& scene = arguments[1];
  std::vector<std::string> subjects;
  std::size_t next = 3;
  while (next < arguments.size() && arguments[next].ends_with(".svg"))
    subjects.push_back(ReadFile(arguments[next++]));
  const std::vector<std::string> outputs(arguments.begin() + next, arguments.end());

  CatalogueEntry entry;
  entry.picClass = arguments[0];
  const std::size_t slash = scene.find('/');
  entry.appearance.scene = scene.substr(0, slash);
  if (slash != std::string::npos) {
    // The first piece has the highest number, and stands first.
    entry.picType = 2;
    entry.picOrder = 5 - std::stoi(scene.substr(slash + 1));
    entry.picJigsawId = entry.appearance.scene + "-" + arguments[2];
  }
  const std::string art = DrawScene(scene, std::stoi(arguments[2]), subjects);
  WriteOutputs(MakePicture(art, {.mend = true, .joinColours = true}), entry, outputs);
}

int main(int count, char** arguments)
{
  return Run("CLASS SCENE SEED [SUBJECT.svg...] OUTPUT...", 4, count, arguments, MakeFromScene);
}
