/*
 * Builds small pages from template text and checks what effect components do to an image or a
 * text. Shader effects are judged by the values and keywords of the material that the graphic
 * shows, in many cases after app.Step() has given the components a frame. Effects on letters are
 * tested without a frame: a test fills a Mesh by hand, passes it to ChangeMesh and compares the
 * vertices. Make supplies the object under test, whose rect of 600 x 100 units enters several
 * expected numbers.
 */
#include "engine/scene/Scenes.h"
#include "tests/ui/WindowTest.h"
#include "ui/effects/GlyphEffects.h"
#include "ui/effects/UIColorEffects.h"
#include "ui/effects/UIFlowLight.h"
#include "ui/effects/UIGradient.h"
#include "ui/effects/UIGray.h"
#include "ui/effects/UIShapeEffects.h"
#include "ui/texts/TextLayoutEffects.h"

using namespace vessa;

namespace {

struct EffectsTest : WindowTest {
  // Puts `components` inside the object "it" and `more` beside it, as further children of the
  // page. A second call in the same test replaces the text of the template, and Find searches just
  // the page made last, so it can't return an "it" from an earlier call.
  SceneObject& Make(const std::string& components, const std::string& more = "")
  {
    Templates::SetText(
        "page", "<object rect='fill'><Canvas/><object name='it' rect='center 600, middle 100'>" + components +
                    "</object>" + more + "</object>");
    return *Templates::Make("page", Scenes::Root())->Find("it");
  }
};

// Adds a letter that is 20 wide and 40 high, centred at `middle`.
void AddLetter(Mesh& mesh, Vec2 middle)
{
  // The texture rect runs from 0.25 to 0.5 across and from 0.5 to 0.75 upwards. The outline test
  // relies on these numbers and on the letter's size.
  mesh.AddQuad({middle.x - 10, middle.y - 20, 20, 40}, {0.25f, 0.5f, 0.25f, 0.25f}, Color());
}

Vec2 MiddleOf(const Mesh& mesh, int letter)
{
  // Vertices 0 and 2 of a letter are opposite corners, so their mean is the centre even after the
  // letter has been turned.
  return (Vec2(mesh.vertices[4 * letter].position) + Vec2(mesh.vertices[4 * letter + 2].position)) / 2;
}

}  // namespace

TEST_F(EffectsTest, ShadersGetTheValuesOfTheirComponents)
{
  // In the last row, _Aspect follows from the rect of 600 x 100: 600 / 100 = 6 and 100 / 600 =
  // 1/6. The two rows before it differ on purpose: a width on layer1 reaches the shader, but a
  // width on layer2 alone leaves _FlowLightWidth_2 at 0.
  const struct {
    const char *components, *value;
    Vec4 expected;
  } cases[] = {
      {"<UIHSV Hue='0.4'/>", "_H", {0.4f}},
      {"<UIHSV/>", "_S", {1}},
      {"<UIToColor Amount='0.5' TargetColor='#ff0000'/>", "_ToColor", {1, 0, 0, 1}},
      {"<CircleImage inversion='true'/>", "_Inversion", {1}},
      {"<CircleImage/>", "_OffsetW", {1}},
      {"<UIMask><RectMask left='0.2' right='0.8' up='0.9' down='0.1'/></UIMask>",
       "_RectMask",
       {0.2f, 0.8f, 0.9f, 0.1f}},
      {"<UIFlowLightProcedural><layer1 width='0.2'/></UIFlowLightProcedural>", "_FlowLightWidth_1", {0.2f}},
      {"<UIFlowLightProcedural><layer2 width='0.2'/></UIFlowLightProcedural>", "_FlowLightWidth_2", {0}},
      {"<UIFlowLightProceduralOverlay/>", "_Aspect", {6, 1 / 6.0f, 1, 1}},
  };
  for (const auto& [components, value, expected] : cases) {
    const SceneObject& object = Make(std::string("<Image/>") + components);
    app.Step();
    EXPECT_EQ(object.Get<Image>()->GetMaterial()->GetVector(value), expected) << components;
  }
}

TEST_F(EffectsTest, ValuesStayWithinTheirBounds)
{
  const SceneObject& object = Make("<Image/><UIHSV/><CircleImage/><UIFillAmount/>");
  auto& hsv = *object.Get<UIHSV>();
  // The hue is clamped, not wrapped around: 1.7 becomes 1 instead of 0.7, and -0.2 becomes 0
  // instead of 0.8.
  hsv.SetHue(1.7f);
  EXPECT_EQ(hsv.GetHsvColor().H, 1);
  hsv.SetHue(-0.2f);
  EXPECT_EQ(hsv.GetHsvColor().H, 0);
  auto& circle = *object.Get<CircleImage>();
  circle.SetRadius(0.9f);
  circle.SetSmooth(0.5f);
  EXPECT_EQ(circle.GetRadius(), 0.708f);
  EXPECT_EQ(circle.GetSmooth(), 0.01f);
  object.Get<UIFillAmount>()->SetAmount(-1, 3);
  EXPECT_EQ(object.Get<UIFillAmount>()->GetFillAmount(), 1);
}

