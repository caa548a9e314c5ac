#pragma once

#include <string>

#include "pictures/PictureMaker.h"

namespace pictures {

// Returns the bundle that animates a picture: its pieces, movements and areas. The drawing is that of the
// picture, with groups of the class "moves" and outlines of the class "area". `movements` is an XML text,
// which assets/pictures/living/README.md describes. Throws BadArt.
std::string MakeLivingScene(const std::string& name, const std::string& svg, const std::string& movements,
                            const Picture& picture);

}  // namespace pictures
