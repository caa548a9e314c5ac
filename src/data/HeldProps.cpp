#include "data/HeldProps.h"

#include "data/ShowProxy.h"
#include "framework/GameStatus.h"

namespace vessa {

static int living = 0;

HeldProps::HeldProps()
{
  ++living;
}

HeldProps::~HeldProps()
{
  --living;
  ShowProxy* const shown = ShowProxy::Get();
  if (living == 0 && shown)
    shown->CatchUp();
}

bool HeldProps::AreThere()
{
  return living > 0 && !GameStatus::isInPainting;
}

}  // namespace vessa
