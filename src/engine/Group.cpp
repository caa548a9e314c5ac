#include "engine/Group.h"

namespace engine {

void Group::SetAlpha(float alpha)
{
  m_alpha = alpha;
}

}  // namespace engine
