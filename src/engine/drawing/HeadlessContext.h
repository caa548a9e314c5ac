#pragma once

namespace engine {

// Makes an OpenGL ES 3.0 context current that needs no display. The process has one, which stays to its end,
// since the first one takes as long as hundreds of tests. False: the log tells why.
bool UseHeadlessContext();
void LeaveHeadlessContext();  // a window's context can't become current beside it

}  // namespace engine
