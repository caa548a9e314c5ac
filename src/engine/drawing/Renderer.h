#pragma once

#include <future>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "engine/drawing/DrawList.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/ShaderProgram.h"
#include "engine/drawing/ShadersAhead.h"

namespace engine {

// Draws lists through OpenGL ES 3.0, and keeps what lies on the graphics side. Nothing else speaks to it, but
// for those who make its context. For the main thread.
class Renderer {
public:
  Renderer();  // uses the context that is current
  ~Renderer();
  Renderer(const Renderer&) = delete;

  static Renderer* Get() { return s_current; }  // null without drawing
  static void SetCurrent(Renderer* renderer) { s_current = renderer; }

  // Null: the window's own pixels, of this size.
  void Draw(const DrawList& list, const RenderTarget* target, Vec2Int size);
  Vec2Int GetScreenSize() const { return m_screenSize; }  // of the window, as last drawn; 0 without one
  void Clear(const RenderTarget& target, Color color);
  Pixels Read(const RenderTarget& target, const RectInt& box);
  void Finish();  // waits until all is drawn, for benchmarks

  int GetLongestSide() const { return m_longestSide; }  // of a texture
  static unsigned MakeTexture(Vec2Int size, PixelFormat format, int levels, TextureFilter filter);
  // Beside the main thread, as the driver clears the memory: for a large texture that takes longer than a
  // frame has. Not valid: it can't be done.
  std::future<unsigned> MakeTextureSoon(Vec2Int size, PixelFormat format, int levels, TextureFilter filter);
  static void SetFilter(unsigned texture, int levels, TextureFilter filter);
  // The pixels of a box; in memory its rows are rowLength pixels apart.
  void SendPixels(unsigned texture, PixelFormat format, int level, const RectInt& box, const void* pixels,
                  int rowLength);
  void DeleteTexture(unsigned texture);
  unsigned GetNothing() const { return m_nothing; }  // a texture that leaves no trace
  static unsigned MakeTarget(unsigned texture);
  void DeleteTarget(unsigned target);
  void DeleteMesh(const Mesh& mesh);

  // For what takes long; once the player sees something.
  void StartThread();
  void BuildShadersAhead();  // a little each frame

  // Of those that were first used here; 0: none.
  unsigned FindProgram(const std::string& shader, const std::vector<std::string>& keywords) const;
  // Of two that are alike the older one stays.
  unsigned AddProgram(const std::string& shader, const std::vector<std::string>& keywords, unsigned program);
  static void SetVertexFormat();  // of Mesh.h's Vertex
  static void SetBlend(Blend blend);

private:
  void SendMesh(Mesh& mesh);
  static void SendTextures(const DrawList& list, bool isKept);
  void DrawCall(const DrawList::Call& call, Vec2Int size, bool isOnScreen);
  template <class List, class Value>
  static Value FindValue(const DrawList::Call& call, const Material& material, List list, int name,
                         const Value& standard);
  static std::shared_ptr<Texture> FindTexture(const DrawList::Call& call, const Material& material, int name);
  void SetUniforms(const ShaderProgram& program, const DrawList::Call& call, const Material& material,
                   Vec2Int size);
  ShaderProgram& GetProgram(const Material& material);
  void NoteUse(const DrawList::Call& call, const Material& material, bool isOnScreen);

  inline static Renderer* s_current = nullptr;

  std::map<std::string, ShaderProgram> m_programs;  // by shader and keywords
  unsigned m_vertexArray = 0, m_vertexBuffer = 0, m_indexBuffer = 0;
  unsigned m_white = 0, m_nothing = 0;
  int m_longestSide = 0;
  Vec2Int m_screenSize;
  Material m_common{"ui"};
  std::set<std::string> m_noted;
  std::unique_ptr<GraphicsThread> m_thread;
  std::unique_ptr<ShadersAhead> m_ahead;
};

}  // namespace engine
