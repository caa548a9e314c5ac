#pragma once

#include <deque>
#include <future>
#include <string>
#include <vector>

#include "engine/drawing/GraphicsThread.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

class Renderer;

// A combination for which a driver builds machine code: a shader program, its blend mode, the kinds of
// textures that it reads, and whether it draws on the screen or into a texture.
struct ShaderUse {
  struct Read {
    PixelFormat format;
    Vec2Int size;  // size in pixels; drivers only distinguish whether it is a power of two
    int levels;
    TextureFilter filter;
  };
  std::string shader;
  std::vector<std::string> keywords;
  Blend blend = Blend::Alpha;
  bool isOnScreen = true;
  std::vector<Read> textures;

  std::string ToText() const;  // returns a line for assets/shaders/ahead.txt
  static ShaderUse FromText(const std::string& line);
};

// Builds shader programs on the graphics thread while the splash screen is visible, because the first use of
// a program can freeze the game for up to 0.2 seconds. assets/shaders/ahead.txt lists the programs. As
// drivers also keep data for each OpenGL context, the main thread then draws once with each program,
// invisibly, when the driver can read the program from its cache.
class ShadersAhead {
public:
  ShadersAhead(Renderer& renderer, GraphicsThread& thread);
  void Step();  // does the next piece of work; called once per frame

private:
  struct Planned {
    ShaderUse use;
    std::int64_t earliestFrame;  // number of the frame in which the main thread may first use the program
    unsigned program = 0;
  };
  void BuildNext();
  void UseNext();

  Renderer& m_renderer;
  GraphicsThread& m_thread;
  std::deque<Planned> m_waiting;
  std::future<unsigned> m_program;  // the program that is being built, for the first entry of m_waiting
  std::deque<Planned> m_built;
};

}  // namespace engine
