#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/Camera.h"
#include "engine/MeshRenderer.h"
#include "engine/Scenes.h"

using namespace engine;

namespace {

struct DrawingTest : testing::Test {
  // A square of the world, 40 units wide.
  MeshRenderer& AddSquare(Vec2 position, Color color, int order = 0)
  {
    SceneObject& object = Scenes::Root().AddChild("square");
    object.SetPosition(position);
    auto& renderer = object.Add<MeshRenderer>();
    auto mesh = std::make_shared<Mesh>();
    mesh->AddQuad(Rect{-20, -20, 40, 40}, {0, 0, 1, 1}, color);
    renderer.SetMesh(mesh);
    renderer.SetOrder(order);
    return renderer;
  }
  Camera& AddCamera()
  {
    Camera& camera = Scenes::Root().AddChild("camera").Add<Camera>();
    camera.m_size = 100;
    camera.m_clears = true;
    camera.m_clearColor = {0, 0, 1, 1};
    return camera;
  }

  Application app{{.drawing = Drawing::Headless, .size = {100, 200}}};
};

Color32 At(const Pixels& picture, int x, int y)
{
  const std::uint8_t* const pixel = picture.At(x, y);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

}  // namespace

TEST_F(DrawingTest, MeshesLieWhereTheCameraSeesThem)
{
  AddCamera();
  AddSquare({}, {1, 0, 0, 0.5f});
  const Pixels picture = app.Screenshot();
  EXPECT_EQ(At(picture, 30, 80), Color32(128, 0, 127));
  EXPECT_EQ(At(picture, 69, 119), Color32(128, 0, 127));
  EXPECT_EQ(At(picture, 29, 100), Color32(0, 0, 255));
  EXPECT_EQ(At(picture, 50, 120), Color32(0, 0, 255));
}

TEST_F(DrawingTest, OrdersAreSortedAndEqualOnesFollowTheTree)
{
  AddCamera();
  AddSquare({-20, 0}, {1, 0, 0, 1}, 1);
  AddSquare({0, 0}, {0, 1, 0, 1});
  AddSquare({20, 0}, {1, 1, 0, 1});
  const Pixels picture = app.Screenshot();
  EXPECT_EQ(At(picture, 40, 100), Color32(255, 0, 0));
  EXPECT_EQ(At(picture, 60, 100), Color32(255, 255, 0));
}
