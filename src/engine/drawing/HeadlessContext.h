#pragma once

namespace engine {

// Makes an OpenGL ES 3.0 context current that needs no display. It is created once and kept until the process
// ends, since creating one takes as long as hundreds of tests. Returns false and logs the reason if there is
// none.
bool UseHeadlessContext();
void LeaveHeadlessContext();  // releases the context; needed before a window's context can become current

}  // namespace engine
