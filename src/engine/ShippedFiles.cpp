#include <SDL_filesystem.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/Pool.h"
#include "engine/Resources.h"

namespace engine {

// What the build has made stands first.
static const std::vector<std::string>& Folders()
{
  static const std::vector<std::string> folders = [] {
    char* const path = SDL_GetBasePath();
    const std::string program = path ? path : "./";
    SDL_free(path);
    return std::vector{program + "assets/", program + "../../assets/"};
  }();
  return folders;
}

std::string Resources::FindFile(const std::string& pathWithExtension)
{
  for (const std::string& folder : Folders()) {
    std::error_code error;
    if (std::filesystem::is_regular_file(folder + pathWithExtension, error))
      return folder + pathWithExtension;
  }
  return "";
}

bool Resources::Exists(const std::string& path)
{
  return !FindFile(path).empty();
}

std::optional<std::string> Resources::ReadBytes(const std::string& path)
{
  std::ifstream file(FindFile(path), std::ios::binary | std::ios::ate);
  if (!file)
    return {};
  std::string bytes(file.tellg(), '\0');
  file.seekg(0);
  file.read(bytes.data(), bytes.size());
  return file ? std::optional(std::move(bytes)) : std::nullopt;
}

std::vector<std::string> Resources::List(const std::string& folder)
{
  std::vector<std::string> paths;
  for (const std::string& top : Folders()) {
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(top + folder, error)) {
      if (!entry.is_directory(error))
        paths.push_back(folder + "/" + entry.path().stem().string());
    }
  }
  std::ranges::sort(paths);
  paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
  return paths;
}

void Resources::LoadBytes(Ref<const Tracked> owner, const std::string& path,
                          std::function<void(std::optional<std::string>)> done)
{
  Pool::Run(
      std::move(owner), [path] { return ReadBytes(path); }, std::move(done));
}

}  // namespace engine
