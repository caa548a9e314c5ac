#include "engine/Resources.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/Application.h"
#include "engine/AssetFile.h"
#include "engine/AtlasFile.h"
#include "engine/Bundle.h"
#include "engine/Log.h"
#include "engine/MaterialFile.h"
#include "engine/NamedPictures.h"
#include "engine/Pool.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"

namespace engine {

namespace {

struct State : Tracked {
  State() { Resources::onBundleChanged.Subscribe(this, &State::Forget); }
  void Forget(const Bundle& bundle);
  bool IsAtlasUsed(const std::string& folder) const;
  void ForgetAtlas(const std::string& folder);

  int bundleChanges = 0;
  // Those that were looked for; null: it isn't there.
  std::map<std::string, std::weak_ptr<Texture>> atlases;
  std::map<std::string, std::shared_ptr<Sprite>> sprites;
  std::map<std::string, std::shared_ptr<Sprite>> ownSprites;  // in place of those
  std::map<std::string, std::shared_ptr<Texture>> textures;
  std::map<std::string, std::shared_ptr<Material>> materials;
};
PerRun<State> state;

struct Atlas {
  AtlasFile file;
  std::vector<Pixels> levels;
};

std::optional<Atlas> ReadAtlasOf(const std::string& folder)
{
  const auto file = Resources::ReadBytes("art/" + folder + ".atlas");
  auto atlas = file ? ReadAtlas(*file) : std::nullopt;
  if (!atlas)
    return {};
  auto levels = Texture::MakeLevels(atlas->pixels);
  return Atlas{std::move(*atlas), std::move(levels)};
}

// The sprites of a folder of art.
void AddAtlas(const std::string& folder, std::optional<Atlas> atlas)
{
  const auto [known, isNew] = state->atlases.try_emplace(folder);
  if (!isNew)
    return;
  if (!atlas)
    return Log::Error("There is no atlas 'art/" + folder + "', or it is damaged");
  const TextureOptions options{
      .filter = TextureFilter::Trilinear, .mipLevels = true, .isPremultiplied = true, .keepPixels = false};
  Pixels& pixels = atlas->file.pixels;
  const Vec2 whole(Vec2Int{pixels.width, pixels.height});
  const auto texture = std::make_shared<Texture>(std::move(pixels), std::move(atlas->levels), options);
  texture->UploadSoon();
  known->second = texture;
  for (const auto& [name, box, size, border] : atlas->file.entries) {
    const Rect uv{box.x / whole.x, box.y / whole.y, box.width / whole.x, box.height / whole.y};
    state->sprites.emplace(folder + "/" + name, std::make_shared<Sprite>(Sprite{texture, uv, size, border}));
  }
}

std::optional<Pixels> DecodeFile(const std::string& path)
{
  constexpr int longestSide = 4096;
  for (const char* ending : {".png", ".jpg"}) {
    if (const auto file = Resources::ReadBytes(path + ending))
      return DecodeImage(*file, PixelFormat::Rgba8, longestSide);
  }
  return {};
}

std::shared_ptr<Texture> AddTexture(const std::string& path, std::optional<Pixels> pixels)
{
  std::shared_ptr<Texture>& texture = state->textures[path];
  if (texture)
    return texture;
  if (!pixels)
    Log::Error("There is no picture '" + path + "', or it is damaged");
  else
    texture = std::make_shared<Texture>(std::move(*pixels), TextureOptions{.keepPixels = false});
  return texture;
}

template <class Map>
auto Find(const Map& map, const std::string& key)
{
  const auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}

std::string FolderOf(const std::string& path)
{
  return path.substr(0, path.find('/'));
}

constexpr auto isUnused = [](const auto& entry) { return entry.second.use_count() <= 1; };

// What is on the screen stays known as long as its file is, so nobody unpacks it a second time.
void State::Forget(const Bundle& bundle)
{
  ++bundleChanges;
  for (const std::string& file : bundle.ListFiles()) {
    const bool isKnown = AssetFile::Find(file).bundle.get() == &bundle;
    const auto forget = [&](auto& assets, const std::string& name) {
      const auto found = assets.find(name);
      if (found != assets.end() && (!isKnown || isUnused(*found)))
        assets.erase(found);
    };
    const std::string path = file.substr(0, file.rfind('.'));
    if (path.starts_with("materials/"))
      forget(materials, path.substr(path.find('/') + 1));
    else if (!path.starts_with("art/"))
      forget(textures, path);
    else if (!isKnown || !IsAtlasUsed(path.substr(4)))
      ForgetAtlas(path.substr(4));
  }
}

bool State::IsAtlasUsed(const std::string& folder) const
{
  return std::ranges::any_of(
      sprites, [&](const auto& entry) { return FolderOf(entry.first) == folder && !isUnused(entry); });
}

void State::ForgetAtlas(const std::string& folder)
{
  if (atlases.erase(folder) > 0)
    std::erase_if(sprites, [&](const auto& entry) { return FolderOf(entry.first) == folder; });
}

// Reads on the pool. If a bundle comes or goes meanwhile, the result may be out of date, and is read again.
template <class Read, class Done>
void ReadPresent(Ref<const Tracked> owner, Read read, Done done)
{
  Pool::Run(owner, read, [owner, read, done = std::move(done), changes = state->bundleChanges](auto result) {
    if (changes != state->bundleChanges)
      ReadPresent(owner, read, std::move(done));
    else
      done(std::move(result));
  });
}

// One after the other, so that a large screen is spread over several frames.
void LoadTemplates(const std::vector<std::string>& paths, const std::shared_ptr<void>& done)
{
  for (const std::string& path : paths)
    PostToMain(&*state, [path, done] { Templates::Load(path); });
}

// "done" ends with the last one that holds it.
void PreloadOne(const std::string& path, const std::shared_ptr<void>& done)
{
  if (path.starts_with("art/")) {
    const std::string folder = path.substr(4);
    const auto upload = [folder, done] {
      if (const auto texture = state->atlases[folder].lock())
        texture->UploadSoon(done);
    };
    if (state->atlases.contains(folder))
      return upload();
    ReadPresent(
        &*state, [folder] { return ReadAtlasOf(folder); },
        [folder, upload](std::optional<Atlas> atlas) {
          AddAtlas(folder, std::move(atlas));
          upload();
        });
  } else if (Resources::Exists(path + ".xml")) {
    ReadPresent(
        &*state, [path] { return FindNamedFiles(path); },
        [done](const NamedFiles& named) {
          Resources::Preload({named.pictures.begin(), named.pictures.end()}, &*state,
                             [done, templates = named.templates] { LoadTemplates(templates, done); });
        });
  } else {
    Resources::LoadTexture(&*state, path, [done](const auto& texture) {
      if (texture)
        texture->UploadSoon(done);
    });
  }
}

}  // namespace

std::shared_ptr<Sprite> Resources::GetSprite(const std::string& name)
{
  if (auto own = Find(state->ownSprites, name))
    return own;
  const std::string folder = FolderOf(name);
  if (!state->atlases.contains(folder))
    AddAtlas(folder, ReadAtlasOf(folder));
  return Find(state->sprites, name);
}

void Resources::SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite)
{
  state->ownSprites[name] = std::move(sprite);
}

