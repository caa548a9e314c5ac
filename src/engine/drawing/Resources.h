#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/drawing/Texture.h"

namespace engine {

class Bundle;
class Material;
struct Sprite;

// Files that ship with the game or came in bundles, by their path below assets/. Functions for bytes need the
// file extension, as in "tables/colors.json"; those for textures, sprites and materials don't. These assets
// are loaded at the first request, and cached until they are unused and ReleaseUnused() is called.
namespace Resources {

// The name is "folder/sprite" below art/. Returns null if there is no such sprite.
std::shared_ptr<Sprite> GetSprite(const std::string& name);
std::shared_ptr<Texture> GetTexture(const std::string& path);
// Returns the material from materials/, or else one without values for the shader of this name. Returns null
// if there is neither.
std::shared_ptr<Material> GetMaterial(const std::string& name);
// ReadBytes(), Exists() and List() can also be called on other threads.
std::optional<std::string> ReadBytes(const std::string& path);
bool Exists(const std::string& path);
// Returns the sorted paths of the files in a folder, without file extension.
std::vector<std::string> List(const std::string& folder);

// Read a file on a background thread, then call "done" in a later frame, unless the owner is null or
// destroyed. "done" receives null or nullopt if reading failed.
void LoadTexture(Ref<const Tracked> owner, const std::string& path,
                 std::function<void(std::shared_ptr<Texture>)> done);
void LoadBytes(Ref<const Tracked> owner, const std::string& path,
               std::function<void(std::optional<std::string>)> done);
// Loads assets in the background before they are needed: atlases such as "art/main", pictures, and templates
// such as "ui/GameMainWindow" with all pictures that they use. Then calls onDone in a later frame, unless the
// owner is null or destroyed.
void Preload(const std::vector<std::string>& paths, Ref<const Tracked> owner = {},
             std::function<void()> onDone = nullptr);

// Makes the files of a bundle available like shipped files, if they lie in ui/, art/, textures/, materials/,
// animations/, effects/, sounds/ or tables/. If a path exists several times, the shipped file is used, or
// else that of the bundle which was added first.
void AddBundle(std::shared_ptr<const Bundle> bundle);
// Makes the files of a bundle unavailable. Assets that were loaded from them stay valid while they are in
// use.
void RemoveBundle(const std::shared_ptr<const Bundle>& bundle);
// Raised when a bundle was added or removed, or its assets shall be released. Listeners must drop what they
// have cached for its files, including failed searches.
extern Event<Bundle> onBundleChanged;

// Removes unused textures, sprites, materials, animations and templates from the cache.
void ReleaseUnused();
// Raised by ReleaseUnused(), so that other caches remove their unused entries, too.
extern Event<> onReleaseUnused;
// Removes the unused assets of these bundles from the cache.
void ReleaseUnused(const std::vector<std::shared_ptr<const Bundle>>& bundles);

// Registers a sprite that the program has made. GetSprite() then returns it instead of the shipped one. For
// tests and replaceable art.
void SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite);

// Returns the full path of a shipped file, or "" if there is none. Files made by the build are found before
// those of the repository; bundles are not searched.
std::string FindFile(const std::string& pathWithExtension);

}  // namespace Resources
}  // namespace engine
