#include "data/HeldProps.h"

#include "data/ShowProxy.h"
#include "framework/GameStatus.h"

namespace vessa {

static int living = 0, livingWhilePainting = 0;

HeldProps::HeldProps(bool whilePainting) : m_whilePainting(whilePainting)
{
  ++living;
  livingWhilePainting += whilePainting;
}

HeldProps::~HeldProps()
{
  --living;
  livingWhilePainting -= m_whilePainting;
  ShowProxy* const shown = ShowProxy::Get();
  if (living == 0 && shown)
    shown->CatchUp();
}

bool HeldProps::AreThere()
{
  return livingWhilePainting > 0 || (living > 0 && !GameStatus::isInPainting);
}

}  // namespace vessa
