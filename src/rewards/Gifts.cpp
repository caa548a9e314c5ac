#include "rewards/Gifts.h"

#include "engine/drawing/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"

namespace vessa {

void ShowGift(SceneObject& root, const std::string& name)
{
  const std::string path = "ui/gifts/" + name;
  SceneObject& place = root.AddChild("gift");
  place.SetPlace({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {0, 0}});
  Resources::Preload({path}, &place, [path, &place] { Templates::Make(path, place); });
}

}  // namespace vessa
