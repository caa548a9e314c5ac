#include "engine/drawing/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <span>

#include "engine/base/Log.h"
#include "engine/drawing/LateTexture.h"
#include "engine/drawing/ShaderFile.h"

namespace engine {

void Renderer::SetVertexFormat()
{
  const auto set = [](int place, int size, GLenum type, bool normalized, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, size, type, normalized, sizeof(Vertex), reinterpret_cast<void*>(offset));
  };
  set(0, 3, GL_FLOAT, false, offsetof(Vertex, position));
  set(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
  set(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
  set(3, 4, GL_FLOAT, false, offsetof(Vertex, extra));
}

template <class T>
static void SendBuffer(GLenum kind, unsigned buffer, std::span<const T> content, GLenum usage)
{
  glBindBuffer(kind, buffer);
  glBufferData(kind, GLsizeiptr(content.size_bytes()), content.data(), usage);
}

Renderer::Renderer()
{
  glGenVertexArrays(1, &m_vertexArray);
  glGenBuffers(1, &m_vertexBuffer);
  glGenBuffers(1, &m_indexBuffer);
  glBindVertexArray(m_vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
  SetVertexFormat();
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &m_longestSide);
  const auto makePixel = [this](std::uint32_t colour) {
    const unsigned texture = MakeTexture({1, 1}, PixelFormat::Rgba8, 1, TextureFilter::Nearest);
    SendPixels(texture, PixelFormat::Rgba8, 0, {0, 0, 1, 1}, &colour, 1);
    return texture;
  };
  m_white = makePixel(~0u);
  m_nothing = makePixel(0);
}

Renderer::~Renderer()
{
  m_ahead = nullptr;
  m_thread = nullptr;
  glDeleteTextures(1, &m_white);
  glDeleteTextures(1, &m_nothing);
  glDeleteVertexArrays(1, &m_vertexArray);
  glDeleteBuffers(1, &m_vertexBuffer);
  glDeleteBuffers(1, &m_indexBuffer);
  for (const auto& [name, program] : m_programs)
    glDeleteProgram(program.id);
}

namespace {

// OpenGL's names for a pixel format: "inside" for the texture, "outside" and "type" for pixels in main
// memory.
struct Format {
  GLenum inside, outside, type;
};

Format FormatOf(PixelFormat format)
{
  switch (format) {
    case PixelFormat::Rgba4:
      return {GL_RGBA4, GL_RGBA, GL_UNSIGNED_SHORT_4_4_4_4};
    case PixelFormat::Alpha8:
      return {GL_R8, GL_RED, GL_UNSIGNED_BYTE};
    case PixelFormat::Pair8:
      return {GL_RG8, GL_RG, GL_UNSIGNED_BYTE};
    case PixelFormat::Rgba8:
      break;
  }
  return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
}

GLenum SmallerFilter(TextureFilter filter, bool hasLevels)
{
  if (filter == TextureFilter::Nearest)
    return hasLevels ? GL_NEAREST_MIPMAP_NEAREST : GL_NEAREST;
  if (!hasLevels)
    return GL_LINEAR;
  return filter == TextureFilter::Trilinear ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
}

}  // namespace

unsigned Renderer::MakeTexture(Vec2Int size, PixelFormat format, int levels, TextureFilter filter)
{
  unsigned texture = 0;
  glGenTextures(1, &texture);
  SetFilter(texture, levels, filter);
  glTexStorage2D(GL_TEXTURE_2D, levels, FormatOf(format).inside, size.x, size.y);
  const auto set = [](GLenum name, GLint value) { glTexParameteri(GL_TEXTURE_2D, name, value); };
  set(GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  set(GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (format == PixelFormat::Alpha8) {
    for (const GLenum channel :
         {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
      set(channel, GL_RED);
  }
  return texture;
}

std::future<unsigned> Renderer::MakeTextureSoon(Vec2Int size, PixelFormat format, int levels,
                                                TextureFilter filter)
{
  return m_thread ? m_thread->Run([=] { return MakeTexture(size, format, levels, filter); })
                  : std::future<unsigned>();
}

void Renderer::SetFilter(unsigned texture, int levels, TextureFilter filter)
{
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GLint(SmallerFilter(filter, levels > 1)));
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER,
                  filter == TextureFilter::Nearest ? GL_NEAREST : GL_LINEAR);
}

void Renderer::SendPixels(unsigned texture, PixelFormat format, int level, const RectInt& box,
                          const void* pixels, int rowLength)
{
  glBindTexture(GL_TEXTURE_2D, texture);
  glPixelStorei(GL_UNPACK_ROW_LENGTH, rowLength);
  const auto [inside, outside, type] = FormatOf(format);
  glTexSubImage2D(GL_TEXTURE_2D, level, box.x, box.y, box.width, box.height, outside, type, pixels);
  glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

// Uses the graphics thread if there is one, as freeing the memory can take longer than a frame.
void Renderer::DeleteTexture(unsigned texture)
{
  const auto remove = [texture] {
    glDeleteTextures(1, &texture);
    return 0u;
  };
  if (m_thread)
    m_thread->Run(remove);
  else
    remove();
}

unsigned Renderer::MakeTarget(unsigned texture)
{
  unsigned target = 0;
  glGenFramebuffers(1, &target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    Log::Error("OpenGL can't draw into a texture");
  return target;
}

void Renderer::DeleteTarget(unsigned target)
{
  glDeleteFramebuffers(1, &target);
}

void Renderer::Clear(const RenderTarget& target, Color color)
{
  glBindFramebuffer(GL_FRAMEBUFFER, target.m_buffer);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

Pixels Renderer::Read(const RenderTarget& target, const RectInt& box)
{
  Pixels pixels(box.width, box.height);
  glBindFramebuffer(GL_FRAMEBUFFER, target.m_buffer);
  glReadPixels(box.x, box.y, box.width, box.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
  return pixels;
}

void Renderer::Finish()
{
  glFinish();
}

void Renderer::StartThread()
{
  m_thread = GraphicsThread::Start();
  if (m_thread)
    m_ahead = std::make_unique<ShadersAhead>(*this, *m_thread);
}

void Renderer::BuildShadersAhead()
{
  if (m_ahead)
    m_ahead->Step();
}

static std::string KeyOf(const std::string& shader, const std::vector<std::string>& keywords)
{
  std::string key = shader;
  for (const std::string& keyword : keywords)
    key += ' ' + keyword;
  return key;
}

unsigned Renderer::FindProgram(const std::string& shader, const std::vector<std::string>& keywords) const
{
  const auto known = m_programs.find(KeyOf(shader, keywords));
  return known == m_programs.end() || known->second.isBuiltAhead ? 0 : known->second.id;
}

unsigned Renderer::AddProgram(const std::string& shader, const std::vector<std::string>& keywords,
                              unsigned program)
{
  const auto [known, isNew] = m_programs.try_emplace(KeyOf(shader, keywords));
  if (isNew) {
    known->second = ShaderProgram::Describe(program);
    known->second.isBuiltAhead = true;
  } else if (known->second.id != program) {
    glDeleteProgram(program);
  }
  return known->second.id;
}

static std::vector<std::string> FindKeywords(const std::vector<std::string>& wanted, const ShaderFile& file)
{
  std::vector<std::string> keywords;
  std::ranges::copy_if(wanted, std::back_inserter(keywords),
                       [&](const std::string& keyword) { return file.keywords.contains(keyword); });
  return keywords;
}

ShaderProgram& Renderer::GetProgram(const Material& material)
{
  const ShaderFile& file = ShaderFile::Get(material.GetShader());
  const std::vector<std::string> keywords = FindKeywords(material.m_keywords, file);
  const std::string key = KeyOf(material.GetShader(), keywords);
  const auto known = m_programs.find(key);
  return known != m_programs.end()
             ? known->second
             : m_programs.emplace(key, ShaderProgram::Compile(key, keywords, file.text)).first->second;
}

// If the environment variable SHADERS_USED names a file, appends a line to that file for each new kind of
// use, in the format of assets/shaders/ahead.txt.
void Renderer::NoteUse(const DrawList::Call& call, const Material& material, bool isOnScreen)
{
  static const char* const path = std::getenv("SHADERS_USED");
  if (!path)
    return;
  ShaderUse use{.shader = material.GetShader(),
                .keywords = FindKeywords(material.m_keywords, ShaderFile::Get(material.GetShader())),
                .blend = material.GetBlend(),
                .isOnScreen = isOnScreen};
  for (const ShaderProgram::Uniform& uniform : GetProgram(material).uniforms) {
    if (uniform.type != GL_SAMPLER_2D)
      continue;
    const auto texture = FindTexture(call, material, uniform.name);
    use.textures.push_back(texture ? ShaderUse::Read{texture->GetFormat(),
                                                     {texture->GetWidth(), texture->GetHeight()},
                                                     texture->CountLevels(),
                                                     texture->GetOptions().filter}
                                   : ShaderUse::Read{PixelFormat::Rgba8, {1, 1}, 1, TextureFilter::Nearest});
  }
  if (const std::string line = use.ToText(); m_noted.insert(line).second)
    std::ofstream(path, std::ios::app) << line << '\n';
}

void Renderer::SendMesh(Mesh& mesh)
{
  auto& sent = mesh.m_sent;
  const bool isNew = sent.vertexArray == 0;
  if (isNew) {
    glGenVertexArrays(1, &sent.vertexArray);
    glGenBuffers(1, &sent.vertexBuffer);
    glGenBuffers(1, &sent.indexBuffer);
  }
  glBindVertexArray(sent.vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, sent.vertexBuffer);
  if (isNew)
    SetVertexFormat();
  if (mesh.m_isChanged) {
    SendBuffer(GL_ARRAY_BUFFER, sent.vertexBuffer, std::span<const Vertex>(mesh.vertices), GL_DYNAMIC_DRAW);
    SendBuffer(GL_ELEMENT_ARRAY_BUFFER, sent.indexBuffer, std::span<const std::uint32_t>(mesh.triangles),
               GL_STATIC_DRAW);
    sent.indexCount = int(mesh.triangles.size());
  } else if (mesh.m_changedFrom < mesh.m_changedTo) {
    glBufferSubData(GL_ARRAY_BUFFER, GLintptr(mesh.m_changedFrom * sizeof(Vertex)),
                    GLsizeiptr((mesh.m_changedTo - mesh.m_changedFrom) * sizeof(Vertex)),
                    &mesh.vertices[mesh.m_changedFrom]);
  }
  mesh.m_isChanged = false;
  mesh.m_changedFrom = mesh.m_changedTo = 0;
}

void Renderer::DeleteMesh(const Mesh& mesh)
{
  glDeleteVertexArrays(1, &mesh.m_sent.vertexArray);
  glDeleteBuffers(1, &mesh.m_sent.vertexBuffer);
  glDeleteBuffers(1, &mesh.m_sent.indexBuffer);
}

static void SetVector(GLenum type, GLint place, const Vec4& value)
{
  switch (type) {
    case GL_FLOAT:
      return glUniform1f(place, value.x);
    case GL_FLOAT_VEC2:
      return glUniform2f(place, value.x, value.y);
    case GL_FLOAT_VEC3:
      return glUniform3f(place, value.x, value.y, value.z);
    case GL_INT:
      return glUniform1i(place, int(value.x));
    default:
      return glUniform4f(place, value.x, value.y, value.z, value.w);
  }
}

// Returns the matrix from the world to OpenGL's clip space (-1 to 1). The given matrix leads from the world
// to pixels of the target. Depth isn't used: later draw calls lie on top.
static Matrix4 ToClip(const Matrix& m, Vec2Int size)
{
  const Vec2 k{2.0f / size.x, 2.0f / size.y};
  return {m.x.x * k.x, m.x.y * k.y, 0, 0, m.y.x * k.x,          m.y.y * k.y,          0, 0,
          m.z.x * k.x, m.z.y * k.y, 0, 0, m.origin.x * k.x - 1, m.origin.y * k.y - 1, 0, 1};
}

// Looks for a value in the draw call, then in its material, then in the global values. Returns "standard" if
// it isn't set anywhere.
template <class List, class Value>
Value Renderer::FindValue(const DrawList::Call& call, const Material& material, List list, int name,
                          const Value& standard)
{
  const ShaderValues* const sources[] = {&call.values, &material, &Material::Global()};
  for (const ShaderValues* source : sources) {
    if (const auto* const value = ShaderValues::Find(source->*list, name))
      return *value;
  }
  return standard;
}

std::shared_ptr<Texture> Renderer::FindTexture(const DrawList::Call& call, const Material& material, int name)
{
  static const int mainTexture = ShaderValues::NameId("_MainTex");
  return name == mainTexture && call.state.texture
             ? call.state.texture
             : FindValue(call, material, &ShaderValues::m_textures, name, std::shared_ptr<Texture>());
}

void Renderer::SetUniforms(const ShaderProgram& program, const DrawList::Call& call, const Material& material,
                           Vec2Int size)
{
  static const int objectToWorld = ShaderValues::NameId("_ObjectToWorld");
  static const int worldToClip = ShaderValues::NameId("_WorldToClip");
  static const int mainTexture = ShaderValues::NameId("_MainTex");
  static const int mainIsStraight = ShaderValues::NameId("_MainTexIsStraight");
  int unit = 0;
  for (const ShaderProgram::Uniform& uniform : program.uniforms) {
    if (uniform.type == GL_SAMPLER_2D) {
      const auto texture = FindTexture(call, material, uniform.name);
      // The texture unit must be chosen first, since Prepare() may bind the texture to the active unit.
      glActiveTexture(GL_TEXTURE0 + unit);
      const unsigned id = texture ? texture->Prepare() : m_white;
      glBindTexture(GL_TEXTURE_2D, id);
      glUniform1i(uniform.place, unit++);
    } else if (uniform.type == GL_FLOAT_MAT4) {
      const Matrix4 matrix = uniform.name == objectToWorld ? ToMatrix4(call.toWorld)
                             : uniform.name == worldToClip ? ToClip(call.worldToTarget, size)
                                                           : Matrix4();
      glUniformMatrix4fv(uniform.place, 1, false, matrix.data());
    } else {
      Vec4 value = FindValue(call, material, &ShaderValues::m_vectors, uniform.name, uniform.standard);
      if (uniform.name == mainIsStraight) {
        const auto texture = FindTexture(call, material, mainTexture);
        value.x = texture && texture->IsStraight();
      }
      SetVector(uniform.type, uniform.place, value);
    }
  }
}

void Renderer::SetBlend(Blend blend)
{
  if (blend == Blend::Opaque)
    return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  const GLenum over = blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
  glBlendFuncSeparate(blend == Blend::Alpha ? GL_SRC_ALPHA : GL_ONE, over, GL_ONE, over);
}

static void SetClip(const Rect& clip)
{
  if (clip.IsEmpty())
    return glDisable(GL_SCISSOR_TEST);
  // Like a drawn shape, a clip area contains the pixels whose centres lie inside.
  const auto round = [](float edge) { return int(std::ceil(edge - 0.5f)); };
  const int left = round(clip.x), bottom = round(clip.y);
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, round(clip.x + clip.width) - left, round(clip.y + clip.height) - bottom);
}

// Uploads the textures of the list before the first draw call: if a texture changes between two calls, some
// drivers first finish everything that was drawn so far. If the drawing is kept, also waits for textures that
// are still being read.
void Renderer::SendTextures(const DrawList& list, bool isKept)
{
  const auto sendOne = [isKept](const std::shared_ptr<Texture>& texture) {
    if (texture && isKept)
      AwaitTexture(*texture);
    if (texture)
      texture->Prepare();
  };
  const auto send = [&](const ShaderValues& values) {
    for (const auto& [name, texture] : values.m_textures)
      sendOne(texture);
  };
  for (const DrawList::Call& call : list.m_calls) {
    sendOne(call.state.texture);
    if (call.state.material)
      send(*call.state.material);
    send(call.values);
  }
}

void Renderer::Draw(const DrawList& list, const RenderTarget* target, Vec2Int size)
{
  SendTextures(list, target != nullptr);
  if (!target)
    m_screenSize = size;
  glBindVertexArray(m_vertexArray);
  SendBuffer(GL_ARRAY_BUFFER, m_vertexBuffer, std::span(list.m_vertices), GL_STREAM_DRAW);
  SendBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer, std::span(list.m_triangles), GL_STREAM_DRAW);
  glBindFramebuffer(GL_FRAMEBUFFER, target ? target->m_buffer : 0);
  glViewport(0, 0, size.x, size.y);
  if (list.m_isFilled) {
    glDisable(GL_SCISSOR_TEST);
    glClearColor(list.m_fill.r, list.m_fill.g, list.m_fill.b, list.m_fill.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  for (const DrawList::Call& call : list.m_calls)
    DrawCall(call, size, !target);
  if (const GLenum error = glGetError())
    Log::Error("OpenGL has reported error " + std::to_string(error));
}

void Renderer::DrawCall(const DrawList::Call& call, Vec2Int size, bool isOnScreen)
{
  const Material& material = call.state.material ? *call.state.material : m_common;
  const ShaderProgram& program = GetProgram(material);
  if (program.id == 0)
    return;
  NoteUse(call, material, isOnScreen);
  if (call.mesh)
    SendMesh(*call.mesh);
  else
    glBindVertexArray(m_vertexArray);
  glUseProgram(program.id);
  SetUniforms(program, call, material, size);
  SetBlend(material.GetBlend());
  SetClip(call.state.clip);
  glDrawElements(GL_TRIANGLES, call.mesh ? call.mesh->m_sent.indexCount : call.indexCount, GL_UNSIGNED_INT,
                 reinterpret_cast<void*>(call.firstIndex * sizeof(std::uint32_t)));
}

}  // namespace engine
