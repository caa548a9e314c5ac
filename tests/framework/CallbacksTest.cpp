#include <gtest/gtest.h>

#include "engine/base/Pool.h"
#include "engine/base/Random.h"
#include "engine/scene/Templates.h"
#include "framework/MainLoop.h"
#include "framework/events/Common.h"
#include "framework/pools/PoolEffect.h"
#include "framework/pools/PoolManager.h"
#include "framework/tasks/AsyncTaskHelper.h"
#include "framework/tasks/RoutineRunner.h"
#include "framework/time/TimeEventManager.h"

using namespace vessa;

namespace {

void Disturb();

// Waits for delayed callbacks of many kinds. They create and destroy callers at random, even the one that is
// being called.
class Caller : public Tracked {
public:
  Caller()
  {
    GameResponse::Common::onSecondTick.Subscribe(this, &Caller::OnSecond);
    eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &Caller::OnHalfSecond);
    const auto call = [this] { Called(); };
    RoutineRunner::DelayDoAction(this, Random::Range(0.0f, 0.3f), call);
    RoutineRunner::DelayDoActionOnMultiFrame(this, Random::Range(1, 9), call);
    AsyncTaskHelper::WaitUntil(
        this, [this] { return Random::Range(0, 9) == 0 && !m_isDead; }, call);
    RoutineRunner::DoRoutine(this, Work(this));
    m_info = RoutineRunner::CreateRoutine(Work(this));
    m_info->Start();
    Pool::Run([self = Ref<const Tracked>(this), call] { MainLoop::DispatchMainQueue(self, call); });
  }
  ~Caller() override { m_isDead = true; }

private:
  static Routine Work(Caller* self)
  {
    for (;;) {
      co_yield Frames{Random::Range(1, 9)};
      self->Called();
    }
  }
  void OnSecond() { Called(); }
  void OnHalfSecond() { Called(); }
  void Called()
  {
    EXPECT_FALSE(m_isDead);
    if (Random::Range(0, 10) == 0)
      Disturb();  // may destroy this object
  }

  std::unique_ptr<RoutineInfo> m_info;
  bool m_isDead = false;
};

class Sparkle : public PoolEffect {
public:
  void OnStop() override
  {
    PoolEffect::OnStop();
    Disturb();
  }

  REFLECT_FIELDS_FROM(Sparkle, PoolEffect)
};

std::vector<std::unique_ptr<Caller>> callers;
std::vector<Ref<IPoolObject>> pooledEffects;

template <class T>
T TakeAny(std::vector<T>& from)
{
  if (from.empty())
    return {};
  std::swap(from[Random::Range(0, int(from.size()))], from.back());
  T taken = std::move(from.back());
  from.pop_back();
  return taken;
}

SceneObject& AnyPlace()
{
  const auto& places = Scenes::Current().GetChildren();
  return places.size() < 5 ? Scenes::Current().AddChild("place")
                           : *places[Random::Range(0, int(places.size()))];
}

void PlayEffect()
{
  const Ref<IPoolObject> effect = PoolManager::Instance()->TakeOut("sparkle");
  if (!effect)
    return;
  pooledEffects.push_back(effect);
  effect->AttachedSceneObject().SetParent(AnyPlace());
  if (effect)
    dynamic_cast<Sparkle&>(*effect).Play();
}

void Disturb()
{
  switch (Random::Range(0, 9)) {
    case 0:
    case 1:
      TakeAny(callers);
      break;
    case 2:
    case 3:
      if (callers.size() < 50)
        callers.push_back(std::make_unique<Caller>());
      break;
    case 4:
      GameResponse::Common::onSecondTick.Raise();
      break;
    case 5:
      PlayEffect();
      break;
    case 6:
      if (const auto effect = TakeAny(pooledEffects))
        effect->PutBack();
      break;
    case 7:
      AnyPlace().DestroyNow();
      break;
    case 8:
      AnyPlace().SetActive(Random::Range(0, 2) == 0);
      break;
  }
}

TEST(Callbacks, NeverReachDestroyedObjects)
{
  for (int seed = 1; seed <= 20; ++seed) {
    SCOPED_TRACE(seed);
    {
      Application app;
      Random::Seed(seed);
      Templates::Register<Sparkle>();
      Templates::SetText("sparkle",
                         "<object name='sparkle' rect='left 0 9, top 0 9'>"
                         "<Sparkle maxCount='20' LifeTimeMax='0.1'/></object>");
      TimeEventManager::Instance()->RegistLoopTimer(AppEventType::Tick_HalfSecond, 50);
      for (int frame = 0; frame < 300; ++frame) {
        callers.push_back(std::make_unique<Caller>());
        Disturb();
        app.Step();
      }
      callers.clear();
      EXPECT_EQ(GameResponse::Common::onSecondTick.CountListeners(), 0);
    }
    pooledEffects.clear();
  }
}

}  // namespace
