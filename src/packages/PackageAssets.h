#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"
#include "framework/Engine.h"

namespace engine {
class SceneObject;
class Sound;
struct SkeletonData;
}  // namespace engine

namespace vessa {

class AssetPackage;

// While a template is held, its pictures stay in memory. CopyTo() creates a copy in a scene.
using Template = const SceneObject;

// Creates assets from their type and name. Besides the types below, any reflected record works: it is read
// from a JSON file in tables/. A name without a folder means the folder of its type.
namespace PackageAssets {

// Returns null if there is no such asset. A sprite without a folder is searched in all atlases of the
// package.
template <class T>
std::shared_ptr<T> Make(const std::string& name, const AssetPackage*)
{
  const std::string path = name.find('/') == name.npos ? "tables/" + name : name;
  const auto record = std::make_shared<T>();
  return FromJson(Resources::ReadBytes(path + ".json").value_or(""), *record) ? record : nullptr;
}
// Returns the pictures that Resources::Preload() can decode on a background thread before the asset is
// created.
template <class T>
std::vector<std::string> GetPictures(const std::string&)
{
  return {};
}

template <>
std::shared_ptr<Sprite> Make(const std::string& name, const AssetPackage* package);
template <>
std::vector<std::string> GetPictures<Sprite>(const std::string& name);
template <>
std::shared_ptr<Texture> Make(const std::string& name, const AssetPackage*);
template <>
std::vector<std::string> GetPictures<Texture>(const std::string& name);
template <>
std::shared_ptr<Template> Make(const std::string& name, const AssetPackage*);
template <>
std::vector<std::string> GetPictures<Template>(const std::string& name);
template <>
std::shared_ptr<const SkeletonData> Make(const std::string& name, const AssetPackage*);
template <>
std::vector<std::string> GetPictures<const SkeletonData>(const std::string& name);
template <>
std::shared_ptr<Material> Make(const std::string& name, const AssetPackage*);
template <>
std::shared_ptr<Sound> Make(const std::string& name, const AssetPackage*);

}  // namespace PackageAssets

}  // namespace vessa
