#include <gtest/gtest.h>

#include "engine/animation/MeshRenderer.h"
#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/Group.h"
#include "engine/scene/Scenes.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"

using namespace engine;

namespace {

struct CanvasTest : testing::Test {
  CanvasTest() { canvas.Add<Canvas>(); }

  // Adds an image whose middle is at the given point of the screen.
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

// Lets its object take touches only on the right side of x = 500.
class Hole : public Component, public TouchFilter {
public:
  bool TakesTouch(Vec2 screenPoint) override { return screenPoint.x > 500; }
};

}  // namespace

TEST_F(CanvasTest, FillsScreensOfAnyShape)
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

TEST_F(CanvasTest, TouchesSkipFilteredClippedAndInactiveObjects)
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

TEST_F(CanvasTest, TouchesReachTheCanvasWithTheHighestOrderFirst)
{
  SceneObject& popup = canvas.AddChild("popup");
  Canvas& layer = popup.Add<Canvas>();
  AddImage(popup, "a", {540, 960}, {100, 100});
  AddImage(canvas, "b", {540, 960}, {100, 100});
  EXPECT_EQ(TouchedAt({540, 960}), "a b ") << "equal orders keep the order of the tree";
  layer.SetOrder(-1);
  EXPECT_EQ(TouchedAt({540, 960}), "b a ");
}

TEST_F(CanvasTest, RotatedObjectsAreTouchedWhereTheyAreSeen)
{
  SceneObject& card = AddImage(canvas, "card", {540, 960}, {200, 200});
  card.SetRotation({0, 60, 0});  // seen at this angle, the card is half as wide
  EXPECT_EQ(TouchedAt({580, 960}), "card ");
  EXPECT_EQ(TouchedAt({600, 960}), "");
  card.SetRotation({0, 90, 0});
  EXPECT_EQ(TouchedAt({540, 960}), "");
  card.SetRotation({0, 0, 45});
  EXPECT_EQ(TouchedAt({670, 960}), "card ");
  EXPECT_EQ(TouchedAt({630, 1050}), "");
}

namespace {

struct CanvasDrawingTest : testing::Test {
  CanvasDrawingTest() { canvas.Add<Canvas>(); }

  SceneObject& AddSquare(SceneObject& parent, Vec2 position, float size)
  {
    SceneObject& object = parent.AddChild("square");
    object.SetPosition(position);
    object.SetSize({size, size});
    return object;
  }
  int RedAt(int x, int y) { return app.Screenshot().At(x, y)[0]; }

