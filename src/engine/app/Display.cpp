#include "engine/app/Display.h"

#include <chrono>

#include "engine/drawing/HeadlessContext.h"
#include "engine/scene/Screen.h"

namespace engine {

Display::Display(RunOptions& options)
{
  if (options.drawing == Drawing::Window && (m_window = Window::Open(options))) {
    m_renderer = std::make_unique<Renderer>();
    Renderer::SetCurrent(m_renderer.get());
  }
  if (options.drawing == Drawing::Headless && UseHeadlessContext()) {
    // The renderer is kept until the process ends, like its OpenGL context.
    static Renderer* const renderer = new Renderer;
    Renderer::SetCurrent(renderer);
  }
}

Display::~Display()
{
  if (Renderer::Get() && !m_window)
    LeaveHeadlessContext();
  Renderer::SetCurrent(nullptr);
}

void Display::ReadEvents(Application& app)
{
  if (m_window)
    m_mustDraw |= m_window->ReadEvents(app);
}

void Display::Show()
{
  m_hasShown = false;
  m_wait = 0;
  if (!m_window)
    return;
  m_renderer->BuildShadersAhead();
  const Vec2Int size = m_window->GetPixelSize();
  screen::List(m_next, size);
  if (!m_mustDraw && size == m_shownSize && m_shownChanges == DrawList::CountChanges() && m_next == m_shown)
    return;
  m_renderer->Draw(m_next, nullptr, size);
  const auto drawn = std::chrono::steady_clock::now();
  m_window->Present();
  m_wait = std::chrono::duration<float>(std::chrono::steady_clock::now() - drawn).count();
  if (m_shownSize == Vec2Int())
    // Starts the graphics thread after the first frame, so that the frame isn't delayed.
    m_renderer->StartThread();
  std::swap(m_next, m_shown);
  m_shownSize = size;
  m_shownChanges = DrawList::CountChanges();
  m_mustDraw = false;
  m_hasShown = true;
}

Pixels Display::TakePicture(Vec2Int size)
{
  Renderer* const renderer = Renderer::Get();
  if (!renderer)
    return {};
  const auto target = RenderTarget::Temporary(size.x, size.y);
  DrawList list;
  screen::List(list, size);
  renderer->Draw(list, target.get(), size);
  return target->Read();
}

}  // namespace engine

#ifdef __SANITIZE_ADDRESS__
// Memory that system libraries keep for windows and drawing isn't a leak of this program. dlclose() does
// nothing here, because memory that only an unloaded library refers to would be reported as a leak.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions()
{
  return "leak:libdbus\nleak:/dri/\nleak:_dri.so\nleak:libgallium\n";
}
extern "C" const char* __lsan_default_options();
extern "C" const char* __lsan_default_options()
{
  return "print_suppressions=0";
}
extern "C" int dlclose(void*)
{
  return 0;
}
// Turns off a check that reads beyond the thread-local memory of a library, since it guesses the size of that
// memory.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options()
{
  return "intercept_tls_get_addr=0";
}
#endif
