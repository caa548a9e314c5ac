#pragma once

#include "engine/base/Frame.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// The object tree. Below its root stand the current scene and the objects that outlive scenes.
class Scenes {
public:
  static SceneObject& Root();
  static SceneObject& Current();
  // Creates a scene from this template and destroys the current one. If the template can't be loaded, returns
  // false and keeps the current scene.
  static bool Load(const std::string& name);

private:
  friend class SceneObject;
  friend class Component;
  friend void frame::UpdateComponents();
  friend void frame::LateUpdateComponents();

  static void Update();
  static void LateUpdate();
  // Calls the object's components in each frame until none of them needs it.
  static void Step(SceneObject& object);
  static void DestroyLater(SceneObject& object);  // destroys the object at the end of the frame
  // Frees the object at the end of the frame, since its code may still be running.
  static void Bury(std::unique_ptr<SceneObject> object);
};

}  // namespace engine
