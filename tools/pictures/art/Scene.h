#pragma once

#include <string>
#include <vector>

namespace pictures {

// Draws a page for painting: "meadow", "mandala", "wallpaper-reef" ... as a seed has it, with the subjects in
// it; the first one is the largest. A name like "meadow/2" gives one quarter of the scene, as a piece of a
// jigsaw. Throws std::runtime_error for an unknown name.
std::string DrawScene(const std::string& name, int seed, const std::vector<std::string>& subjects);

}  // namespace pictures
