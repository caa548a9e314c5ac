#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/Canvas.h"
#include "engine/ClipArea.h"
#include "engine/Group.h"
#include "engine/Image.h"
#include "engine/Input.h"
#include "engine/Scenes.h"

using namespace engine;

namespace {

struct CanvasTest : testing::Test {
  CanvasTest() { canvas.Add<Canvas>(); }

  // Around a point of the screen.
  SceneObject& AddImage(SceneObject& parent, const std::string& name, Vec2 center, Vec2 size)
  {
    SceneObject& object = parent.AddChild(name);
    object.SetSize(size);
    object.SetWorldPosition(center);
    object.Add<Image>();
    return object;
  }

  std::string TouchedAt(Vec2 point)
  {
    std::string names;
    for (const SceneObject* object : Input::FindAllTouched(point))
      names += object->name + " ";
    return names;
  }

  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
};

class Hole : public Component, public TouchFilter {
public:
  bool TakesTouch(Vec2 screenPoint) override { return screenPoint.x > 500; }
};

}  // namespace

TEST_F(CanvasTest, TopmostCanvasKeepsItsReferenceSizeOnEveryScreen)
{
  const struct {
    Vec2Int screen;
    Vec2 canvas;
  } cases[] = {{{1080, 1920}, {1080, 1920}},
               {{540, 960}, {1080, 1920}},
               {{1080, 2400}, {1080, 2400}},
               {{1536, 2048}, {1440, 1920}}};
  for (const auto& [screen, size] : cases) {
    const Application other({.size = screen});
    SceneObject& object = Scenes::Root().AddChild("canvas");
    Canvas& top = object.Add<Canvas>();
    EXPECT_EQ(object.GetRect().Size(), size);
    EXPECT_LT(Vec2(object.GetWorldCorners()[0]).Length(), 0.01f);
    EXPECT_LT((Vec2(object.GetWorldCorners()[2]) - Vec2(screen)).Length(), 0.01f);
    EXPECT_LT((top.ScreenToLocal(Vec2(screen), object) - size / 2).Length(), 0.01f);
  }
}

TEST_F(CanvasTest, TouchesGoFromTheTopThroughWhatLetsThemThrough)
{
  SceneObject& back = AddImage(canvas, "back", {540, 960}, {1000, 1000});
  SceneObject& list = canvas.AddChild("list");
  list.SetSize({200, 200});
  list.Add<ClipArea>();
  SceneObject& row = AddImage(list, "row", {540, 960}, {600, 100});
  AddImage(row, "icon", {540, 960}, {50, 50}).Add<Hole>();
  EXPECT_EQ(TouchedAt({520, 960}), "icon row back ");
  EXPECT_EQ(TouchedAt({490, 960}), "row back ") << "the filter says no";
  EXPECT_EQ(TouchedAt({700, 960}), "back ") << "outside the clip area";
  EXPECT_EQ(TouchedAt({1045, 960}), "");

  Group& group = row.Add<Group>();
  group.m_takesTouches = false;
  EXPECT_EQ(TouchedAt({520, 960}), "back ");
  group.m_takesTouches = true;
  back.Get<Image>()->m_takesTouches = false;
  EXPECT_EQ(TouchedAt({520, 960}), "icon row ");
  back.Get<Image>()->m_takesTouches = true;
  list.SetActive(false);
  EXPECT_EQ(TouchedAt({520, 960}), "back ");
}

TEST_F(CanvasTest, CanvasesAreTouchedByTheirOrder)
{
  SceneObject& popup = canvas.AddChild("popup");
  Canvas& layer = popup.Add<Canvas>();
  AddImage(popup, "a", {540, 960}, {100, 100});
  AddImage(canvas, "b", {540, 960}, {100, 100});
  EXPECT_EQ(TouchedAt({540, 960}), "a b ") << "equal orders keep the order of the tree";
  layer.SetOrder(-1);
  EXPECT_EQ(TouchedAt({540, 960}), "b a ");
}

TEST_F(CanvasTest, TurnedObjectsAreTouchedWhereTheyAreSeen)
{
  SceneObject& card = AddImage(canvas, "card", {540, 960}, {200, 200});
  card.SetRotation({0, 60, 0});  // half as wide
  EXPECT_EQ(TouchedAt({580, 960}), "card ");
  EXPECT_EQ(TouchedAt({600, 960}), "");
  card.SetRotation({0, 90, 0});
  EXPECT_EQ(TouchedAt({540, 960}), "");
  card.SetRotation({0, 0, 45});
  EXPECT_EQ(TouchedAt({670, 960}), "card ");
  EXPECT_EQ(TouchedAt({630, 1050}), "");
}
