/*
 * Checks the timing of the game's animated widgets by letting time pass and comparing positions,
 * visibility and callbacks. Pages are written as short markup, made into objects by the fixture,
 * and their parts are looked up by name. The waits are chosen to land between two events of an
 * animation, so the order of the waits within a test matters. The widgets range from carousels and
 * award effects to clips bound to the game clock and the mesh of a single particle.
 */
#include <cmath>

#include "engine/animation/AnimationClip.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "tests/ui/WindowTest.h"
#include "ui/buttons/FinishAniComp.h"
#include "ui/effects/AwardAnimation.h"
#include "ui/effects/UiParticles.h"
#include "ui/effects/ZephPaintEffect.h"
#include "ui/lists/CircleScrollTool.h"
#include "ui/screen/UIFadeComp.h"
#include "ui/skins/AnimatorTools.h"

using namespace vessa;

namespace {

struct UIAnimationsTest : WindowTest {
  // Puts the markup on a canvas that fills the page and stores it under the same template name as
  // before. Pages made earlier in a loop aren't removed here, so tests look up names through the
  // returned page.
  SceneObject& Make(const std::string& xml)
  {
    Templates::SetText("page", "<object rect='fill'><Canvas/>" + xml + "</object>");
    return *Templates::Make("page", Scenes::Root());
  }
};

}  // namespace

TEST_F(UIAnimationsTest, CarouselTakesTheShorterWay)
{
  SceneObject& page =
      Make(R"(<object name="row" rect="center 300, middle 100"><CircleScrollToolPro rectList="a, b, c, d"/>
      <object name="a"/><object name="b"/><object name="c"/><object name="d"/></object>)");
  auto& row = *page.Find("row")->Get<CircleScrollToolPro>();
  row.Init(20);
  EXPECT_NEAR(row.GetMiddleAmountByIndex(1), 0.396f, 0.001f);

  int arrived = -1;
  row.m_scrollToItemAct.Set(&row, [&](int index) { arrived = index; });
  // A move takes half a second per step. From item 3 to 0 is one step across the end of the ring,
  // and from 0 to 2 are two. From 3 to 2 would be one step back, but with leftOnly it goes three
  // steps round and takes 1.5 seconds.
  const struct {
    int to;
    bool leftOnly;
    float seconds;
  } moves[] = {{3, false, 0.5f}, {0, false, 0.5f}, {2, false, 1}, {3, true, 0.5f}, {2, true, 1.5f}};
  row.MoveToIndex(2, true);
  for (const auto& [to, leftOnly, seconds] : moves) {
    row.MoveToIndex(to, false, leftOnly);
    // Looks a tenth of a second before and after the expected arrival. Consecutive targets differ,
    // so the index left over from the previous move can't be taken for the new one.
    Wait(seconds - 0.1f);
    EXPECT_NE(arrived, to);
    Wait(0.2f);
    EXPECT_EQ(arrived, to);
    EXPECT_NEAR(page.Find(std::string(1, char('a' + to)))->GetPosition().x, 0, 0.01f) << to;
    EXPECT_GE(row.GetCurrentAmount(), 0);
    EXPECT_LE(row.GetCurrentAmount(), 1);
  }
  // The four items form a ring. "c" is in the middle, so only the opposite item "a" is outside of the visible
  // part.
  EXPECT_TRUE(page.Find("b")->IsActive());
  EXPECT_FALSE(page.Find("a")->IsActive());
}

TEST_F(UIAnimationsTest, CarouselReusesItsItems)
{
  SceneObject& page =
      Make(R"(<object name="row" rect="center 250, middle 100"><CircleScrollTool template="item"/></object>
      <object name="item" active="false"><CircleScrollToolItem tex="."/><Text/></object>)");
  auto& row = *page.Find("row")->Get<CircleScrollTool>();
  std::vector<std::any> entries;
  for (const char* name : {"a", "b", "c", "d", "e", "f", "g", "h"})
    entries.emplace_back(std::string(name));
  row.SetData(entries, 0);
  // Joins the names of the active items from left to right. Children are sorted by position
  // because reused items needn't be in the order in which they appear.
  const auto shown = [&] {
    std::vector<std::pair<float, std::string>> items;
    for (const auto& child : row.GetObject().GetChildren()) {
      if (child->IsActive())
        items.emplace_back(child->GetPosition().x, child->Get<Text>()->GetText());
    }
    std::ranges::sort(items);
    std::string text;
    for (const auto& [x, name] : items)
      text += name;
    return text;
  };
  // An item before the first one may still be partly visible, so the comparison starts at the
  // wanted letter.
  row.SetIndexAtFirst(2);
  EXPECT_EQ(shown().substr(shown().find('c'), 3), "cde");
  // The last entry comes first here, and the row continues with the beginning of the data.
  row.SetIndexAtFirst(7);
  EXPECT_EQ(shown().substr(shown().find('h'), 3), "hab");
  // Eight entries are served by at most five objects, so items are reused and not made for each
  // entry.
  EXPECT_LE(row.GetObject().GetChildren().size(), 5u);
}