TEST_F(EffectsTest, GreyImagesKeepTheirRoundCorners)
{
  // The outcome mustn't depend on the order in which the components are added, nor on a colour
  // replacement between them. The graphic has to show the material of UICornerRadius with greyness
  // as a keyword on it, as a separate grey material would lose the corners.
  for (const char* order :
       {"<UIGray/><UICornerRadius/>", "<UICornerRadius/><UIColorReplacement/><UIGray/>"}) {
    const SceneObject& object = Make(std::string("<TextureImage/>") + order);
    const auto& corners = *object.Get<UICornerRadius>();
    app.Step();
    const auto& shown = object.Get<Graphic>()->GetMaterial();
    EXPECT_EQ(shown, corners.GetMaterial()) << order;
    EXPECT_TRUE(shown->HasKeyword("GREY")) << order;
    // No frame passes before the checks, so the keyword has to disappear within this call.
    object.Get<UIGray>()->SetUseGray(false);
    EXPECT_EQ(shown, corners.GetMaterial()) << order;
    EXPECT_FALSE(shown->HasKeyword("GREY")) << order;
  }
  const SceneObject& plain = Make("<Image/><UIGrayPro/>");
  EXPECT_TRUE(plain.Get<Image>()->GetMaterial()->HasKeyword("PALE"));
}

TEST_F(EffectsTest, RoundCornersKeepReplacedColoursAndApplyToTargets)
{
  // The target "above" is a sibling of the object, not a child, in spite of the attribute's name.
  SceneObject& object =
      Make("<TextureImage/><UICornerRadius applyToChildTargets='above'/><UIColorReplacement/>",
           "<object name='above'><Image/></object>");
  // The replacement arrives after UICornerRadius was created and before the first frame, and must
  // still end up in the material of the corners.
  object.Get<UIColorReplacement>()->SetReplacement({true, std::make_shared<Texture>(4, 1)});
  app.Step();
  auto& corners = *object.Get<UICornerRadius>();
  EXPECT_TRUE(corners.GetColorReplacement().enable);
  EXPECT_TRUE(corners.GetMaterial()->HasKeyword("USE_COLOR_REPLACEMENT"));
  const Graphic& above = *object.GetParent()->Find("above")->Get<Graphic>();
  EXPECT_EQ(above.GetMaterial(), corners.GetMaterial());
  // `object` and `corners` are invalid from here on. `above` belongs to a sibling that lives on,
  // and it must let go of the shared material.
  object.DestroyNow();
  EXPECT_EQ(above.GetMaterial(), nullptr);
}

TEST_F(EffectsTest, TouchesGoThroughTheHoleOfAMask)
{
  auto& mask =
      *Make("<Image/><UIMask><RectMask left='0.2' right='0.8' up='0.9' down='0.1'/></UIMask>").Get<UIMask>();
  // TakesTouch is false in the hole, so that the touch reaches what lies behind the mask. The next
  // two points lie above the hole and to the left of it.
  EXPECT_FALSE(mask.TakesTouch({540, 960}));
  EXPECT_TRUE(mask.TakesTouch({540, 1824}));
  EXPECT_TRUE(mask.TakesTouch({100, 960}));
  // With this flag the mask takes touches in the hole as well.
  mask.m_FullRaycastLocationValid = true;
  EXPECT_TRUE(mask.TakesTouch({540, 960}));
}

TEST_F(EffectsTest, FlowingLightPausesBetweenItsRuns)
{
  auto& light = *Make("<Image/><UIFlowLight ScrollSpeedX='2'/>").Get<UIFlowLight>();
  const auto where = [&] { return light.GetMaterial()->GetNumber("_OffsetX"); };
  // A run moves _OffsetX from -1 to about 1 in half a second, so it is near 0 after 0.25 s and at
  // its end after 0.55 s. At 0.95 s the pause still holds it there. At 1.25 s the next run is
  // about half done, which is why the value is below 0.5 again.
  Wait(0.25f);
  EXPECT_NEAR(where(), 0, 0.1f);
  Wait(0.3f);
  const float end = where();
  EXPECT_GT(end, 0.9f);
  Wait(0.4f);  // the pause at the end lasts half a second
  EXPECT_EQ(where(), end);
  Wait(0.3f);
  EXPECT_LT(where(), 0.5f);
  light.Reset();
  EXPECT_NEAR(where(), -1, 0.1f);

  auto& band = *Make("<Image/><UIFlowLightProcedural/>").Get<UIFlowLightProcedural>();
  band.ChangeAmountFactor(0.7f);
  band.SetLightColor(Color{1, 0, 0, 1});
  app.Step();
  EXPECT_EQ(band.GetMaterial()->GetNumber("_FlowLightTweenFactor"), 0.7f);
}

