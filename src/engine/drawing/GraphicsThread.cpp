#include "engine/drawing/GraphicsThread.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/base/Log.h"

namespace engine {

std::unique_ptr<GraphicsThread> GraphicsThread::Start()
{
  SDL_Window* const window = SDL_GL_GetCurrentWindow();
  const SDL_GLContext context = SDL_GL_GetCurrentContext();
  std::unique_ptr<GraphicsThread> thread(new GraphicsThread);
  thread->m_window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
  if (thread->m_window) {
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
    thread->m_context = SDL_GL_CreateContext(thread->m_window);
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
    SDL_GL_MakeCurrent(window, context);
  }
  if (!thread->m_context) {
    Log::Info(
        std::string("Textures are uploaded on the main thread, as there is no second OpenGL context: ") +
        SDL_GetError());
    return nullptr;
  }
  thread->m_queue = std::make_unique<WorkQueue>();
  thread->m_queue->Run([window = thread->m_window, context = thread->m_context] {
    if (SDL_GL_MakeCurrent(window, context) != 0)
      Log::Error(std::string("The graphics thread can't use its OpenGL context: ") + SDL_GetError());
  });
  return thread;
}

GraphicsThread::~GraphicsThread()
{
  if (m_queue)
    m_queue->Run([] {
      SDL_GL_MakeCurrent(nullptr, nullptr);
      SDL_TLSCleanup();  // SDL does this by itself only for threads that it has created
    });
  m_queue = nullptr;
  if (m_context)
    SDL_GL_DeleteContext(m_context);
  if (m_window)
    SDL_DestroyWindow(m_window);
}

std::future<unsigned> GraphicsThread::Run(std::function<unsigned()> work)
{
  const auto result = std::make_shared<std::promise<unsigned>>();
  m_queue->Run([work = std::move(work), result] {
    const unsigned made = work();
    glFinish();  // until the driver has finished, the main thread's context may not know the result
    result->set_value(made);
  });
  return result->get_future();
}

}  // namespace engine
