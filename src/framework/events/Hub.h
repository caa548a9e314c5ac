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

// Hubs are namespaces of events through which folders notify each other. GameResponse reports what has
// happened, UIBridge asks for an action. Records of other folders are only forward-declared in these headers,
// so include the folder's own header to read their members. An event with "After" in its name is raised right
// after the event of the same name without "After", with the same record.
//
// Each header lists its events once, marked HUB_EVENT: a declaration everywhere, except in Hubs.cpp, which
// redefines HUB_EVENT to create the events.
#ifndef HUB_EVENT
#define HUB_EVENT extern
#endif