TEST_F(EffectsTest, LettersStandOnACircle)
{
  Mesh mesh;
  // The length of a quarter of a circle with radius 100, about 157. The circle's centre is (0,
  // -100), so a letter at x = 0 stays at the top, and one that is 157 to the right is carried a
  // quarter turn to (100, -100).
  const float quarter = 100 * 3.14159265f / 2;
  for (const float x : {0.0f, quarter, -quarter})
    AddLetter(mesh, {x, 0});
  Make("<Text/><CircleText/>").Get<CircleText>()->ChangeMesh(mesh);
  constexpr Vec2 expected[] = {{0, 0}, {100, -100}, {-100, -100}};
  for (int i = 0; i < 3; ++i)
    EXPECT_LT((MiddleOf(mesh, i) - expected[i]).Length(), 0.01f) << i;
  // The letter at the right end is turned by 90 degrees: its foot is on the left.
  EXPECT_NEAR(mesh.vertices[4].position.x, 80, 0.01f);
  // The corner was at (-10, -20) from the letter's centre. A clockwise quarter turn makes that
  // (-20, 10), and (100, -100) plus this is (80, -90).
  EXPECT_NEAR(mesh.vertices[4].position.y, -90, 0.01f);

  Mesh title;
  for (const float x : {-300.0f, 0.0f, 300.0f})
    AddLetter(title, {x, 0});
  Make("<Text/><CircleText_pro/>").Get<CircleText_pro>()->ChangeMesh(title);
  EXPECT_GT(MiddleOf(title, 1).y, 0);
  EXPECT_LT(MiddleOf(title, 0).y, 0);
  EXPECT_NEAR(MiddleOf(title, 0).y, MiddleOf(title, 2).y, 0.01f);
}

TEST_F(EffectsTest, LettersAreCentredColouredAndOutlined)
{
  // The letters cover x from -200 to 0, so centring moves them by 100 and the first centre goes
  // from -190 to -90. The same mesh then passes through the gradient and the outline, whose
  // expected values build on this shift.
  Mesh mesh;
  AddLetter(mesh, {-190, 0});
  AddLetter(mesh, {-10, 0});
  Make("<Text/><Text_AutoMiddle/>").Get<Text_AutoMiddle>()->ChangeMesh(mesh);
  EXPECT_EQ(MiddleOf(mesh, 0).x, -90);

  Make("<Text color='#808080'/><UIGradient TopColor='#ff0000' BottomColor='#00ff00'/>")
      .Get<UIGradient>()
      ->ChangeMesh(mesh);
  // The gradient is multiplied by the text's colour: #80 is 128, so a full 255 of green at the
  // bottom or red at the top becomes 128. Vertex 0 is a lower corner, vertex 1 an upper one.
  EXPECT_EQ(mesh.vertices[0].color, Color32(0, 128, 0));
  EXPECT_EQ(mesh.vertices[1].color, Color32(128, 0, 0));

  Make("<Text/><OutlineEx outlineWidth='4'/>").Get<OutlineEx>()->ChangeMesh(mesh);
  const Vertex& corner = mesh.vertices[0];
  // The lower left corner was at (-100, -20) and moves out by the outline's 4 units. In the
  // texture, 4 of 20 units across are 0.25 / 5 = 0.05, and 4 of 40 units upwards are 0.25 / 10 =
  // 0.025, which gives 0.2 and 0.475 below.
  EXPECT_EQ(Vec2(corner.position), (Vec2{-104, -24}));
  // the texture coordinates extend by the same amount as the position
  EXPECT_EQ(corner.uv, (Vec2{0.2f, 0.475f}));
  // Holds the texture rect from before the extension, as its lower left and upper right corners.
  EXPECT_EQ(corner.extra, (Vec4{0.25f, 0.5f, 0.5f, 0.75f}));
}

TEST_F(EffectsTest, UnderlinesAndLayoutsFollowTheTextSize)
{
  SceneObject& text = Make("<MyText text='some words'/>", R"(
      <object name="line" rect="center 0, middle 4"><Image/><MyUnderLine myText="it"/></object>
      <object name="a" rect="center 9, middle 40"/><object name="b" rect="center 9, middle 60"/>
      <object name="c" rect="center 300, middle 10"><Text text="x"/><ZephLayoutVertical_Text/></object>
      <object name="sum"><ZephLayout isVertical="true" rectList="a, b" iRectList="c" verticalSpace="10"><padding up="5" down="5"/></ZephLayout></object>)");
  const SceneObject& line = *text.GetParent()->Find("line");
  auto& words = *text.Get<MyText>();
  app.Step();
  EXPECT_FLOAT_EQ(line.GetRect().width, words.GetPreferredSize().x);
  // The underline is as wide as the text needs, but not wider than the text's rect of 600 units.
  // It follows a new text in the next frame.
  words.SetText("so many words that they need more room than there is in their whole rect");
  app.Step();
  EXPECT_FLOAT_EQ(line.GetRect().width, 600);

  // Measured instead of written down because it depends on the font. It counts in the sum in place
  // of the 10 units that the rect of "c" has in the template.
  const float row = text.GetParent()->Find("c")->Get<Text>()->GetPreferredSize().y;
  // Heights of a, b and c, two gaps of 10 between them, and a padding of 5 at each end.
  EXPECT_FLOAT_EQ(text.GetParent()->Find("sum")->Get<ZephLayout>()->GetTotalVertical(),
                  40 + 60 + row + 20 + 10);
}
