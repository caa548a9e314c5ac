#include "engine/drawing/ShaderFile.h"

#include <map>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"

namespace engine {

namespace {

// Cache of all shaders that were read, by name.
struct ShaderState {
  std::map<std::string, ShaderFile> files;
};
PerRun<ShaderState> shaderState;

Blend BlendOf(const std::string& name)
{
  if (name == "premultiplied")
    return Blend::Premultiplied;
  if (name == "additive")
    return Blend::Additive;
  return name == "opaque" ? Blend::Opaque : Blend::Alpha;
}

std::string ReadWithIncludes(const std::string& name)
{
  const auto file = Resources::ReadBytes("shaders/" + name + ".glsl");
  if (!file)
    Log::Error("There is no shader '" + name + "'");
  std::istringstream lines(file.value_or(""));
  std::string text;
  for (std::string line; std::getline(lines, line);) {
    constexpr std::string_view include = "#include ";
    text += line.starts_with(include) ? ReadWithIncludes(line.substr(include.size())) : line + "\n";
  }
  return text;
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
  auto& files = shaderState->files;
  if (const auto known = files.find(name); known != files.end())
    return known->second;
  return files.emplace(name, ShaderFile(ReadWithIncludes(name))).first->second;
}

}  // namespace engine
