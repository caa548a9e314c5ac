#include "engine/base/Ref.h"

namespace engine {

Tracked::~Tracked()
{
  EndLife();
  Release(m_life);
}

void Tracked::Release(Life* life)
{
  if (--life->holders == 0)
    delete life;
}

}  // namespace engine
