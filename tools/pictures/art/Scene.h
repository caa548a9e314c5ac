#pragma once

#include <string>
#include <vector>

namespace pictures {

// Draws a scene as SVG, such as "meadow", "mandala" or "deep-sea". The seed varies the scene, and the
// subjects are drawn in it, the first one as the largest. A name such as "meadow/2" returns one quarter of
// the scene, as a piece of a jigsaw. Throws std::runtime_error if the name is unknown.
std::string DrawScene(const std::string& name, int seed, const std::vector<std::string>& subjects);

}  // namespace pictures
