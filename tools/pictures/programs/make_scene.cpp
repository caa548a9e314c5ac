// make_scene LINE... [SUBJECT.svg...] OUTPUT...
// Draws scenes with subjects and makes pictures from them. A line has the form of catalogue.txt: "CLASS ID
// SCENE SEED [SUBJECT...]". "SCENE/2" is the second quarter of a scene, as a piece of a jigsaw. An output
// file belongs to the line with its id.

#include <algorithm>
#include <filesystem>
#include <sstream>

#include "pictures/Outputs.h"
#include "pictures/art/Scene.h"
#include "pictures/programs/Run.h"

using namespace pictures;

static void MakeFromScene(const std::string& line, const std::vector<std::string>& drawings,
                          const std::vector<std::string>& outputs)
{
  std::istringstream words(line);
  std::string id, scene, seed, subject;
  CatalogueEntry entry;
  words >> entry.picClass >> id >> scene >> seed;
  std::vector<std::string> subjects;
  while (words >> subject) {
    const auto path = std::ranges::find_if(drawings, [&](const std::string& path) {
      return std::filesystem::path(path).filename() == subject + ".svg";
    });
    if (path == drawings.end())
      throw std::runtime_error(line + ": there is no " + subject + ".svg");
    subjects.push_back(ReadFile(*path));
  }

  const std::size_t slash = scene.find('/');
  entry.appearance.scene = scene.substr(0, slash);
  if (slash != std::string::npos) {
    // Lists show higher numbers first, so the first piece gets the highest one.
    entry.picType = 2;
    entry.picOrder = 5 - std::stoi(scene.substr(slash + 1));
    entry.picJigsawId = entry.appearance.scene + "-" + seed;
  }
  const std::string art = DrawScene(scene, std::stoi(seed), subjects);
  WriteOutputs(MakePicture(art, {.mend = true, .joinColours = true}), entry, OutputsOf(id, outputs));
}

static void MakeAll(const std::vector<std::string>& arguments)
{
  const auto isLine = [](const std::string& argument) { return argument.find('.') == std::string::npos; };
  const auto isDrawing = [](const std::string& argument) { return argument.ends_with(".svg"); };
  const auto drawings = std::find_if_not(arguments.begin(), arguments.end(), isLine);
  const auto outputs = std::find_if_not(drawings, arguments.end(), isDrawing);
  for (auto line = arguments.begin(); line != drawings; ++line)
    MakeFromScene(*line, {drawings, outputs}, {outputs, arguments.end()});
}

int main(int count, char** arguments)
{
  return Run("LINE... [SUBJECT.svg...] OUTPUT...", 2, count, arguments, MakeAll);
}
