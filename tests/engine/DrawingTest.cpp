#include <gtest/gtest.h>

#include <sstream>

#include "engine/animation/MeshRenderer.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/ShaderFile.h"
#include "engine/drawing/ShadersAhead.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Image.h"

using namespace engine;

namespace {

struct DrawingTest : testing::Test {
  // Adds a square to the world, 40 units wide.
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

TEST_F(DrawingTest, MeshesAreDrawnWhereTheCameraSeesThem)
{
  AddCamera();
  AddSquare({}, {1, 0, 0, 0.5f});
  const Pixels picture = app.Screenshot();
  EXPECT_EQ(At(picture, 30, 80), Color32(128, 0, 127));
  EXPECT_EQ(At(picture, 69, 119), Color32(128, 0, 127));
  EXPECT_EQ(At(picture, 29, 100), Color32(0, 0, 255));
  EXPECT_EQ(At(picture, 50, 120), Color32(0, 0, 255));
}

TEST_F(DrawingTest, MeshesAreDrawnByOrderThenByTreePosition)
{
  AddCamera();
  AddSquare({-20, 0}, {1, 0, 0, 1}, 1);
  AddSquare({0, 0}, {0, 1, 0, 1});
  AddSquare({20, 0}, {1, 1, 0, 1});
  const Pixels picture = app.Screenshot();
  EXPECT_EQ(At(picture, 40, 100), Color32(255, 0, 0));
  EXPECT_EQ(At(picture, 60, 100), Color32(255, 255, 0));
}

TEST_F(DrawingTest, CamerasDrawOnlyTheirLayersAndOnlyIntoTheirTarget)
{
  Camera& camera = AddCamera();
  const auto target = RenderTarget::Make(50, 50);
  camera.SetTarget(target);
  camera.m_layers = 1 << 3;
  AddSquare({-50, 0}, {1, 0, 0, 1}).GetObject().SetLayer(3);
  AddSquare({50, 0}, {1, 0, 0, 1});
  app.Step();
  const Pixels seen = target->Read();
  EXPECT_EQ(At(seen, 12, 25), Color32(255, 0, 0));
  EXPECT_EQ(At(seen, 37, 25), Color32(0, 0, 255)) << "another layer";
  EXPECT_EQ(At(app.Screenshot(), 25, 100), Color32(0, 0, 0)) << "nothing is left for the screen";
}

TEST_F(DrawingTest, UnchangedCanvasesOfTwoCamerasStayVisible)
{
  Camera& camera = AddCamera();
  camera.m_layers = 0;
  SceneObject& seen = Scenes::Root().AddChild("seen");
  seen.Add<Canvas>().SetCamera(&camera);
  SceneObject& screen = Scenes::Root().AddChild("screen");
  screen.Add<Canvas>();
  SceneObject& left = seen.AddChild("left");
  left.SetPosition({-270, 0});
  left.Add<Image>().SetColor({1, 0, 0, 1});
  screen.AddChild("middle").Add<Image>().SetColor({0, 1, 0, 1});
  for (int i = 0; i < 3; ++i) {
    const Pixels picture = app.Screenshot();
    EXPECT_EQ(At(picture, 25, 100), Color32(255, 0, 0));
    EXPECT_EQ(At(picture, 50, 100), Color32(0, 255, 0));
  }
}

TEST_F(DrawingTest, CanvasesFillTheRenderTargetOfTheirCamera)
{
  Camera& camera = AddCamera();
  camera.SetEnabled(false);
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  canvas.Add<Canvas>().SetCamera(&camera);
  SceneObject& half = canvas.AddChild("half");
  half.SetPlace({.anchorMin = {0.5f, 0}, .anchorMax = {1, 1}, .size = {}});
  half.Add<Image>();
  for (const Vec2Int size : {Vec2Int{60, 20}, Vec2Int{20, 60}}) {
    const auto target = RenderTarget::Make(size.x, size.y);
    camera.SetTarget(target);
    camera.Draw();
    const Pixels picture = target->Read();
    for (const int y : {0, size.y - 1}) {
      EXPECT_EQ(At(picture, size.x / 2, y), Color32(255, 255, 255));
      EXPECT_EQ(At(picture, size.x - 1, y), Color32(255, 255, 255));
      EXPECT_EQ(At(picture, size.x / 2 - 1, y), Color32(0, 0, 255));
    }
  }
}

TEST_F(DrawingTest, CameraEventsComeBeforeAndAfterDrawing)
{
  struct Listener : Tracked {
    std::string heard;
    void BeforeCull() { heard += "cull "; }
    void BeforeDraw() { heard += "draw "; }
    void AfterDraw() { heard += "drawn "; }
  } listener;
  Camera& camera = AddCamera();
  camera.onBeforeCull.Subscribe(&listener, &Listener::BeforeCull);
  camera.onBeforeDraw.Subscribe(&listener, &Listener::BeforeDraw);
  camera.onAfterDraw.Subscribe(&listener, &Listener::AfterDraw);
  app.Step();
  app.Screenshot();
  EXPECT_EQ(listener.heard, "cull draw drawn ");
}

TEST_F(DrawingTest, CameraConvertsPoints)
{
  Camera& camera = AddCamera();
  camera.GetObject().SetLocalPosition({10, 20, -50});
  camera.GetObject().SetScale(3);
  EXPECT_EQ(camera.WorldToScreen({10, 20, 7}), (Vec2{50, 100}));
  EXPECT_EQ(camera.ScreenToWorld({0, 0}), Vec3(-40, -80, 0));
  EXPECT_EQ(camera.WorldToViewport({60, 120, 0}), (Vec2{1, 1}));
}

TEST_F(DrawingTest, OnlyMarkedVerticesOfAMeshAreUploadedAgain)
{
  AddCamera();
  MeshRenderer& square = AddSquare({}, {1, 0, 0, 1});
  app.Screenshot();
  Mesh& mesh = *square.GetMesh();
  for (Vertex& vertex : mesh.vertices)
    vertex.color = Color32(0, 255, 0);
  mesh.MarkChanged(2, 2);  // marks only the two corners on the right
  const Pixels picture = app.Screenshot();
  EXPECT_GT(At(picture, 31, 100).r, 200);
  EXPECT_GT(At(picture, 68, 100).g, 200);
}

TEST_F(DrawingTest, RendererValuesOverrideMaterialAndGlobalValues)
{
  AddCamera();
  MeshRenderer& square = AddSquare({}, {1, 1, 1, 1});
  const auto white = std::make_shared<Texture>(1, 1), own = std::make_shared<Texture>(1, 1);
  white->GetPixels()->bytes = {255, 255, 255, 255};
  own->GetPixels()->bytes = {0, 255, 0, 255};
  const auto material = std::make_shared<Material>("ui");
  square.SetMaterial(material);
  Material::Global().SetTexture("_MainTex", own);
  EXPECT_EQ(At(app.Screenshot(), 50, 100), Color32(0, 255, 0));
  material->SetTexture("_MainTex", white);
  EXPECT_EQ(At(app.Screenshot(), 50, 100), Color32(255, 255, 255));
  square.Values().SetTexture("_MainTex", own);
  EXPECT_EQ(At(app.Screenshot(), 50, 100), Color32(0, 255, 0));
  material->SetKeyword("GREY", true);
  EXPECT_EQ(At(app.Screenshot(), 50, 100), Color32(150, 150, 150));
  EXPECT_TRUE(material->HasProperty("_MainTex"));
  EXPECT_FALSE(material->HasProperty("_Other"));
}

TEST_F(DrawingTest, ScreenIsRedrawnOnlyAfterAChange)
{
  AddCamera();
  MeshRenderer& square = AddSquare({}, {1, 0, 0, 1});
  const auto texture = std::make_shared<Texture>(8, 8);
  square.SetMaterial(std::make_shared<Material>("ui"));
  square.GetMaterial()->SetTexture("_MainTex", texture);

  DrawList last;
  unsigned changes = 0;
  const auto mustDraw = [&] {
    DrawList list;
    screen::List(list, {100, 200});
    const bool hasChanged = !(list == last) || changes != DrawList::CountChanges();
    last = list;
    changes = DrawList::CountChanges();
    return hasChanged;
  };
  EXPECT_TRUE(mustDraw());
  EXPECT_FALSE(mustDraw());
  const std::pair<const char*, std::function<void()>> causes[] = {
      {"a place",
       [&] {
         square.GetObject().SetPosition({1, 0});
       }},
      {"pixels",
       [&] {
         texture->MarkChanged({3, 3, 1, 1});
       }},
      {"a value", [&] { square.GetMaterial()->SetNumber("_Strength", 1); }},
      {"a vertex", [&] { square.GetMesh()->MarkChanged(0, 1); }},
      {"a new object", [&] {
         AddSquare({50, 50}, {0, 1, 0, 1});
       }}};
  for (const auto& [what, change] : causes) {
    change();
    EXPECT_TRUE(mustDraw()) << what;
    EXPECT_FALSE(mustDraw()) << what;
  }
  square.GetMaterial()->SetNumber("_Strength", 1);
  EXPECT_FALSE(mustDraw()) << "it has this value already";
}

TEST(PrebuiltShaders, ExistWithTheirKeywords)
{
  const Application app{{.drawing = Drawing::None}};
  std::istringstream lines(Resources::ReadBytes("shaders/ahead.txt").value());
  int count = 0;
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with('#') || line == "later")
      continue;
    ++count;
    const ShaderUse use = ShaderUse::FromText(line);
    EXPECT_EQ(use.ToText(), line);
    const ShaderFile& file = ShaderFile::Get(use.shader);
    EXPECT_FALSE(file.text.empty()) << line;
    for (const std::string& keyword : use.keywords)
      EXPECT_TRUE(file.keywords.contains(keyword)) << line;
  }
  EXPECT_GT(count, 10);
}
