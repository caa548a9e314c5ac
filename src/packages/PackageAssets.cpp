#include "packages/PackageAssets.h"

#include "engine/animation/SkeletonData.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Templates.h"
#include "engine/sound/Sound.h"
#include "packages/AssetPackage.h"

namespace vessa {

static std::string Below(const std::string& folder, const std::string& name)
{
  return name.find('/') == name.npos ? folder + name : name;
}

// Removes the folder from a name, for types whose own loaders add it again.
static std::string Without(const std::string& folder, const std::string& name)
{
  return name.starts_with(folder) ? name.substr(folder.size()) : name;
}

namespace PackageAssets {

template <>
std::shared_ptr<Sprite> Make(const std::string& name, const AssetPackage* package)
{
  if (name.find('/') != name.npos)
    return Resources::GetSprite(name);
  for (const std::string& atlas : package ? package->ListAssets("art/") : std::vector<std::string>()) {
    if (auto sprite = Resources::GetSprite(Without("art/", atlas) + "/" + name))
      return sprite;
  }
  return nullptr;
}

template <>
std::vector<std::string> GetPictures<Sprite>(const std::string& name)
{
  if (name.find('/') == name.npos)
    return {};
  return {"art/" + name.substr(0, name.find('/'))};
}

template <>
std::shared_ptr<Texture> Make(const std::string& name, const AssetPackage*)
{
  return Resources::GetTexture(Below("textures/", name));
}

template <>
std::vector<std::string> GetPictures<Texture>(const std::string& name)
{
  return {Below("textures/", name)};
}

template <>
std::shared_ptr<Template> Make(const std::string& name, const AssetPackage*)
{
  return Templates::Get(Below("ui/", name));
}

template <>
std::vector<std::string> GetPictures<Template>(const std::string& name)
{
  return {Below("ui/", name)};
}

template <>
std::shared_ptr<const SkeletonData> Make(const std::string& name, const AssetPackage*)
{
  return SkeletonData::Load(Without("animations/", name));
}

template <>
std::vector<std::string> GetPictures<const SkeletonData>(const std::string& name)
{
  return {"animations/" + Without("animations/", name)};
}

template <>
std::shared_ptr<Material> Make(const std::string& name, const AssetPackage*)
{
  return Resources::GetMaterial(Without("materials/", name));
}

template <>
std::shared_ptr<Sound> Make(const std::string& name, const AssetPackage*)
{
  return Sound::Get(Below("sounds/", name));
}

}  // namespace PackageAssets

}  // namespace vessa
