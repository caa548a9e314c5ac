#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "framework/Engine.h"

// Hubs are namespaces of events through which folders notify each other. GameResponse is mostly about the
// game's data and the open painting, UIBridge about screens and buttons. Records of other folders are only
// forward-declared in these headers, so include the folder's own header to read their members. If two events
// differ only by "After" in their names, the one with "After" is raised second.
//
// Each header lists its events once, marked HUB_EVENT: a declaration everywhere, except in Hubs.cpp, which
// redefines HUB_EVENT to create the events.
#ifndef HUB_EVENT
#define HUB_EVENT extern
#endif
