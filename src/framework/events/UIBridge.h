#pragma once

// All topics at once. New code includes those that it uses.
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Painting.h"
#include "framework/events/Rewards.h"
#include "framework/events/Screens.h"
#include "framework/events/Settings.h"
