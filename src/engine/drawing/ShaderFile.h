#pragma once

#include <set>
#include <string>

#include "engine/drawing/Material.h"

namespace engine {

// A file of assets/shaders, in GLSL ES 3.0 without the #version line. The part inside "#ifdef VERTEX" is the
// vertex shader. It receives the members of the struct Vertex (position, uv, color, extra) and calls
// ToClip(position). The rest is the fragment shader. Special lines:
//
//   #pragma blend premultiplied     or additive (premultiplied), opaque, alpha (the default)
//   #pragma keywords GREY LINES     names that a material can switch on, for #ifdef
//   #include picture-body           inserts another shader file
//
// Values that nothing sets are 0, textures are white. _GroupAlpha and the scales of textures are 1.
struct ShaderFile {
  std::string text;
  Blend blend = Blend::Alpha;
  std::set<std::string, std::less<>> keywords;
  std::set<std::string, std::less<>> values;  // names of all uniforms (values that a material can set)

  explicit ShaderFile(std::string text);

  // Returns the shader of this name. Files are read once per run. For an unknown name logs an error and
  // returns an empty file, which draws nothing.
  static const ShaderFile& Get(const std::string& name);
};

}  // namespace engine
