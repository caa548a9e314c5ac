#pragma once

#include <string>
#include <vector>

namespace engine {

class SceneObject;
struct Pixels;

// What is wrong with the visible texts below this object: cut off, outside the screen, or over one another.
// Each line names the object and its text.
std::vector<std::string> CheckTexts(const SceneObject& object);

// Those that hardly stand out from what lies behind them on a picture of the present screen: each with its
// contrast, as the accessibility guidelines for web content define it. Enough is 4.5.
std::vector<std::string> CheckContrast(const SceneObject& object, const Pixels& screenshot);

}  // namespace engine
