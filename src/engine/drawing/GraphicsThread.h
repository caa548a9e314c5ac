#pragma once

#include <functional>
#include <future>
#include <memory>

#include "engine/base/WorkQueue.h"

struct SDL_Window;

namespace engine {

// Speaks to the graphics beside the main thread, for what takes longer than a frame: textures and shader
// programs that it makes are the main thread's, too.
class GraphicsThread {
public:
  // Beside the context that is current here. Null where a program can have only one window.
  static std::unique_ptr<GraphicsThread> Start();
  ~GraphicsThread();
  GraphicsThread(const GraphicsThread&) = delete;

  // The result is there once the graphics have finished all that the work asked of them.
  std::future<unsigned> Run(std::function<unsigned()> work);

private:
  GraphicsThread() = default;

  SDL_Window* m_window = nullptr;  // never seen; not every driver gives a context without one
  void* m_context = nullptr;
  std::unique_ptr<WorkQueue> m_queue;
};

}  // namespace engine
