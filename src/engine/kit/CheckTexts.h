#pragma once

#include <string>
#include <vector>

namespace engine {

class SceneObject;
struct Pixels;

// Returns the faults of the visible texts in this object and its children: cut off, outside the screen, or
// overlapping. Each string names the object and its text.
std::vector<std::string> CheckTexts(const SceneObject& object);

// Returns the visible texts whose contrast against their background is below 4.5, the minimum of the
// accessibility guidelines for web content. "screenshot" must show the current screen.
std::vector<std::string> CheckContrast(const SceneObject& object, const Pixels& screenshot);

}  // namespace engine
