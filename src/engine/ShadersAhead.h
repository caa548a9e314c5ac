#pragma once

#include <deque>
#include <future>
#include <string>
#include <vector>

#include "engine/GraphicsThread.h"
#include "engine/Material.h"
#include "engine/Texture.h"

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
// something for each context. So the main thread uses each once, where nobody sees it: a little later, when
// the driver has written down what it has built and needs only to read it.
class ShadersAhead {
public:
  ShadersAhead(Renderer& renderer, GraphicsThread& thread);
  void Step();  // once a frame

private:
  void BuildNext();
  void UseNext();

  Renderer& m_renderer;
  GraphicsThread& m_thread;
  std::deque<ShaderUse> m_waiting;
  std::future<unsigned> m_program;  // of the first
  struct Built {
    ShaderUse use;
    unsigned program;
    std::int64_t frame;
  };
  std::deque<Built> m_built;
};

}  // namespace engine
