/*
 * These tests cover three kinds of pools: ListPool for the memory of lists, PoolSet for objects
 * made from templates, and ObjPool for copies of a scene object. They take objects out, return or
 * destroy them, and compare pointers to tell reuse from new creation. PoolSet asks the component
 * Star for the sizes of its pool, so a test can change them in the template.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/pools/ListPool.h"
#include "framework/pools/ObjPool.h"
#include "framework/pools/PoolManager.h"

using namespace vessa;

namespace {

// A pooled object whose template sets the size of the pool.
class Star : public Component, public IPoolObject {
public:
  int PreInitCountInPool() const override { return m_preInit; }
  int IncreaseCountInPool() const override { return m_increase; }
  int MaxCountInPool() const override { return m_max; }
  SceneObject& AttachedSceneObject() override { return GetObject(); }

  // By default a pool starts with two objects, grows by one and stops at three. Attributes of the
  // template can override this, as increase='0' does in a test below.
  int m_preInit = 2, m_increase = 1, m_max = 3;

  REFLECT_FIELDS(Star, m_preInit, m_increase, m_max)
};

// Tests pools of objects that are made from the template "star" with a given component.
class PoolSetTest : public testing::Test {
protected:
  void UseTemplate(const std::string& component)
  {
    Templates::Register<Star>();
    Templates::SetText("star", "<object name='star' rect='left 0 10, top 0 10'>" + component + "</object>");
  }

  Application app;
  // Must stay below app, because its initializer needs the current scene. It is also destroyed
  // before app for the same reason.
  PoolSet pools{Scenes::Current().AddChild("holder")};
};

}  // namespace

TEST(ListPool, ReusesTheMemoryOfReturnedLists)
{
  const int* memory = nullptr;
  {
    // The inner block returns the list to the pool at its end. Only the address of its memory is
    // kept, for comparison.
    const auto list = ListPool<int>::Pop();
    list->assign(100, 7);
    memory = list->data();
  }
  const auto again = ListPool<int>::Pop();
  EXPECT_TRUE(again->empty());
  again->push_back(1);
  EXPECT_EQ(again->data(), memory);
  // The first list is still held by "again", so this one has to use other memory.
  EXPECT_NE(ListPool<int>::Pop()->data(), memory);
}

TEST_F(PoolSetTest, GrowsToItsLimitAndReusesObjects)
{
  UseTemplate("<Star/>");
  pools.PreInitPool("star");
  SceneObject& holder = *Scenes::Current().Find("pool_star");
  EXPECT_EQ(holder.GetChildren().size(), 2u);

  // Two objects exist already and the third makes the pool grow to its maximum, so the fourth
  // request below yields null.
  IPoolObject* const stars[] = {pools.TakeOut("star"), pools.TakeOut("star"), pools.TakeOut("star")};
  for (IPoolObject* const star : stars) {
    ASSERT_TRUE(star);
    EXPECT_TRUE(star->AttachedSceneObject().IsActiveInTree());
  }
  EXPECT_FALSE(pools.TakeOut("star"));

  SceneObject& object = stars[1]->AttachedSceneObject();
  object.SetParent(Scenes::Current());
  // Changes the parent, position, rotation and scale, because PutBack() must reset all of them for
  // the next user.
  object.SetPlace({.position = {3, 4, 5}, .rotation = {0, 0, 6}, .scale = {7, 7, 7}});
  EXPECT_TRUE(stars[1]->PutBack());
  EXPECT_FALSE(stars[1]->PutBack());
  EXPECT_FALSE(object.IsActive());
  EXPECT_EQ(object.GetParent(), &holder);
  EXPECT_EQ(object.GetLocalPosition(), Vec3());
  EXPECT_EQ(object.GetPlace().rotation, Vec3());
  EXPECT_EQ(object.GetScale(), Vec3(1, 1, 1));
  // The other two stars are still in use, so the returned one is the only one available.
  EXPECT_EQ(pools.TakeOut("star"), stars[1]);

  // After this, stars[0] counts as returned, and returning it once more fails.
  pools.PutBackAll();
  EXPECT_FALSE(stars[0]->PutBack());
  EXPECT_TRUE(pools.TakeOut("star"));
}

TEST_F(PoolSetTest, ReplacesDestroyedObjects)
{
  UseTemplate("<Star/>");
  SceneObject& window = Scenes::Current().AddChild("window");
  for (int i = 0; i < 3; ++i)
    pools.TakeOut("star")->AttachedSceneObject().SetParent(window);
  EXPECT_FALSE(pools.TakeOut("star"));
  // Destroys all three stars while they are in use. The pool must not count them towards its limit
  // any longer.
  window.DestroyNow();
  IPoolObject* const star = pools.TakeOut("star");
  ASSERT_TRUE(star);
  star->PutBack();
  // Here the star is destroyed while it lies free in the pool, which must not hand it out
  // afterwards.
  star->AttachedSceneObject().DestroyNow();
  app.Step();
  EXPECT_TRUE(pools.TakeOut("star"));
}

TEST_F(PoolSetTest, RejectsTemplatesThatCannotBePooled)
{
  // An empty component text gives a template without an IPoolObject, so it can't be pooled. An
  // object of the scene that has a Star can serve as a template itself.
  UseTemplate("");
  SceneObject& star = Scenes::Current().AddChild("inScene");
  star.Add<Star>();
  EXPECT_FALSE(pools.TakeOut("star"));
  EXPECT_FALSE(pools.TakeOut("missing"));
  EXPECT_TRUE(pools.TakeOut(star));
  EXPECT_FALSE(pools.TakeOut(""));
  // A rejected template must not leave an empty holder behind.
  EXPECT_FALSE(Scenes::Current().Find("pool_star"));
  UseTemplate("<Star increase='0'/>");
  EXPECT_FALSE(pools.TakeOut("star"));
}

TEST_F(PoolSetTest, RejectsObjectsOfOtherPools)
{
  UseTemplate("<Star/>");
  PoolSet others(Scenes::Current().AddChild("others"));
  IPoolObject* const star = others.TakeOut("star");
  EXPECT_FALSE(pools.PutBack(*star));
  EXPECT_TRUE(star->AttachedSceneObject().IsActive());
  EXPECT_TRUE(star->PutBack());
}

TEST(ObjPool, ReusesCopiesUnderTheirOldParent)
{
  Application app;
  ObjPool& pool = *ObjPool::Instance();
  SceneObject& original = Scenes::Current().AddChild("original");
  SceneObject& left = Scenes::Current().AddChild("left");
  SceneObject& right = Scenes::Current().AddChild("right");

  SceneObject* const copy = pool.Get(&original, &left);
  EXPECT_EQ(copy->GetParent(), &left);
  EXPECT_TRUE(pool.Release(copy));
  EXPECT_FALSE(copy->IsActive());
  EXPECT_FALSE(pool.Release(copy));
  EXPECT_FALSE(pool.Release(&right));
  // A free copy is reused even though another parent is requested, and it stays below its old one.
  // GetBelow() insists on the parent instead.
  EXPECT_EQ(pool.Get(&original, &right), copy);
  EXPECT_EQ(copy->GetParent(), &left);
  EXPECT_NE(pool.Get(&original, &right), copy);

  pool.Release(copy);
  // The free copy stays a child of "left". It isn't moved to "right".
  SceneObject* const other = pool.GetBelow(&original, right);
  EXPECT_NE(other, copy);
  EXPECT_EQ(other->GetParent(), &right);
  EXPECT_EQ(pool.GetBelow(&original, left), copy);

  pool.Release(copy);
  left.DestroyNow();
  // The free copy was destroyed together with "left", so the pool has to make a new one, which
  // gets the requested parent.
  EXPECT_EQ(pool.Get(&original, &right)->GetParent(), &right);
}
