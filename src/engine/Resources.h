#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Ref.h"
#include "engine/Texture.h"

namespace engine {

class Material;
struct Sprite;

// What ships with the game, by its path below assets/ without an extension. Loaded once, at the first
// request, and kept until nobody holds it and somebody calls ReleaseUnused.
namespace Resources {

std::shared_ptr<Sprite> GetSprite(const std::string& name);  // "folder/name" below art/; null: there is none
std::shared_ptr<Texture> GetTexture(const std::string& path);
std::shared_ptr<Material> GetMaterial(const std::string& name);
std::optional<std::string> ReadBytes(const std::string& path);
bool Exists(const std::string& path);
std::vector<std::string> List(const std::string& folder);  // paths without extension, in alphabetical order

// Reads and decodes on the pool. The answer comes once, in a later frame, unless the owner is gone; null:
// failed.
void LoadTexture(Ref<const Tracked> owner, const std::string& path,
                 std::function<void(std::shared_ptr<Texture>)> done);
void LoadBytes(Ref<const Tracked> owner, const std::string& path,
               std::function<void(std::optional<std::string>)> done);
// Makes these ready before they are needed: "art/main", "ui/GameMainWindow", "fonts" ...
void Preload(std::vector<std::string> paths);

void ReleaseUnused();

// Uses a sprite or texture made by the program under this name, for tests and replaceable art.
void SetSprite(const std::string& name, std::shared_ptr<Sprite> sprite);

// Where shipped files lie: what the build made first, then what the repository holds.
std::string FindFile(const std::string& pathWithExtension);  // empty: there is none

}  // namespace Resources
}  // namespace engine
