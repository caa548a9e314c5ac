/*
 * Keeps the object tree and runs it frame by frame. Objects passed to Step() get their components'
 * hooks called by Update() and LateUpdate(), and LateUpdate() then drops those that no longer need
 * it. Removal has two stages: DestroyObjects() destroys what DestroyLater() has queued, and
 * FreeObjects() releases what Bury() has taken over. The tree and the queues share one SceneState.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Templates.h"

namespace engine {

namespace {

// The tree of all objects, and the objects that wait to be updated, destroyed or freed.
struct SceneState {
  std::unique_ptr<SceneObject> root = std::make_unique<SceneObject>("root");
  Ref<SceneObject> current;
  std::vector<Ref<SceneObject>> stepped;
  std::vector<Ref<SceneObject>> destroyedLater;
  std::vector<std::unique_ptr<SceneObject>> buried;
};
PerRun<SceneState> sceneState;

}  // namespace

SceneObject& Scenes::Root()
{
  sceneState->root->m_isRoot = true;
  return *sceneState->root;
}

SceneObject& Scenes::Current()
{
  if (!sceneState->current)
    sceneState->current = &Root().AddChild("scene");
  return *sceneState->current;
}

bool Scenes::Load(const std::string& name)
{
  // The new scene is made while the old one still stands, so Current() returns the old scene as
  // long as Make() runs.
  SceneObject* const next = Templates::Make("scenes/" + name, Root());
  if (!next)
    return false;
  if (sceneState->current)
    sceneState->current->DestroyNow();
  sceneState->current = next;
  return true;
}

void Scenes::Step(SceneObject& object)
{
  // The flag keeps an object from being listed twice, which would run its hooks twice per frame.
  if (!std::exchange(object.m_listed, true))
    sceneState->stepped.push_back(&object);
}

void Scenes::DestroyLater(SceneObject& object)
{
  sceneState->destroyedLater.push_back(&object);
}

void Scenes::Bury(std::unique_ptr<SceneObject> object)
{
  sceneState->buried.push_back(std::move(object));
}

// Calls the function for the components of all objects that are updated in each frame. Iterates by index up
// to the count at the start, since hooks create and destroy objects.
template <class Function>
static void ForAllStepped(Function function)
{
  for (std::size_t i = 0, count = sceneState->stepped.size(); i < count; ++i) {
    SceneObject* const object = sceneState->stepped[i].Get();
    for (std::size_t k = 0; object && k < object->GetComponents().size(); ++k)
      function(*object->GetComponents()[k]);
  }
}

void Scenes::Update()
{
  ForAllStepped([](Component& component) { component.RunFrame(); });
}

void Scenes::LateUpdate()
{
  ForAllStepped([](Component& component) { component.RunLateFrame(); });
  std::erase_if(sceneState->stepped, [](const Ref<SceneObject>& object) {
    if (!object)
      return true;
    // Clearing the flag along with the removal lets a later Step() list the object again.
    object->m_listed = std::ranges::any_of(object->m_components, [](auto& c) { return c->NeedsFrames(); });
    return !object->m_listed;
  });
}

void frame::UpdateComponents()
{
  Scenes::Update();
}

void frame::LateUpdateComponents()
{
  Scenes::LateUpdate();
}

void frame::DestroyObjects()
{
  // The size is read in each round, so objects that are queued during this loop are still
  // destroyed in it.
  for (std::size_t i = 0; i < sceneState->destroyedLater.size(); ++i) {
    if (SceneObject* const object = sceneState->destroyedLater[i].Get())
      object->DestroyNow();
  }
  sceneState->destroyedLater.clear();
}

void frame::FreeObjects()
{
  // Destructors may bury more objects. The exchange gives them an empty list to add to while the
  // old one is cleared, and the loop goes on until nothing is left.
  while (!sceneState->buried.empty())
    std::exchange(sceneState->buried, {}).clear();
}

}  // namespace engine
