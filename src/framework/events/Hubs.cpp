// Gives the events their storage, initialized before dynamic initializers run; defined after the
// includes, HUB_EVENT would leave them extern.
#define HUB_EVENT constinit

#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/EasterEgg.h"
#include "framework/events/Load.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Network.h"
#include "framework/events/Paint.h"
#include "framework/events/UI.h"
#include "framework/events/UIBridge.h"
