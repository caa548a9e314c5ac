// make_bundle "NAME PATH..."... FILE... BUNDLE.aba...
// Packs files into bundles. Each of the first arguments describes a bundle: its name, and the paths under
// which the game finds its files.

#include <algorithm>
#include <sstream>

#include "common/Maker.h"
#include "engine/base/Codec.h"

static void MakeBundles(const std::vector<std::string>& arguments)
{
  const auto isBundle = [](const std::string& argument) { return argument.ends_with(".aba"); };
  auto bundle = std::find_if(arguments.begin(), arguments.end(), isBundle);
  auto file = arguments.begin() + (arguments.end() - bundle);
  for (auto line = arguments.begin(); bundle != arguments.end(); ++line, ++bundle) {
    std::istringstream words(*line);
    std::string name, path;
    words >> name;
    std::vector<engine::Zip::Entry> entries{{"name", name}};
    while (words >> path)
      entries.push_back({path, maker::ReadFile(*file++)});
    maker::WriteFile(*bundle, engine::Zip::Pack(entries));
  }
}

int main(int count, char** arguments)
{
  return maker::Run("\"NAME PATH...\"... FILE... BUNDLE.aba...", 3, count, arguments, MakeBundles);
}
