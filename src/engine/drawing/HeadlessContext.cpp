#include "engine/drawing/HeadlessContext.h"

#define EGL_NO_X11  // X11's headers would define macros with everyday names such as None
#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "engine/base/Log.h"

namespace engine {

namespace {

struct Context {
  EGLDisplay display = EGL_NO_DISPLAY;
  EGLContext context = EGL_NO_CONTEXT;
};

Context Make()
{
  const auto getDisplay =
      reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
  Context made;
  if (getDisplay)
    made.display = getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
  if (!eglInitialize(made.display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API))
    return {};
  const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT,
                           EGL_NONE};
  const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
  EGLConfig config = nullptr;
  EGLint count = 0;
  eglChooseConfig(made.display, wanted, &config, 1, &count);
  made.context = eglCreateContext(made.display, config, EGL_NO_CONTEXT, version);
  return made;
}

}  // namespace

static const Context& GetContext()
{
  static const Context context = Make();
  return context;
}

bool UseHeadlessContext()
{
  const auto& [display, context] = GetContext();
  const bool works =
      context != EGL_NO_CONTEXT && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
  if (!works)
    Log::Error("Nothing can be drawn: without a window, OpenGL ES 3.0 isn't available");
  return works;
}

void LeaveHeadlessContext()
{
  eglMakeCurrent(GetContext().display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
}

}  // namespace engine
