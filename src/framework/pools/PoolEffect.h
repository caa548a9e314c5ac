#pragma once

#include "framework/pools/BaseEffect.h"
#include "framework/pools/IPoolObject.h"

namespace vessa {

// An effect that returns to its pool when it has ended.
class PoolEffect : public BaseEffect, public IPoolObject {
public:
  int PreInitCountInPool() const override { return m_preInitCount; }
  int IncreaseCountInPool() const override { return m_increaseCount; }
  int MaxCountInPool() const override { return m_maxCount; }
  SceneObject& AttachedSceneObject() override { return GetObject(); }

protected:
  void OnStop() override { PutBack(); }

private:
  int m_preInitCount = 1;
  int m_increaseCount = 1;
  int m_maxCount = -1;

  REFLECT_FIELDS_FROM(PoolEffect, BaseEffect, m_preInitCount, m_increaseCount, m_maxCount)
};

}  // namespace vessa