  // The canvas is 1080 units wide, so one pixel of the screenshot covers 10 units.
  Application app{{.drawing = Drawing::Headless, .size = {108, 192}}};
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
};

}  // namespace

TEST_F(CanvasDrawingTest, GroupsFadeImagesAndMeshes)
{
  SceneObject& window = canvas.AddChild("window");
  Group& group = window.Add<Group>();
  AddSquare(window, {-200, 0}, 200).Add<Image>();
  const auto mesh = std::make_shared<Mesh>();
  mesh->AddQuad(Rect{-100, -100, 200, 200}, {0, 0, 1, 1}, Color());
  AddSquare(window, {200, 0}, 200).Add<MeshRenderer>().SetMesh(mesh);
  EXPECT_EQ(RedAt(34, 96), 255);
  EXPECT_EQ(RedAt(74, 96), 255);
  group.SetAlpha(0.4f);
  EXPECT_EQ(RedAt(34, 96), 102);
  EXPECT_EQ(RedAt(74, 96), 102);
  window.AddChild("inner").Add<Group>().SetAlpha(0.5f);
  AddSquare(*window.Find("inner"), {0, 0}, 100).Add<Image>();
  EXPECT_EQ(RedAt(54, 96), 51);
  group.SetAlpha(0);
  EXPECT_EQ(RedAt(34, 96), 0);
}

TEST_F(CanvasDrawingTest, ImagesHaveRoundCornersAndAreClipped)
{
  Image& image = AddSquare(canvas, {0, 0}, 400).Add<Image>();  // fills the columns 34 to 73
  image.SetRadius(200);
  EXPECT_EQ(RedAt(54, 96), 255);
  EXPECT_EQ(RedAt(36, 96), 255);
  EXPECT_EQ(RedAt(38, 80), 0);
  EXPECT_NEAR(RedAt(39, 82), 175, 40) << "the edge is smooth";
  EXPECT_EQ(RedAt(35, 77), 0);
  SceneObject& frame = AddSquare(canvas, {0, 0}, 200);  // fills the columns 44 to 63
  frame.Add<ClipArea>();
  image.GetObject().SetParent(frame);
  EXPECT_EQ(RedAt(44, 96), 255);
  EXPECT_EQ(RedAt(43, 96), 0);
}

// The edges lie in the middle of a pixel. If clip areas and images were rounded differently, a line of a
// clipped object would stay visible beside an image that should cover it.
TEST_F(CanvasDrawingTest, ClipAreasEndWhereImagesEnd)
{
  const auto getRow = [&] {
    std::vector<int> row;
    for (int x = 40; x < 70; ++x)
      row.push_back(RedAt(x, 96));
    return row;
  };
  SceneObject& image = AddSquare(canvas, {5, 0}, 200);
  image.Add<Image>();
  const std::vector<int> plain = getRow();
  image.DestroyNow();
  SceneObject& frame = AddSquare(canvas, {5, 0}, 200);
  frame.Add<ClipArea>();
  AddSquare(frame, {0, 0}, 400).Add<Image>();
  EXPECT_EQ(getRow(), plain);
}

TEST_F(CanvasDrawingTest, DeactivatedImagesDisappear)
{
  SceneObject& square = AddSquare(canvas, {0, 0}, 100);
  square.Add<Image>();
  EXPECT_EQ(RedAt(54, 96), 255);
  square.SetActive(false);
  EXPECT_EQ(RedAt(54, 96), 0);
}

TEST_F(CanvasDrawingTest, TextLooksTheSameAfterTheGlyphAtlasWasFull)
{
  std::string characters;
  for (char32_t code = 0x4E00; code < 0x4E50; ++code)
    characters += {char(0xE0 | code >> 12), char(0x80 | (code >> 6 & 63)), char(0x80 | (code & 63))};
  Text& text = AddSquare(canvas, {0, 0}, 1000).Add<Text>();
  text.SetText(characters);
  text.SetSize(90);
  app.Step();
  const std::string expected = EncodePng(app.Screenshot());
  const unsigned version = GlyphAtlas::GetVersion();
  canvas.SetScale(1);
  for (float size = 90; size < 120; size += 3) {
    text.SetSize(size);
    app.Step();
    app.Screenshot();
  }
  EXPECT_NE(GlyphAtlas::GetVersion(), version) << "it was emptied";
  canvas.SetScale(0.1f);
  text.SetSize(90);
  app.Step();
  app.Step();  // text is drawn in its exact size only once the size has stayed the same for a frame
  EXPECT_TRUE(EncodePng(app.Screenshot()) == expected);
}

TEST_F(CanvasDrawingTest, BatchingKeepsTheOrderOfOverlappingImages)
{
  // a single pixel, which the next line makes red
  const auto texture = std::make_shared<Texture>(Pixels(1, 1));
  *reinterpret_cast<std::uint32_t*>(texture->GetPixels()->At(0, 0)) = 0xFF0000FF;
  // White, red and white squares over one another, and a white one beside them.
  AddSquare(canvas, {0, 0}, 400).Add<Image>();
  AddSquare(canvas, {0, 0}, 200).Add<TextureImage>().SetTexture(texture);
  AddSquare(canvas, {0, 0}, 100).Add<Image>();
  AddSquare(canvas, {0, 600}, 100).Add<Image>();
  const Pixels picture = app.Screenshot();
  EXPECT_EQ(picture.At(38, 96)[1], 255);
  EXPECT_EQ(picture.At(46, 96)[1], 0);
  EXPECT_EQ(picture.At(54, 96)[1], 255);
  EXPECT_EQ(picture.At(54, 156)[1], 255);
}
