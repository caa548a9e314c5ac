#include "engine/drawing/Resources.h"

#include <algorithm>
#include <future>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/drawing/LateTexture.h"
#include "engine/drawing/MaterialFile.h"
#include "engine/drawing/NamedPictures.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/AssetFile.h"
#include "engine/files/Bundle.h"
#include "engine/files/LoadTrace.h"
#include "engine/pictures/AtlasFile.h"
#include "engine/pictures/MipLevels.h"
#include "engine/pictures/Pixels.h"
#include "engine/scene/Templates.h"

namespace engine {

namespace {

class Request;
using Assets = std::vector<std::shared_ptr<const void>>;

// The sprites of a folder below art/, which share one texture. A pointer to one of its sprites keeps the
// whole atlas loaded.
struct Atlas {
  std::shared_ptr<Texture> texture;
  std::map<std::string, Sprite, std::less<>> sprites;
};

// The assets that are loaded in this run.
struct Cache : Tracked {
  Cache() { Resources::onBundleChanged.Subscribe(this, &Cache::Forget); }
  void Forget(const Bundle& bundle);

  int bundleChanges = 0;
  // Atlases by their folder; null for an atlas that doesn't exist.
  std::map<std::string, std::shared_ptr<Atlas>> atlases;
  // Sprites set by SetSprite(), which replace those of atlases.
  std::map<std::string, std::shared_ptr<Sprite>> ownSprites;
  std::map<std::string, std::shared_ptr<Texture>> textures;
  std::map<std::string, std::shared_ptr<Material>> materials;
  // Assets that were loaded for Preload() calls which aren't finished yet.
  std::map<const Request*, Assets> fetched;
};
PerRun<Cache> cache;

// One call of Preload(). All loading steps share the request, and its destructor calls onDone in a later
// frame. Loaded assets are held until then, so that ReleaseUnused() can't free them.
class Request {
public:
  Request(Ref<const Tracked> owner, std::function<void()> onDone)
      : m_owner(std::move(owner)), m_onDone(std::move(onDone))
  {
  }
  ~Request()
  {
    if (!cache.Exists())
      return;
    const auto fetched = cache->fetched.extract(this);
    if (m_onDone)
      PostToMain(m_owner, [onDone = m_onDone, held = fetched ? fetched.mapped() : Assets()] { onDone(); });
  }
  Request(const Request&) = delete;

  void Hold(std::shared_ptr<const void> asset) { cache->fetched[this].push_back(std::move(asset)); }

private:
  const Ref<const Tracked> m_owner;
  const std::function<void()> m_onDone;
};
using RequestPtr = std::shared_ptr<Request>;

// Returns a texture of this size at once, and reads its pixels on a background thread. read() returns the
// image and its mip levels, or an empty list if reading fails.
template <class Read>
std::shared_ptr<Texture> ReadLate(const std::string& path, Vec2Int size, PixelFormat format,
                                  const TextureOptions& options, Read read)
{
  const auto levels = std::make_shared<std::promise<std::vector<Pixels>>>();
  const auto texture =
      MakeLateTexture(size, format, options, {LoadTrace::Describe(path), levels->get_future()});
  Pool::Run([path, read = std::move(read), levels] {
    std::vector<Pixels> pixels = read();
    if (pixels.empty())
      Log::Error("The pixels of '" + path + "' can't be read");
    levels->set_value(std::move(pixels));
  });
  return texture;
}

std::vector<Pixels> ReadAtlasLevels(const AssetFile& file)
{
  const auto bytes = file.Read();
  auto atlas = bytes ? ReadAtlas(*bytes) : std::nullopt;
  if (!atlas)
    return {};
  std::vector<Pixels> levels = MakeMipLevels(atlas->pixels);
  levels.insert(levels.begin(), std::move(atlas->pixels));
  return levels;
}

// Reads the list of sprites from the beginning of the file. The pixels are read on a background thread; until
// then, the sprites are transparent.
std::shared_ptr<Atlas> LoadAtlas(const std::string& folder)
{
  const AssetFile file = AssetFile::Find("art/" + folder + ".atlas");
  const auto head = file ? ReadAtlasHead(file.ReadStart(largestAtlasHead), file.GetSize()) : std::nullopt;
  if (!head) {
    Log::Error("There is no atlas 'art/" + folder + "', or it is damaged");
    return nullptr;
  }
  const TextureOptions options{
      .filter = TextureFilter::Trilinear, .mipLevels = true, .isPremultiplied = true, .keepPixels = false};
  const Vec2Int size{head->pixels.width, head->pixels.height};
  const auto atlas = std::make_shared<Atlas>();
  atlas->texture =
      ReadLate("art/" + folder, size, head->pixels.format, options, [file] { return ReadAtlasLevels(file); });
  const Vec2 whole(size);
  for (const auto& [name, box, size, border] : head->entries) {
    const Rect uv{box.x / whole.x, box.y / whole.y, box.width / whole.x, box.height / whole.y};
    atlas->sprites.emplace(name, Sprite{atlas->texture, uv, size, border});
  }
  return atlas;
}

std::shared_ptr<Atlas> GetAtlas(const std::string& folder)
{
  const auto [known, isNew] = cache->atlases.try_emplace(folder);
  if (isNew)
    known->second = LoadAtlas(folder);
  return known->second;
}

constexpr TextureOptions plainOptions{.keepPixels = false};
constexpr int longestSide = 4096;

AssetFile FindPicture(const std::string& path)
{
  const AssetFile png = AssetFile::Find(path + ".png");
  return png ? png : AssetFile::Find(path + ".jpg");
}

std::optional<Pixels> DecodeFile(const AssetFile& file)
{
  const auto bytes = file ? file.Read() : std::nullopt;
  return bytes ? DecodeImage(*bytes, PixelFormat::Rgba8, longestSide) : std::nullopt;
}

std::shared_ptr<Texture> AddTexture(const std::string& path, std::optional<Pixels> pixels)
{
  std::shared_ptr<Texture>& texture = cache->textures[path];
  if (texture)
    return texture;
  if (!pixels)
    Log::Error("There is no picture '" + path + "', or it is damaged");
  else
    texture = std::make_shared<Texture>(std::move(*pixels), plainOptions);
  return texture;
}

// Reads only the size of the image from the beginning of the file. The pixels are read on a background
// thread.
std::shared_ptr<Texture> AddLateTexture(const std::string& path)
{
  constexpr std::size_t largestHead = 64 << 10;
  const AssetFile file = FindPicture(path);
  const Vec2Int size = file ? ReadImageSize(file.ReadStart(largestHead)) : Vec2Int();
  if (std::min(size.x, size.y) <= 0 || std::max(size.x, size.y) > longestSide)
    return AddTexture(path, {});
  return cache->textures[path] = ReadLate(path, size, PixelFormat::Rgba8, plainOptions, [file] {
           std::vector<Pixels> levels;
           if (auto pixels = DecodeFile(file))
             levels.push_back(std::move(*pixels));
           return levels;
         });
}

template <class Map>
auto Find(const Map& map, const std::string& key)
{
  const auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}

constexpr auto isUnused = [](const auto& entry) { return entry.second.use_count() <= 1; };

// Removes assets of this bundle from the cache. Unless the bundle has been removed, assets in use stay, so
// that they aren't read a second time.
void Cache::Forget(const Bundle& bundle)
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
    else if (path.starts_with("art/"))
      forget(atlases, path.substr(4));
    else
      forget(textures, path);
  }
}

