#pragma once

#include <set>
#include <string>

#include "engine/drawing/Material.h"

namespace engine {

// One file of assets/shaders, in GLSL ES 3.0 without the #version line. The part in "#ifdef VERTEX" runs for
// each corner and gets what Mesh.h's Vertex holds: position, uv, color and extra; it calls ToClip(position).
// The rest runs for each pixel. These lines say more:
//
//   #pragma blend premultiplied     or additive (premultiplied), opaque, alpha; the last if missing
//   #pragma keywords GREY LINES     those that materials can switch on; each is defined where it is
//   #include picture-body           the text of another file stands here
//
// Values that a material has not set are zero, textures white.
struct ShaderFile {
  std::string text;
  Blend blend = Blend::Alpha;
  std::set<std::string, std::less<>> keywords;
  std::set<std::string, std::less<>> values;  // names of all uniforms

  explicit ShaderFile(std::string text);

  // Read once in a run. An unknown one is logged, and draws nothing.
  static const ShaderFile& Get(const std::string& name);
};

}  // namespace engine
