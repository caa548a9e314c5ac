/*
 * These tests follow pooled effects from PoolManager::TakeOut() through Play() to their end and
 * back into the pool. The first ones use small templates to check the lifetime, the last particle,
 * and various ways to end an effect. The final test lets effects disturb each other from within
 * their own callbacks, then counts whether the pool can still hand out its full number.
 */
#include <gtest/gtest.h>

#include "engine/animation/Particles.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/pools/PoolEffect.h"
#include "framework/pools/PoolManager.h"

using namespace vessa;

namespace {

// Offers a template whose pool holds a single effect. A second TakeOut() therefore succeeds only
// after the first effect has come back or has been destroyed.
class PoolEffectTest : public testing::Test {
protected:
  PoolEffectTest()
  {
    Templates::Register<PoolEffect>();
    Templates::SetText("sparkle",
                       "<object name='sparkle' rect='left 0 10, top 0 10'><PoolEffect LifeTimeMax='2' "
                       "maxCount='1'/></object>");
  }

  BaseEffect* Play()
  {
    // The pool returns null when its limit is reached, and the cast passes that on, so Play()
    // returns null as well.
    auto* const effect = dynamic_cast<BaseEffect*>(PoolManager::Instance()->TakeOut("sparkle"));
    if (effect) {
      effect->GetObject().SetParent(window);
      effect->Play();
    }
    return effect;
  }

  Application app;
  SceneObject& window = Scenes::Current().AddChild("window");
};

}  // namespace

TEST_F(PoolEffectTest, EndsAfterItsLifetime)
{
  BaseEffect* const effect = Play();
  ASSERT_TRUE(effect);
  EXPECT_FALSE(Play());
  // Nineteen steps of 0.1 seconds make 1.9 seconds, just short of the lifetime of 2. The 0.2
  // seconds allowed below reach past it.
  for (int i = 0; i < 19; ++i)
    app.Step(0.1f);
  EXPECT_TRUE(effect->IsPlaying());
  app.StepUntil([&] { return !effect->IsPlaying(); }, 0.2f);
  EXPECT_FALSE(effect->GetObject().IsActive());
  // The pool has room for one object, so getting the same pointer shows that the effect was
  // returned and not replaced.
  EXPECT_EQ(Play(), effect);
}

TEST_F(PoolEffectTest, EndsWithItsLastParticle)
{
  const auto make = [](const std::string& name, const std::string& loops) {
    Templates::SetText(
        name, "<object name='" + name +
                  "' rect='left 0 10, top 0 10'><PoolEffect/><object name='glow' rect='fill 0 0, fill 0 0'>"
                  "<Particles burst='1' duration='0.5' lifetime='1 1' startColor='#ffffff80' loops='" +
                  loops + "'/></object></object>");
    auto* const effect = dynamic_cast<BaseEffect*>(PoolManager::Instance()->TakeOut(name));
    effect->Play();
    return effect;
  };
  BaseEffect* const once = make("once", "false");
  BaseEffect* const forever = make("forever", "true");
  // The single particle lives for 1 second, longer than the emission of 0.5. At 0.7 seconds it is
  // still alive. The 5 seconds of pause don't count, so 0.2 more make 0.9, and the last step of 1
  // second goes past its end.
  StepFor(app, 0.7f);
  EXPECT_TRUE(once->IsPlaying());
  once->Pause();
  StepFor(app, 5);
  EXPECT_TRUE(once->GetObject().IsActive());
  once->Play();
  StepFor(app, 0.2f);
  EXPECT_TRUE(once->IsPlaying());
  StepFor(app, 1);
  EXPECT_FALSE(once->IsPlaying());
  EXPECT_TRUE(forever->IsPlaying());

  forever->SetColor({1, 0, 0, 1});
  // SetColor() passes alpha 1, but the particles keep the alpha of their template, where
  // hexadecimal 80 is 128.
  const Color color = forever->GetObject().GetAllBelow<Particles>()[0]->GetStartColor();
  EXPECT_EQ(Color32(color), Color32(255, 0, 0, 128));
}

