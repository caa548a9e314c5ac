#include "engine/ShaderFile.h"

#include <map>
#include <sstream>

#include "engine/Application.h"
#include "engine/Log.h"
#include "engine/Resources.h"

namespace engine {

namespace {

struct State {
  std::map<std::string, ShaderFile> files;
};
PerRun<State> state;

Blend BlendOf(const std::string& name)
{
  if (name == "premultiplied")
    return Blend::Premultiplied;
  if (name == "additive")
    return Blend::Additive;
  return name == "opaque" ? Blend::Opaque : Blend::Alpha;
}

}  // namespace

ShaderFile::ShaderFile(std::string source) : text(std::move(source))
{
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string first, second, word;
    words >> first >> second;
    if (first == "#pragma" && second == "blend" && words >> word)
      blend = BlendOf(word);
    else if (first == "#pragma" && second == "keywords")
      while (words >> word)
        keywords.insert(word);
    else if (first == "uniform") {
      std::getline(words, word, ';');
      const auto space = word.rfind(' ');
      values.insert(word.substr(space + 1));
    }
  }
}

const ShaderFile& ShaderFile::Get(const std::string& name)
{
  auto& files = state->files;
  if (const auto known = files.find(name); known != files.end())
    return known->second;
  auto text = Resources::ReadBytes("shaders/" + name + ".glsl");
  if (!text)
    Log::Error("There is no shader '" + name + "'");
  return files.emplace(name, ShaderFile(std::move(text).value_or(""))).first->second;
}

}  // namespace engine
