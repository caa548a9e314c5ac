#pragma once

#include <string>
#include <vector>

namespace engine {

class SceneObject;

// What is wrong with the visible texts below this object: cut off, outside the screen, or over one another.
// Each line names the object and its text.
std::vector<std::string> CheckTexts(const SceneObject& object);

}  // namespace engine
