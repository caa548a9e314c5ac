#include "engine/drawing/ShaderProgram.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "engine/base/Log.h"
#include "engine/drawing/Material.h"

namespace engine {

static constexpr std::string_view beginning = R"(
precision highp float;
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 extra;
uniform mat4 _ObjectToWorld;
uniform mat4 _WorldToClip;
vec4 ToClip(vec3 point) { return _WorldToClip * (_ObjectToWorld * vec4(point, 1.0)); }
#endif
#line 1
)";

static unsigned CompileStage(GLenum kind, std::string_view define, const std::vector<std::string>& keywords,
                             const std::string& text)
{
  std::string source = "#version 300 es\n#define " + std::string(define) + "\n";
  for (const std::string& keyword : keywords)
    source += "#define " + keyword + "\n";
  source += std::string(beginning) + text;
  const char* const start = source.c_str();
  const unsigned stage = glCreateShader(kind);
  glShaderSource(stage, 1, &start, nullptr);
  glCompileShader(stage);
  return stage;
}

// Returns the driver's error message for a shader or program, or "" if it is valid.
template <class Get, class GetLog>
static std::string FindFault(unsigned object, GLenum status, Get get, GetLog getLog)
{
  int isSound = 0, length = 0;
  get(object, status, &isSound);
  if (isSound)
    return "";
  get(object, GL_INFO_LOG_LENGTH, &length);
  std::string log(length + 1, '\0');
  getLog(object, int(log.size()), nullptr, log.data());
  return log;
}

unsigned ShaderProgram::Link(const std::string& name, const std::vector<std::string>& keywords,
                             const std::string& text)
{
  const unsigned program = glCreateProgram();
  std::string fault;
  for (const auto& [kind, define] :
       {std::pair{GL_VERTEX_SHADER, "VERTEX"}, std::pair{GL_FRAGMENT_SHADER, "FRAGMENT"}}) {
    const unsigned stage = CompileStage(kind, define, keywords, text);
    fault += FindFault(stage, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
    glAttachShader(program, stage);
    glDeleteShader(stage);
  }
  glLinkProgram(program);
  if (fault.empty())
    fault = FindFault(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
  if (fault.empty())
    return program;
  glDeleteProgram(program);
  Log::Error("The shader '" + name + "' can't be compiled: " + fault);
  return 0;
}

// Returns the default of a shader value that isn't set anywhere.
static Vec4 StandardOf(std::string_view name)
{
  if (name.ends_with("_ST"))
    return {1, 1, 0, 0};
  return name == "_GroupAlpha" ? Vec4{1, 0, 0, 0} : Vec4();
}

ShaderProgram ShaderProgram::Compile(const std::string& name, const std::vector<std::string>& keywords,
                                     const std::string& text)
{
  // An empty text means that the shader file doesn't exist.
  return Describe(text.empty() ? 0 : Link(name, keywords, text));
}

ShaderProgram ShaderProgram::Describe(unsigned id)
{
  ShaderProgram program{.id = id};
  int count = 0;
  if (program.id != 0)
    glGetProgramiv(program.id, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char uniform[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(program.id, i, sizeof uniform, nullptr, &size, &type, uniform);
    program.uniforms.push_back({ShaderValues::NameId(uniform), type,
                                glGetUniformLocation(program.id, uniform), StandardOf(uniform)});
  }
  return program;
}

}  // namespace engine