TEST_F(UIAnimationsTest, AwardSparklesAppearAfterTheLight)
{
  // The light moves for one second, then sparkles are shown until the end of the third second. The effect
  // repeats every five seconds.
  SceneObject& page = Make(
      R"(<object name="award"><Image/><UIFlowLightProcedural/><AwardAnimation light="." particleObj="sparkles"
      animationPart0Time="1" animationPart1Time="3" intervalTime="1"/><object name="sparkles"/></object>)");
  const auto& light = *page.Find("award")->Get<UIFlowLightProcedural>();
  // The waits add up to 0.5, 1.5, 3.5 and 5.5 seconds. These are the middle of the light, the
  // sparkles, the pause, and the middle of the light in the second round.
  const std::tuple<float, float, bool> moments[] = {
      {0.5f, 0.5f, false}, {1, 1, true}, {2, 0, false}, {2, 0.5f, false}};
  for (const auto& [wait, factor, shines] : moments) {
    Wait(wait);
    EXPECT_NEAR(light.GetTweenFactor(), factor, 0.05f);
    EXPECT_EQ(page.Find("sparkles")->IsActive(), shines);
  }
}

TEST_F(UIAnimationsTest, PaintEffectFliesThenBurstsThenEnds)
{
  // The flight takes 0.5 seconds. The first burst needs 0.2 plus up to 0.3 seconds for its last
  // particles, so it is over by 1.0 and checked at 1.2. The looping one is checked at 1.1, so it
  // has to end after about one duration of 0.4 without waiting nine seconds for its particles.
  const std::pair<const char*, float> cases[] = {{"duration='0.2' lifetime='0.3 0.3'", 0.6f},
                                                 {"duration='0.4' lifetime='9 9' loops='true'", 0.5f}};
  for (const auto& [particles, seconds] : cases) {
    SceneObject& page = Make(
        std::string(
            R"(<object name="thing"><ZephPaintEffect beforeDisplayUIObj="drop" afterDisplayEffectObj="burst" ps="burst"/>
        <object name="drop"/><object name="burst"><Particles )") +
        particles + "/></object></object>");
    auto& effect = *page.Find("thing")->Get<ZephPaintEffect>();
    effect.Init();
    int ends = 0;
    effect.StartAnimation(&effect, {0, 0}, {100, 0}, 0.5f, [&] { ++ends; });
    Wait(0.3f);
    EXPECT_TRUE(page.Find("drop")->IsActive());
    Wait(0.3f);
    EXPECT_TRUE(page.Find("burst")->IsActive()) << particles;
    EXPECT_EQ(ends, 0);
    Wait(seconds);
    EXPECT_EQ(ends, 1) << particles;
    EXPECT_FALSE(effect.OnAnimation());
    EXPECT_FALSE(page.Find("burst")->IsActive());
  }
}

TEST_F(UIAnimationsTest, SyncedAnimationsFollowTheGameTime)
{
  // The box moves linearly from 0 to 200 within two seconds, so its position directly tells the
  // time within the clip: 150 means 1.5 seconds.
  AnimationClip::Read("box/shake", "<clip ease='Linear'><object path='.' position='0 0 0, 2 200 0'/></clip>");
  SceneObject& page = Make(
      "<object name='box' active='false'><StatePlayer clips='box' loops='true'/><AnimatorSyncTool "
      "clip='shake' animator='.'/>"
      "<CAnimatorCtrl/></object>");
  SceneObject& box = *page.Find("box");
  // Waits until the game time is 1.5 seconds into a two-second period. The added 2 keeps the wait
  // positive even if that point has just passed. The box then has to appear at 150 at once,
  // although it was inactive until now.
  Wait(1.5f - float(std::fmod(Clock::GameTime(), 2)) + 2);
  box.SetActive(true);
  EXPECT_NEAR(box.GetPosition().x, 150, 5);
  auto& control = *box.Get<CAnimatorCtrl>();
  control.StopAtFirstFrmae();
  Wait(0.5f);
  EXPECT_EQ(box.GetPosition().x, 0);
  control.Play();
  Wait(0.5f);
  EXPECT_NEAR(box.GetPosition().x, 50, 5);
}

