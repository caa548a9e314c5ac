#include "engine/Resources.h"

#include <SDL_filesystem.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "engine/Application.h"
#include "engine/AtlasFile.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Pool.h"
#include "engine/Sprite.h"

namespace engine {

namespace {

struct State {
  std::set<std::string> atlases;  // that were looked for
  std::map<std::string, std::shared_ptr<Sprite>> sprites;
  std::map<std::string, std::shared_ptr<Texture>> textures;
};
PerRun<State> state;

// What the build has made stands first.
const std::vector<std::string>& Folders()
{
  static const std::vector<std::string> folders = [] {
    char* const path = SDL_GetBasePath();
    const std::string program = path ? path : "./";
    SDL_free(path);
    return std::vector{program + "assets/", program + "../../assets/"};
  }();
  return folders;
}

std::optional<std::string> ReadFile(const std::string& path)
{
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (path.empty() || !file)
    return {};
  std::string bytes(file.tellg(), '\0');
  file.seekg(0);
  file.read(bytes.data(), bytes.size());
  return file ? std::optional(std::move(bytes)) : std::nullopt;
}

// All sprites of a folder of art, unless the program has put others in their place.
void LoadAtlas(const std::string& folder)
{
  const std::string path = "art/" + folder + ".atlas";
  const auto file = Resources::ReadBytes(path);
  auto atlas = file ? ReadAtlas(*file) : std::nullopt;
  if (!atlas) {
    Log::Error("There is no " + path + ", or it is damaged");
    return;
  }
  const Vec2 whole(atlas->pixels.width, atlas->pixels.height);
  const auto texture =
      std::make_shared<Texture>(std::move(atlas->pixels), TextureOptions{.filter = TextureFilter::Trilinear,
                                                                         .mipLevels = true,
                                                                         .isPremultiplied = true,
                                                                         .keepPixels = false});
  for (const auto& [name, box, size, border] : atlas->entries) {
    const Rect uv{box.x / whole.x, box.y / whole.y, box.width / whole.x, box.height / whole.y};
    state->sprites.emplace(folder + "/" + name, std::make_shared<Sprite>(Sprite{texture, uv, size, border}));
  }
}

}  // namespace

std::string Resources::FindFile(const std::string& pathWithExtension)
{
  for (const std::string& folder : Folders()) {
    if (std::filesystem::is_regular_file(folder + pathWithExtension))
      return folder + pathWithExtension;
  }
  return "";
}

std::optional<std::string> Resources::ReadBytes(const std::string& path)
{
  return ReadFile(FindFile(path));
}

bool Resources::Exists(const std::string& path)
{
  return !FindFile(path).empty();
}

std::vector<std::string> Resources::List(const std::string& folder)
{
  std::vector<std::string> paths;
  for (const std::string& top : Folders()) {
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(top + folder, error))
      paths.push_back(folder + "/" + entry.path().stem().string());
  }
  std::ranges::sort(paths);
  paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
  return paths;
}

std::shared_ptr<Sprite> Resources::GetSprite(const std::string& name)
{
  auto found = state->sprites.find(name);
  const std::string folder = name.substr(0, name.find('/'));
  if (found == state->sprites.end() && state->atlases.insert(folder).second) {
    LoadAtlas(folder);
    found = state->sprites.find(name);
  }
  return found == state->sprites.end() ? nullptr : found->second;
}

std::shared_ptr<Texture> Resources::GetTexture(const std::string& path)
{
  const auto found = state->textures.find(path);
  return found == state->textures.end() ? nullptr : found->second;
}

std::shared_ptr<Material> Resources::GetMaterial(const std::string& name)
{
  (void)name;
  return nullptr;
}

void Resources::LoadTexture(Ref<const Tracked> owner, const std::string& path,
                            std::function<void(std::shared_ptr<Texture>)> done)
{
  PostToMain(owner, [path, done] { done(GetTexture(path)); });
}

void Resources::LoadBytes(Ref<const Tracked> owner, const std::string& path,
                          std::function<void(std::optional<std::string>)> done)
{
  Pool::Run(
      std::move(owner), [path] { return ReadBytes(path); }, std::move(done));
}

void Resources::Preload(std::vector<std::string> paths)
{
  (void)paths;
}

void Resources::ReleaseUnused() {}

void Resources::SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite)
{
  state->sprites[name] = std::move(sprite);
}

}  // namespace engine
