#pragma once

#include "engine/base/Frame.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// All living objects. Below the root lies the present scene, beside what outlives scenes.
class Scenes {
public:
  static SceneObject& Root();
  static SceneObject& Current();
  // Destroys the present scene and makes the one of this template.
  static bool Load(const std::string& name);

private:
  friend class SceneObject;
  friend class Component;
  friend void frame::UpdateComponents();
  friend void frame::LateUpdateComponents();

  static void Update();
  static void LateUpdate();
  static void Step(SceneObject& object);          // in each frame, until none of its components needs that
  static void DestroyLater(SceneObject& object);  // at the end of the frame
  static void Bury(
      std::unique_ptr<SceneObject> object);  // it may still be running: freed at the end of the frame
};

}  // namespace engine
