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

// The hubs are the events by which folders hear of one another: GameResponse says what has happened, UIBridge
// asks for something. A record of another folder is only named ahead here; who looks into it includes that
// folder's header. An event with After in its name is raised right after its twin, with the same record.
//
// Each hub lists its events once: declared for everybody, made where Hubs.cpp gives this word its other
// meaning.
#ifndef HUB_EVENT
#define HUB_EVENT extern
#endif
