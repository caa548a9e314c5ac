#include "engine/drawing/ShadersAhead.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <sstream>

#include "engine/base/Clock.h"
#include "engine/base/Thread.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/ShaderFile.h"

namespace engine {

std::string ShaderUse::ToText() const
{
  std::ostringstream text;
  text << (isOnScreen ? "screen " : "texture ") << int(blend) << ' ' << shader;
  for (const std::string& keyword : keywords)
    text << ' ' << keyword;
  text << " :";
  for (const auto& [format, size, levels, filter] : textures) {
    const auto kind = [](int length) { return (length & (length - 1)) == 0 ? 8 : 12; };
    text << "  " << int(format) << ' ' << kind(size.x) << ' ' << kind(size.y) << ' ' << std::min(levels, 2)
         << ' ' << int(filter);
  }
  return std::move(text).str();
}

ShaderUse ShaderUse::FromText(const std::string& line)
{
  ShaderUse use;
  std::istringstream text(line);
  std::string word;
  int blend = 0, format = 0, filter = 0;
  text >> word >> blend >> use.shader;
  use.isOnScreen = word == "screen";
  use.blend = Blend(blend);
  while (text >> word && word != ":")
    use.keywords.push_back(word);
  for (Read read; text >> format >> read.size.x >> read.size.y >> read.levels >> filter;) {
    read.format = PixelFormat(format);
    read.filter = TextureFilter(filter);
    use.textures.push_back(read);
  }
  return use;
}

namespace {

// Draws a triangle of size 0 in the current context, so that the driver builds the program for this use.
void DrawNothing(unsigned program, const ShaderUse& use)
{
  unsigned vertexArray = 0, target = 0;
  std::array<unsigned, 2> buffers{};
  const std::array<Vertex, 3> corners{};
  const std::array<std::uint32_t, 3> triangle{0, 1, 2};
  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  glGenBuffers(2, buffers.data());
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, sizeof corners, corners.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, sizeof triangle, triangle.data(), GL_STATIC_DRAW);
  Renderer::SetVertexFormat();

  std::vector<unsigned> textures;
  for (const auto& [format, size, levels, filter] : use.textures) {
    glActiveTexture(GL_TEXTURE0 + GLenum(textures.size()));
    textures.push_back(Renderer::MakeTexture(size, format, levels, filter));
  }
  if (!use.isOnScreen) {
    glActiveTexture(GL_TEXTURE0 + GLenum(textures.size()));
    textures.push_back(Renderer::MakeTexture({8, 8}, PixelFormat::Rgba8, 1, TextureFilter::Bilinear));
    target = Renderer::MakeTarget(textures.back());
  }
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glUseProgram(program);
  int uniforms = 0, unit = 0;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &uniforms);
  for (int i = 0; i < uniforms; ++i) {
    char name[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(program, i, sizeof name, nullptr, &size, &type, name);
    if (type == GL_SAMPLER_2D)
      glUniform1i(glGetUniformLocation(program, name), unit++);
  }
  Renderer::SetBlend(use.blend);
  glDrawElements(GL_TRIANGLES, 3, GL_UNSIGNED_INT, nullptr);

  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  if (target != 0)
    glDeleteFramebuffers(1, &target);
  glDeleteTextures(GLsizei(textures.size()), textures.data());
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteBuffers(2, buffers.data());
}

}  // namespace

ShadersAhead::ShadersAhead(Renderer& renderer, GraphicsThread& thread)
    : m_renderer(renderer), m_thread(thread)
{
  std::istringstream lines(Resources::ReadBytes("shaders/ahead.txt").value_or(""));
  // Number of frames before the main thread uses the programs that ahead.txt lists below the line "later".
  // The game is busiest right after its start.
  constexpr int afterStart = 360;
  std::int64_t earliestFrame = 0;
  for (std::string line; std::getline(lines, line);) {
    if (line == "later")
      earliestFrame = Clock::FrameNumber() + afterStart;
    else if (!line.empty() && line[0] != '#')
      m_waiting.push_back({ShaderUse::FromText(line), earliestFrame});
  }
}

void ShadersAhead::Step()
{
  UseNext();
  BuildNext();
}

void ShadersAhead::BuildNext()
{
  if (m_waiting.empty())
    return;
  const ShaderUse& use = m_waiting.front().use;
  if (!m_program.valid()) {
    const std::string& text = ShaderFile::Get(use.shader).text;
    // Drivers compile a program again for each kind of use, which also changes the program's internal state.
    // The main thread finds the result in the driver's cache only if its own program is in the same state. So
    // a new program is linked for each use, unless the main thread has already drawn with one.
    const unsigned known = m_renderer.FindProgram(use.shader, use.keywords);
    m_program = m_thread.Run([use, text, known] {
      const unsigned program = known != 0 ? known : ShaderProgram::Link(use.shader, use.keywords, text);
      if (program != 0)
        DrawNothing(program, use);
      return program;
    });
  } else if (IsDone(m_program)) {
    if (const unsigned program = m_program.get(); program != 0) {
      // Number of frames before the main thread uses a new program. Drivers need this time to write the
      // program to their cache.
      constexpr int pause = 30;
      m_waiting.front().earliestFrame =
          std::max(m_waiting.front().earliestFrame, Clock::FrameNumber() + pause);
      m_waiting.front().program = m_renderer.AddProgram(use.shader, use.keywords, program);
      m_built.push_back(std::move(m_waiting.front()));
    }
    m_waiting.pop_front();
  }
}

void ShadersAhead::UseNext()
{
  if (m_built.empty() || Clock::FrameNumber() < m_built.front().earliestFrame)
    return;
  DrawNothing(m_built.front().program, m_built.front().use);
  m_built.pop_front();
}

}  // namespace engine
