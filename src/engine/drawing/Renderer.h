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

// Draws DrawLists with OpenGL ES 3.0, and manages textures, meshes and shader programs in graphics memory.
// Only its static functions may be called on other threads than the main thread.
class Renderer {
public:
  Renderer();  // draws with the current OpenGL context
  ~Renderer();
  Renderer(const Renderer&) = delete;

  static Renderer* Get() { return s_current; }  // returns null if nothing is drawn in this run
  static void SetCurrent(Renderer* renderer) { s_current = renderer; }

  // Draws the list into a target, or into the window if the target is null. "size" is in pixels.
  void Draw(const DrawList& list, const RenderTarget* target, Vec2Int size);
  // Size of the window in pixels at the last Draw() into it; 0 x 0 without a window.
  Vec2Int GetScreenSize() const { return m_screenSize; }
  void Clear(const RenderTarget& target, Color color);
  Pixels Read(const RenderTarget& target, const RectInt& box);
  void Finish();  // waits until the driver has drawn everything, for benchmarks

  int GetLongestSide() const { return m_longestSide; }  // largest width and height of a texture, in pixels
  static unsigned MakeTexture(Vec2Int size, PixelFormat format, int levels, TextureFilter filter);
  // Creates a texture on the graphics thread, since the driver clears its memory, which can take longer than
  // a frame. The future isn't valid if there is no graphics thread.
  std::future<unsigned> MakeTextureSoon(Vec2Int size, PixelFormat format, int levels, TextureFilter filter);
  static void SetFilter(unsigned texture, int levels, TextureFilter filter);
  // Uploads pixels to a box of the texture. In memory, the rows start rowLength pixels apart.
  void SendPixels(unsigned texture, PixelFormat format, int level, const RectInt& box, const void* pixels,
                  int rowLength);
  void DeleteTexture(unsigned texture);
  // Returns a transparent texture, which is drawn in place of textures that aren't ready yet.
  unsigned GetNothing() const { return m_nothing; }
  static unsigned MakeTarget(unsigned texture);
  void DeleteTarget(unsigned target);
  void DeleteMesh(const Mesh& mesh);

  // Starts the graphics thread. Called after the first frame is visible.
  void StartThread();
  void BuildShadersAhead();  // builds some shader programs in advance; called once per frame

  // Returns the program for these keywords if it was compiled on the main thread for a draw call, or else 0.
  unsigned FindProgram(const std::string& shader, const std::vector<std::string>& keywords) const;
  // Stores a program that was built ahead, unless there is one for these keywords already. Returns the stored
  // one, and deletes the other.
  unsigned AddProgram(const std::string& shader, const std::vector<std::string>& keywords, unsigned program);
  static void SetVertexFormat();  // describes the struct Vertex to OpenGL, for the current vertex array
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

  // Shader programs. The key is the shader's name and its keywords, separated by spaces.
  std::map<std::string, ShaderProgram> m_programs;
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
