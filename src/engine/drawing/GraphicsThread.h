#pragma once

#include <functional>
#include <future>
#include <memory>

#include "engine/base/WorkQueue.h"

struct SDL_Window;

namespace engine {

// A second thread with an OpenGL context, for work that takes longer than a frame. Its textures and shader
// programs can also be used on the main thread.
class GraphicsThread {
public:
  // Starts a thread whose OpenGL context shares textures and programs with the current one. Returns null if
  // the driver allows only one window or context.
  static std::unique_ptr<GraphicsThread> Start();
  ~GraphicsThread();
  GraphicsThread(const GraphicsThread&) = delete;

  // Runs the work on the graphics thread. The result is ready when the driver has finished all commands of
  // the work.
  std::future<unsigned> Run(std::function<unsigned()> work);

private:
  GraphicsThread() = default;

  SDL_Window* m_window = nullptr;  // hidden window; some drivers need a window for each context
  void* m_context = nullptr;
  std::unique_ptr<WorkQueue> m_queue;
};

}  // namespace engine