// Reads on a background thread, then calls "done" on the main thread. If a bundle was added or removed
// meanwhile, reads again, since the result may be outdated.
template <class Read, class Done>
void ReadPresent(Ref<const Tracked> owner, Read read, Done done)
{
  Pool::Run(owner, read, [owner, read, done = std::move(done), changes = cache->bundleChanges](auto result) {
    if (changes != cache->bundleChanges)
      ReadPresent(owner, read, std::move(done));
    else
      done(std::move(result));
  });
}

// Loads each template in a posted call of its own, so that a large screen is spread over several frames.
void LoadTemplates(const std::vector<std::string>& paths, const RequestPtr& request)
{
  for (const std::string& path : paths)
    PostToMain(&*cache, [path, request] { request->Hold(Templates::Get(path)); });
}

void PreloadOne(const std::string& path, const RequestPtr& request)
{
  if (path.starts_with("art/")) {
    if (const auto atlas = GetAtlas(path.substr(4))) {
      request->Hold(atlas);
      atlas->texture->UploadSoon(request);
    }
  } else if (Resources::Exists(path + ".xml")) {
    ReadPresent(
        &*cache, [path] { return FindNamedFiles(path); },
        [request](const NamedFiles& named) {
          Resources::Preload({named.pictures.begin(), named.pictures.end()}, &*cache,
                             [request, templates = named.templates] { LoadTemplates(templates, request); });
        });
  } else {
    Resources::LoadTexture(&*cache, path, [request](const auto& texture) {
      if (!texture)
        return;
      request->Hold(texture);
      texture->UploadSoon(request);
    });
  }
}

}  // namespace

std::shared_ptr<Sprite> Resources::GetSprite(const std::string& name)
{
  if (auto own = Find(cache->ownSprites, name))
    return own;
  const std::size_t slash = name.find('/');
  const auto atlas = GetAtlas(name.substr(0, slash));
  if (!atlas)
    return nullptr;
  const auto found = atlas->sprites.find(std::string_view(name).substr(slash + 1));
  return found == atlas->sprites.end() ? nullptr : std::shared_ptr<Sprite>(atlas, &found->second);
}

void Resources::SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite)
{
  cache->ownSprites[name] = std::move(sprite);
}

std::shared_ptr<Texture> Resources::GetTexture(const std::string& path)
{
  if (const auto present = Find(cache->textures, path))
    return present;
  return AddLateTexture(path);
}

std::shared_ptr<Material> Resources::GetMaterial(const std::string& name)
{
  std::shared_ptr<Material>& material = cache->materials[name];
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
  if (const auto present = Find(cache->textures, path))
    return PostToMain(std::move(owner), [present, done = std::move(done)] { done(present); });
  ReadPresent(
      std::move(owner), [path] { return DecodeFile(FindPicture(path)); },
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
  const auto request = std::make_shared<Request>(std::move(owner), std::move(onDone));
  for (const std::string& path : paths)
    PreloadOne(path, request);
}

constinit Event<> Resources::onReleaseUnused;

void Resources::ReleaseUnused()
{
  Templates::ReleaseLoaded();
  onReleaseUnused.Raise();
  std::erase_if(cache->materials, isUnused);
  std::erase_if(cache->textures, isUnused);
  std::erase_if(cache->atlases, isUnused);
}

void Resources::ReleaseUnused(const std::vector<std::shared_ptr<const Bundle>>& bundles)
{
  for (const auto& bundle : bundles)
    onBundleChanged.Raise(*bundle);  // makes templates and skeletons release their pictures
  for (const auto& bundle : bundles)
    cache->Forget(*bundle);
}

}  // namespace engine
