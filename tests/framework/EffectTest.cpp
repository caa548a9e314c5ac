/*
 * Plays a pooled effect and checks that its object returns to the pool, whether its lifetime runs
 * out or something else ends it. The pool may hand out one object at a time, so a further TakeOut
 * shows whether the last one was released.
 */
#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "framework/PoolEffect.h"
#include "framework/PoolManager.h"

using namespace vessa;

namespace {

class Effects : public testing::Test {
protected:
  Effects()
  {
    Templates::Register<PoolEffect>();
    Templates::SetText("sparkle",
                       "<object name='sparkle' rect='left 0 10, top 0 10'><PoolEffect LifeTimeMax='2' "
                       "maxCount='1'/></object>");
  }

  BaseEffect* Play()
  {
    auto* const effect = dynamic_cast<BaseEffect*>(PoolManager::Instance()->TakeOut("sparkle"));
    if (effect) {
      effect->GetObject().SetParent(window);
      effect->Play();
    }
    return effect;
  }

  Application app;
  // Needs the application, so it must stay declared after app.
  SceneObject& window = Scenes::Current().AddChild("window");
};

}  // namespace

TEST_F(Effects, EndAfterTheirLifetime)
{
  BaseEffect* const effect = Play();
  ASSERT_TRUE(effect);
  EXPECT_FALSE(Play());
  // 19 steps of 0.1 s make 1.9 s, just short of the lifetime of 2 s.
  for (int i = 0; i < 19; ++i)
    app.Step(0.1f);
  EXPECT_TRUE(effect->IsPlaying());
  app.StepUntil([&] { return !effect->IsPlaying(); }, 0.2f);
  EXPECT_FALSE(effect->GetObject().IsActive());
  EXPECT_EQ(Play(), effect);
}

TEST_F(Effects, GoBackOnceHoweverTheyEnd)
{
  // Stopping twice, or hiding and showing the parent, must not return the object twice.
  const std::function<void(BaseEffect&)> endings[] = {
      [](BaseEffect& effect) {
        effect.Stop();
        effect.Stop();
      },
      [this](BaseEffect&) {
        window.SetActive(false);
        window.SetActive(true);
      },
      [](BaseEffect& effect) { effect.GetObject().DestroyNow(); },
      [](BaseEffect& effect) { dynamic_cast<IPoolObject&>(effect).PutBack(); },
      [this](BaseEffect&) { window.DestroyNow(); },
  };
  for (const auto& end : endings) {
    BaseEffect* const effect = Play();
    ASSERT_TRUE(effect);
    end(*effect);
    app.Step();
    EXPECT_TRUE(PoolManager::Instance()->TakeOut("sparkle")->PutBack());
  }
}
