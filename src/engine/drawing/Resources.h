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

// What ships with the game or has come in bundles, by its path below assets/: bytes with the ending, as in
// "tables/colors.json", all else without. Sprites, textures and materials are loaded once, at the first
// request, and kept until nobody holds them and somebody calls ReleaseUnused.
namespace Resources {

std::shared_ptr<Sprite> GetSprite(const std::string& name);  // "folder/name" below art/; null: there is none
std::shared_ptr<Texture> GetTexture(const std::string& path);
// A file in materials/, or else a shader of this name without values.
std::shared_ptr<Material> GetMaterial(const std::string& name);
std::optional<std::string> ReadBytes(const std::string& path);  // also on other threads
bool Exists(const std::string& path);
std::vector<std::string> List(const std::string& folder);  // paths without ending, in alphabetical order

// Reads and decodes on the pool. The answer comes once, in a later frame, unless the owner is gone; null:
// failed.
void LoadTexture(Ref<const Tracked> owner, const std::string& path,
                 std::function<void(std::shared_ptr<Texture>)> done);
void LoadBytes(Ref<const Tracked> owner, const std::string& path,
               std::function<void(std::optional<std::string>)> done);
// Makes these ready in the background, before they are needed: atlases such as "art/main", pictures, and
// templates such as "ui/GameMainWindow" with all pictures that they name. The answer comes as above.
void Preload(const std::vector<std::string>& paths, Ref<const Tracked> owner = {},
             std::function<void()> onDone = nullptr);

// Makes the files of a bundle known as if they had shipped: those in ui/, art/, textures/, materials/,
// animations/, effects/, sounds/ and tables/. A shipped file of the same path is found first, then that of
// the bundle that came first.
void AddBundle(std::shared_ptr<const Bundle> bundle);
// They are gone; what has been made from them lives on as long as somebody holds it.
void RemoveBundle(const std::shared_ptr<const Bundle>& bundle);
// The files of this bundle came, went, or are given back: who remembers by name what was read, or that there
// was nothing, forgets it now.
extern Event<Bundle> onBundleChanged;

// Textures, sprites, materials, animations and templates that nobody uses now.
void ReleaseUnused();
extern Event<> onReleaseUnused;                                                 // for those who keep more
void ReleaseUnused(const std::vector<std::shared_ptr<const Bundle>>& bundles);  // only what came from these

// Uses a sprite made by the program under this name, for tests and replaceable art.
void SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite);

// Where shipped files lie: what the build made first, then what the repository holds. Bundles don't count.
std::string FindFile(const std::string& pathWithExtension);  // empty: there is none

}  // namespace Resources
}  // namespace engine
