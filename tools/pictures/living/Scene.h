#pragma once

#include <string>

#include "pictures/PictureMaker.h"

namespace pictures {

// The bundle that lets a picture live: its pieces, movements and areas. The drawing is that of the picture,
// with groups of class "moves" and outlines of class "area"; how they move stands in an XML file, which
// assets/pictures/living/README.md describes. Throws BadArt.
std::string MakeLivingScene(const std::string& name, const std::string& svg, const std::string& movements,
                            const Picture& picture);

}  // namespace pictures
