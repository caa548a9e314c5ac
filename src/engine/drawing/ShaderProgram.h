#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// A shader that OpenGL has compiled for one combination of keywords, with the list of its values.
struct ShaderProgram {
  struct Uniform {
    int name;       // number of the value's name, from ShaderValues::NameId()
    unsigned type;  // type of the value as an OpenGL constant, such as GL_FLOAT_VEC4
    int place;
    Vec4 standard;  // default value, used if none is set
  };
  unsigned id = 0;  // OpenGL name of the program; 0 if the shader is invalid
  std::vector<Uniform> uniforms;
  bool isBuiltAhead = false;

  static ShaderProgram Compile(const std::string& name, const std::vector<std::string>& keywords,
                               const std::string& text);
  // The two steps of Compile(). Link() returns 0 if the shader is invalid, and can also run on another
  // thread.
  static unsigned Link(const std::string& name, const std::vector<std::string>& keywords,
                       const std::string& text);
  static ShaderProgram Describe(unsigned id);
};

}  // namespace engine