TEST_F(UIAnimationsTest, AnimationsOfAPanelStopWhenItHides)
{
  SceneObject& panel = *Make("<object name='panel'><UIFadeComp/></object>").Find("panel");
  TweenSequenceMap& motions = panel.Get<UIFadeComp>()->GetSequenceMap();
  int calls = 0;
  const auto begin = [&](Vec2 target) {
    return motions.AddSequence().Append(MoveTo(panel, target, 1)).OnComplete([&] { ++calls; });
  };
  begin({100, 0});
  Wait(0.5f);
  panel.SetActive(false);
  const Vec2 place = panel.GetPosition();
  Wait(1);
  EXPECT_EQ(panel.GetPosition(), place);
  // A sequence removed right after it was added neither moves the panel nor calls back. Together
  // with the one cut off by hiding, that leaves a single completed motion. The panel is still
  // hidden, so new sequences run even then.
  motions.RemoveSequence(begin({0, 0}));
  begin({0, 50});
  Wait(1.1f);
  EXPECT_EQ(panel.GetPosition(), Vec2(0, 50));
  EXPECT_EQ(calls, 1);
}

TEST_F(UIAnimationsTest, FinishedStampIsShownForTwoSeconds)
{
  auto& stamp = *Make("<object name='stamp'><FinishAniComp/><object name='tip'><Text/></object></object>")
                     .Find("stamp")
                     ->Get<FinishAniComp>();
  stamp.Init();
  const SceneObject& tip = *stamp.GetObject().Find("tip");
  EXPECT_FALSE(tip.IsActive());
  stamp.SetBeforeAni();
  // The returned sequence lasts two seconds, so the tip is checked in the middle and shortly after
  // the end.
  EXPECT_FLOAT_EQ(stamp.PlayAni().GetDuration(), 2);
  Wait(1);
  EXPECT_TRUE(tip.IsActive());
  EXPECT_EQ(tip.GetScale().x, 1);
  Wait(1.1f);
  EXPECT_FALSE(tip.IsActive());
}

TEST_F(UIAnimationsTest, ParticlesAreStretchedAndAnchoredAsSet)
{
  // The particle flies 100 units within the second and is 20 wide, so it spans 90 to 110. A length
  // scale of 2 makes it 40 wide, and a speed scale of 0.1 adds 100 * 0.1 = 10. With the fixed
  // anchor it lies between -20 and 0 instead of being centred on zero.
  const std::pair<const char*, Rect> cases[] = {
      {"", {90, -10, 20, 20}},
      {"RenderMode='StreachedBillboard' StretchedLenghScale='2'", {80, -10, 40, 20}},
      {"RenderMode='StreachedBillboard' StretchedSpeedScale='0.1'", {85, -10, 30, 20}},
      {"FixAnchor='true'", {90, -20, 20, 20}},
  };
  for (const auto& [drawn, expected] : cases) {
    const SceneObject& page = Make(std::string("<object name='p'><Particles burst='1' rate='0' "
                                               "duration='0.1' lifetime='1.5 1.5' startSize='20 20' "
                                               "direction='0 0' startSpeed='100 100'/><UiParticles ") +
                                   drawn + "/></object>");
    auto& particles = *page.Find("p")->Get<UiParticles>();
    Wait(1);
    Mesh mesh;
    particles.MakeMesh(mesh);
    ASSERT_EQ(mesh.vertices.size(), 4u);
    Rect box;
    for (const Vertex& vertex : mesh.vertices) {
      const Rect corner{vertex.position.x, vertex.position.y, 0, 0};
      // The first corner starts the box. Joining it with an empty rectangle at zero would stretch
      // the box to the origin.
      box = &vertex == &mesh.vertices.front() ? corner : box.Union(corner);
    }
    EXPECT_NEAR(box.x, expected.x, 2) << drawn;
    EXPECT_NEAR(box.y, expected.y, 0.01f) << drawn;
    EXPECT_NEAR(box.width, expected.width, 0.01f) << drawn;
    EXPECT_NEAR(box.height, expected.height, 0.01f) << drawn;

    particles.GetParticleSystem()->Stop();  // particles that already exist stay visible until they end
    mesh.Clear();
    particles.MakeMesh(mesh);
    EXPECT_FALSE(mesh.vertices.empty());
    // The particle lives for 1.5 seconds, so it is still there after the first second and gone
    // after the second one.
    Wait(1);
    mesh.Clear();
    particles.MakeMesh(mesh);
    EXPECT_TRUE(mesh.vertices.empty());
  }
}