TEST_F(PoolEffectTest, ReturnsToItsPoolHoweverItEnds)
{
  // Each ending must leave the pool able to hand out an effect, whether the old one was returned
  // or destroyed. Destroying the window has to come last, because Play() puts each new effect into
  // it.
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

namespace {

void DisturbTheEffects();

// An effect whose callbacks take out, return and destroy effects at random.
class BusyEffect : public PoolEffect {
public:
  // The callbacks call DisturbTheEffects(), which can trigger further callbacks, so an effect may
  // be destroyed or returned while one of its own methods is still running.
  void OnSpawn() override { DisturbTheEffects(); }
  void OnUnspawn() override { DisturbTheEffects(); }

private:
  void OnPlay() override { DisturbTheEffects(); }
  void OnStop() override
  {
    DisturbTheEffects();
    PoolEffect::OnStop();
  }

  REFLECT_FIELDS_FROM(BusyEffect, PoolEffect)
};

// Keeps references to effects that may have been destroyed since, so an entry can yield null and
// the users check for it.
std::vector<Ref<BusyEffect>> effects;
int depth = 0;

// Adds a window per call until there are four. The list is never empty when one is picked.
SceneObject& AnyWindow()
{
  const auto& windows = Scenes::Current().GetChildren();
  if (windows.size() < 4)
    Scenes::Current().AddChild("window");
  return *windows[Random::Range(0, int(windows.size()))];
}

void DisturbTheEffects()
{
  // Limits the nesting of callbacks, since each action can cause more of them. A third of the
  // calls do nothing even below the limit.
  if (depth > 4 || Random::Range(0, 3) == 0)
    return;
  ++depth;
  BusyEffect* const effect = effects.empty() ? nullptr : effects[Random::Range(0, int(effects.size()))].Get();
  // Taking out and playing a new effect covers three of the eight values, so that enough effects
  // are in use for the other five actions.
  switch (Random::Range(0, 8)) {
    case 0:
      AnyWindow().DestroyNow();
      break;
    case 1:
      AnyWindow().SetActive(Random::Range(0, 2));
      break;
    case 2:
      effect ? effect->GetObject().DestroyNow() : void();
      break;
    case 3:
      effect ? effect->Stop() : void();
      break;
    case 4:
      effect ? void(effect->PutBack()) : void();
      break;
    default:
      if (auto* const taken = dynamic_cast<BusyEffect*>(PoolManager::Instance()->TakeOut("busy"))) {
        // SetParent() can run callbacks that destroy this very effect. The reference then becomes
        // null, which the check before Play() relies on.
        const Ref<BusyEffect> mine = taken;
        effects.push_back(mine);
        mine->GetObject().SetParent(AnyWindow());
        if (mine)
          mine->Play();
      }
  }
  --depth;
}

}  // namespace

TEST(PoolEffectCallbacks, MayPlayAndDestroyOtherEffects)
{
  Templates::Register<BusyEffect>();
  for (int seed = 1; seed <= 20; ++seed) {
    SCOPED_TRACE(seed);
    Application app;
    Random::Seed(seed);
    Templates::SetText("busy",
                       "<object name='busy' rect='left 0 10, top 0 10'>"
                       "<BusyEffect LifeTimeMax='0.05' maxCount='20'/></object>");
    for (int frame = 0; frame < 200; ++frame) {
      DisturbTheEffects();
      app.Step();
    }
    // After all windows are destroyed, all twenty effects must be available again.
    for (const auto& window : Scenes::Current().GetChildren())
      window->SetActive(true);
    // A depth above 4 turns DisturbTheEffects() off. Otherwise the callbacks during the cleanup
    // would add windows and take out effects again.
    depth = 100;
    while (!Scenes::Current().GetChildren().empty())
      Scenes::Current().GetChildren().front()->DestroyNow();
    int count = 0;
    // Taken effects are not put back, so the loop ends at the limit of the pool, which is
    // maxCount='20'.
    while (PoolManager::Instance()->TakeOut("busy"))
      ++count;
    EXPECT_EQ(count, 20);
    depth = 0;
    effects.clear();
  }
}
