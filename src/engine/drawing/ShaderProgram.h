#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// A shader as the graphics side knows it, for one set of keywords.
struct ShaderProgram {
  struct Uniform {
    int name;       // as ShaderValues number them
    unsigned type;  // in OpenGL's words
    int place;
    Vec4 standard;  // where nobody has set it
  };
  unsigned id = 0;  // 0: it can't be used, and the log tells why
  std::vector<Uniform> uniforms;
  bool isBuiltAhead = false;

  static ShaderProgram Compile(const std::string& name, const std::vector<std::string>& keywords,
                               const std::string& text);
  // The two halves of that. Only the first can be done on another thread.
  static unsigned Link(const std::string& name, const std::vector<std::string>& keywords,
                       const std::string& text);  // 0: it is damaged
  static ShaderProgram Describe(unsigned id);
};

}  // namespace engine
