#pragma once

#include <chrono>
#include <deque>
#include <future>
#include <string>
#include <vector>

#include "engine/drawing/GraphicsThread.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

class Renderer;

// What a driver builds machine code for: a program together with what it reads and where it draws.
struct ShaderUse {
  struct Read {
    PixelFormat format;
    Vec2Int size;  // only whether it is a power of two counts
    int levels;
    TextureFilter filter;
  };
  std::string shader;
  std::vector<std::string> keywords;
  Blend blend = Blend::Alpha;
  bool isOnScreen = true;
  std::vector<Read> textures;

  std::string ToText() const;  // a line of assets/shaders/ahead.txt
  static ShaderUse FromText(const std::string& line);
};

// Building a program at its first use takes up to a fifth of a second, in which nothing would move. So those
// that every player needs are built beside the main thread while the splash shows. Drivers also keep
// something for each context. So the main thread uses each once, where nobody sees it, when the driver needs
// only to read what it has built: at once if an earlier game has built it, else a little later.
class ShadersAhead {
public:
  ShadersAhead(Renderer& renderer, GraphicsThread& thread);
  void Step();  // once a frame

private:
  struct Planned {
    ShaderUse use;
    std::int64_t earliestFrame;  // in which the main thread uses it
    unsigned program = 0;
  };
  void BuildNext();
  void UseNext();

  Renderer& m_renderer;
  GraphicsThread& m_thread;
  std::deque<Planned> m_waiting;
  std::future<unsigned> m_program;  // of the first
  std::chrono::steady_clock::time_point m_begin;
  std::deque<Planned> m_built;
};

}  // namespace engine