std::shared_ptr<Texture> Resources::GetTexture(const std::string& path)
{
  const auto present = Find(state->textures, path);
  return present ? present : AddTexture(path, DecodeFile(path));
}

std::shared_ptr<Material> Resources::GetMaterial(const std::string& name)
{
  std::shared_ptr<Material>& material = state->materials[name];
  if (material)
    return material;
  if (const auto file = ReadBytes("materials/" + name + ".xml"))
    material = ReadMaterial(name, *file);
  else if (Exists("shaders/" + name + ".glsl"))
    material = std::make_shared<Material>(name);
  else
    Log::Error("There is no material '" + name + "'");
  return material;
}

void Resources::LoadTexture(Ref<const Tracked> owner, const std::string& path,
                            std::function<void(std::shared_ptr<Texture>)> done)
{
  if (const auto present = Find(state->textures, path))
    return PostToMain(std::move(owner), [present, done = std::move(done)] { done(present); });
  ReadPresent(
      std::move(owner), [path] { return DecodeFile(path); },
      [path, done = std::move(done)](std::optional<Pixels> pixels) {
        const std::shared_ptr<Texture> texture = AddTexture(path, std::move(pixels));
        if (texture)
          texture->UploadSoon();
        done(texture);
      });
}

void Resources::Preload(const std::vector<std::string>& paths, Ref<const Tracked> owner,
                        std::function<void()> onDone)
{
  const std::shared_ptr<void> done(nullptr, [owner = std::move(owner), onDone = std::move(onDone)](void*) {
    if (onDone)
      PostToMain(owner, onDone);
  });
  for (const std::string& path : paths)
    PreloadOne(path, done);
}

constinit Event<> Resources::onReleaseUnused;

void Resources::ReleaseUnused()
{
  Templates::ReleaseLoaded();
  onReleaseUnused.Raise();
  std::erase_if(state->materials, isUnused);
  std::erase_if(state->textures, isUnused);
  // An atlas goes as a whole.
  for (const auto& [folder, texture] : std::map(state->atlases)) {
    if (!state->IsAtlasUsed(folder))
      state->ForgetAtlas(folder);
  }
}

void Resources::ReleaseUnused(const std::vector<std::shared_ptr<const Bundle>>& bundles)
{
  for (const auto& bundle : bundles)
    onBundleChanged.Raise(*bundle);  // templates and skeletons let go of their pictures
  for (const auto& bundle : bundles)
    state->Forget(*bundle);
}

}  // namespace engine
