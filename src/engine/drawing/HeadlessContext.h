#pragma once

namespace engine {

// Makes an OpenGL ES 3.0 context current that needs no display. The context is created once and kept until
// the process ends, since creating one is slow. Returns false and logs an error if OpenGL ES 3.0 isn't
// available.
bool UseHeadlessContext();
void LeaveHeadlessContext();  // releases the context; needed before a window's context can become current

}  // namespace engine
