#include <gtest/gtest.h>

#include "engine/animation/BoneFollower.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Particles.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/animation/StatePlayer.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Group.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"

using namespace engine;

namespace {

constexpr const char* figure = R"(
  <skeleton art="test">
    <bone name="body" at="100 0">
      <bone name="arm" at="0 50" rotation="90"/>
    </bone>
    <slot name="body" bone="body" sprite="round" size="40 60"/>
    <slot name="hand" bone="arm" sprite="round" at="30 0" size="20 20" color="#ff0000"/>
    <slot name="hat" bone="body"/>
    <look slot="hand" name="fist" sprite="square" size="10 10"/>
    <skin name="winter"><look slot="hat" sprite="square" size="50 10"/></skin>
    <animation name="wave" ease="Linear">
      <bone name="arm" rotation="0 90, 0.5 180, 1 90"/>
      <slot name="hand" look="0 hand, 0.75 fist" alpha="0 1, 1 0.5"/>
    </animation>
    <animation name="jump" length="0.5">
      <bone name="body" at="0 100 0, 0.25 100 80 OutQuad, 0.5 100 0 InQuad"/>
    </animation>
  </skeleton>)";

class SkeletonTest : public testing::Test {
protected:
  SkeletonTest()
  {
    const auto texture = std::make_shared<Texture>(2, 2);
    for (const char* name : {"test/round", "test/square"})
      Resources::SetSprite(name, std::make_shared<Sprite>(Sprite{.texture = texture, .size = {8, 8}}));
    data = SkeletonData::Read("figure", figure);
  }

  // Returns the middle of each visible part, in drawing order.
  static std::vector<Vec2> Parts(const Skeleton& skeleton)
  {
    Mesh mesh;
    skeleton.MakeMesh(mesh, {});
    std::vector<Vec2> parts;
    for (std::size_t i = 0; i < mesh.vertices.size(); i += 4) {
      const Vec3 middle = (mesh.vertices[i].position + mesh.vertices[i + 2].position) * 0.5f;
      parts.push_back({std::round(middle.x), std::round(middle.y)});
    }
    return parts;
  }

  Application app;
  std::shared_ptr<const SkeletonData> data;
};

// Records the start and the end of each animation.
class Ends : public Tracked {
public:
  explicit Ends(Skeleton& skeleton)
  {
    skeleton.onStart.Subscribe(this, &Ends::OnStart);
    skeleton.onComplete.Subscribe(this, &Ends::OnComplete);
  }
  std::string Take() { return std::exchange(m_notes, ""); }

private:
  void OnStart(int track, const std::string& name) { m_notes += "+" + name + std::to_string(track) + " "; }
  void OnComplete(int track, const std::string& name) { m_notes += "-" + name + std::to_string(track) + " "; }

  std::string m_notes;
};

TEST_F(SkeletonTest, PlacesItsPartsByAnimationAndSkin)
{
  Skeleton skeleton(data);
  EXPECT_EQ(Parts(skeleton), (std::vector<Vec2>{{100, 0}, {100, 80}}));
  const std::string skins[] = {"winter", "unknown"};
  skeleton.SetSkins(skins);
  EXPECT_EQ(Parts(skeleton).size(), 3);

  EXPECT_FALSE(skeleton.Play(0, "fly", false));
  EXPECT_TRUE(skeleton.Play(0, "wave", false));
  EXPECT_TRUE(skeleton.Play(1, "jump", false));
  skeleton.Advance(0.25f);
  const float arm = 30 * std::sqrt(0.5f);
  EXPECT_EQ(Parts(skeleton)[0], Vec2(100, 80));
  EXPECT_EQ(Parts(skeleton)[1], Vec2(std::round(100 - arm), std::round(130 + arm)));

  unsigned seen = 0;
  skeleton.Advance(2);
  EXPECT_TRUE(skeleton.HasChangedSince(seen));
  skeleton.Advance(2);
  EXPECT_FALSE(skeleton.HasChangedSince(seen));  // both animations have ended
  Mesh mesh;
  skeleton.MakeMesh(mesh, {1, 1, 1, 0.5f});
  EXPECT_EQ(mesh.vertices[4].color, Color32(255, 0, 0, 64));
  EXPECT_NEAR((mesh.vertices[6].position - mesh.vertices[4].position).Length(), std::hypot(10, 10), 0.01f);
}

TEST_F(SkeletonTest, ReportsAnimationStartsAndEndsAtAnyFrameRate)
{
  for (const float frame : {0.05f, 0.25f, 5.0f}) {
    Skeleton skeleton(data);
    Ends ends(skeleton);
    skeleton.Play(0, "jump", true);
    skeleton.Queue(0, "wave", false);
    skeleton.Queue(0, "jump", false, 0.5f);
    for (float time = 0; time < 4.99f; time += frame)
      skeleton.Advance(frame);
    EXPECT_EQ(ends.Take(), "+jump0 -jump0 +wave0 -wave0 +jump0 -jump0 ") << frame;
  }
  Skeleton skeleton(data);
  Ends ends(skeleton);
  skeleton.Play(2, "jump", true);
  skeleton.Advance(1.6f);
  EXPECT_EQ(ends.Take(), "+jump2 -jump2 -jump2 -jump2 ");
  EXPECT_NEAR(skeleton.GetTime(2), 0.1f, 1e-5f);
}

TEST_F(SkeletonTest, FadesFromOneAnimationIntoTheNext)
{
  Skeleton skeleton(data);
  skeleton.Play(0, "jump", false);
  skeleton.SetTime(0, 0.25f);
  EXPECT_EQ(Parts(skeleton)[0].y, 80);
  skeleton.Play(0, "wave", true, 1);
  skeleton.Stop(1);
  EXPECT_EQ(Parts(skeleton)[0].y, 80);
  skeleton.Advance(0.125f);
  EXPECT_NEAR(Parts(skeleton)[0].y, 80 * 0.75f * 0.875f, 1);
  skeleton.Stop(0, 0.5f);
  skeleton.Advance(0.6f);
  EXPECT_EQ(Parts(skeleton), (std::vector<Vec2>{{100, 0}, {100, 80}}));
}

// Removes the skeleton in its own onComplete event, which listeners are allowed to do.
class Remover : public Tracked {
public:
  explicit Remover(SkeletonGraphic& graphic) : m_graphic(&graphic)
  {
    graphic.GetSkeleton()->onComplete.Subscribe(this, &Remover::OnComplete);
  }

private:
  void OnComplete(int, const std::string&) { m_graphic->SetData(nullptr); }
  Ref<SkeletonGraphic> m_graphic;
};

TEST_F(SkeletonTest, CanBeRemovedByAListenerOfItsEndEvent)
{
  auto& graphic = Scenes::Current().AddChild("figure").Add<SkeletonGraphic>();
  graphic.SetData(data);
  Remover remover(graphic);
  graphic.GetSkeleton()->Play(0, "jump", true);
  graphic.GetSkeleton()->Play(1, "wave", true);
  EXPECT_FALSE(app.StepUntil([&] { return !graphic.GetSkeleton(); }, 0.4f));
  EXPECT_TRUE(app.StepUntil([&] { return !graphic.GetSkeleton(); }, 0.2f));
}

TEST_F(SkeletonTest, AttachedObjectsFollowABoneInTheSameFrame)
{
  auto& figure = Scenes::Current().AddChild("figure").Add<SkeletonGraphic>();
  figure.SetData(data);
  figure.GetObject().SetPosition({1000, 0});
  figure.GetObject().SetScale({-2, 2, 1});  // mirrors the figure
  figure.GetSkeleton()->Play(0, "wave", true);
  SceneObject& onFigure = figure.GetObject().AddChild("lantern");
  SceneObject& elsewhere = Scenes::Current().AddChild("other").AddChild("bird");
  elsewhere.GetParent()->SetPosition({0, 70});
  for (SceneObject* const object : {&onFigure, &elsewhere}) {
    BoneFollower& follower = object->Add<BoneFollower>();
    EXPECT_FALSE(follower.SetBone(&figure, "wing"));
    EXPECT_EQ(object->GetWorldPosition(), object->GetParent()->GetWorldPosition());
    EXPECT_TRUE(follower.SetBone(&figure, "arm"));
  }
  for (int frame = 0; frame < 20; ++frame) {
    const Matrix arm = figure.GetObject().GetToWorld() * *figure.GetSkeleton()->GetBonePlace("arm");
    const Vec3 hand = arm * Vec3(30, 5);
    for (const SceneObject* const object : {&onFigure, &elsewhere})
      EXPECT_LT((object->GetToWorld() * Vec3(30, 5) + hand * -1).Length(), 0.01f) << frame;
    EXPECT_EQ(Vec2(arm.origin), Vec2(800, 100));
    app.Step();
  }
  EXPECT_NEAR(onFigure.GetPlace().rotation.z, figure.GetSkeleton()->GetTime(0) * 180 + 90, 0.1f);
}

TEST_F(SkeletonTest, ReportsWhatIsWrongInADamagedFile)
{
  const std::u16string text = u"<skeleton><!--" + std::u16string(1000, u'\u72ac') + u"--><leg/></skeleton>";
  const std::string inUtf16(reinterpret_cast<const char*>(text.data()), text.size() * 2);
  const std::pair<std::string, const char*> faults[] = {
      {"<skeleton><bone name='a'/>", "animations/x.xml:1: "},
      {"<skeleton>\n<slot name='a' bone='b'/></skeleton>",
       "animations/x.xml:2: slot: the attribute 'bone' names 'b'"},
      {"<skeleton>\n<bone name='a'>\n<bone name='b'/>\n</bone>\n<slot name='c' bone='d'/></skeleton>",
       "animations/x.xml:5: "},
      {"<skeleton art='test'><bone name='a' at='1'/></skeleton>", "'1' is not a valid value for 'at'"},
      {"<skeleton art='test'><bone name='a' ad='1 1'/></skeleton>", "unknown attribute 'ad'"},
      {"<skeleton art='test'><bone name='a'/><slot name='s' bone='a' sprite='x'/></skeleton>", "'test/x'"},
      {"<skeleton><bone name='a'/><animation><bone name='a' rotation='0 1, 0 2'/></animation></skeleton>",
       "doesn't come after"},
      {"<skeleton><bone name='a'/><animation><bone name='a' rotation='0 1, 1 2 "
       "OutQuat'/></animation></skeleton>",
       "has an invalid value"},
      {"<skeleton><leg/></skeleton>", "unknown element"},
      {inUtf16, "unknown element"},
  };
  for (const auto& [xml, fault] : faults) {
    EXPECT_EQ(SkeletonData::Read("x", xml), nullptr);
    EXPECT_NE(Log::LastError().find(fault), std::string::npos) << Log::LastError();
  }
}

TEST(ShippedSkeletons, LoadAndShowSomethingInEachAnimation)
{
  Application app;
  int count = 0;
  for (const std::string& path : Resources::List("animations")) {
    if (!Resources::Exists(path + ".xml"))
      continue;
    SCOPED_TRACE(path);
    const auto data = SkeletonData::Load(path.substr(path.find('/') + 1));
    ASSERT_TRUE(data);
    for (const std::string& name : data->GetAnimations()) {
      Skeleton skeleton(data);
      ASSERT_TRUE(skeleton.Play(0, name, false));
      skeleton.Advance(data->GetDuration(name) / 4);
      Mesh mesh;
      skeleton.MakeMesh(mesh, {});
      EXPECT_FALSE(mesh.vertices.empty()) << name;
    }
    ++count;
  }
  EXPECT_GE(count, 4);
}

class AnimationClipTest : public testing::Test {
protected:
  AnimationClipTest()
  {
    AnimationClip::Read("badge/show", R"(
      <clip ease="Linear">
        <object path="." position="0 0 0, 1 100 0"/>
        <object path="icon" scale="0 0 0, 0.5 1 1" alpha="0 0, 1 1" active="0 true, 1 false Hold"/>
      </clip>)");
    AnimationClip::Read("badge/rest", "<clip length='2'><object path='.' rotation='0 0, 1 90'/></clip>");
  }
  SceneObject& Make(const std::string& player)
  {
    Templates::SetText("badge",
                       "<object name='badge'><object name='icon'><Group/></object>" + player + "</object>");
    return *Templates::Make("badge", Scenes::Current());
  }

  Application app;
};

TEST_F(AnimationClipTest, StatePlayerAnimatesItsObjectAndChildren)
{
  SceneObject& badge = Make("<StatePlayer clips='badge' state='show'/>");
  SceneObject& icon = *badge.Find("icon");
  StatePlayer& player = *badge.Get<StatePlayer>();
  EXPECT_EQ(icon.GetScale().x, 0);
  app.Step(0.25f);
  EXPECT_EQ(badge.GetPosition().x, 25);
  EXPECT_EQ(icon.GetScale(), Vec3(0.5f, 0.5f, 1));
  EXPECT_EQ(icon.Get<Group>()->GetAlpha(), 0.25f);
  player.SetSpeed(0);
  app.Step(5);
  EXPECT_EQ(badge.GetPosition().x, 25);
  player.SetSpeed(2);
  app.Step(0.375f);
  EXPECT_EQ(badge.GetPosition().x, 100);
  EXPECT_FALSE(icon.IsActive());
  EXPECT_FALSE(player.IsPlaying());
  player.Stop();
  EXPECT_TRUE(icon.IsActive());

  EXPECT_FALSE(player.Play("hidden"));
  EXPECT_TRUE(player.Play("rest", 0.25f));
  EXPECT_EQ(player.GetState(), "rest");
  EXPECT_EQ(badge.GetPlace().rotation.z, 45);
  player.Stop(true);
  EXPECT_EQ(badge.GetPlace().rotation.z, 90);
}

TEST_F(AnimationClipTest, ClipPlayerLoopsAndPauses)
{
  SceneObject& badge = Make("<ClipPlayer clip='badge/show' loops='true'/>");
  ClipPlayer& player = *badge.Get<ClipPlayer>();
  app.Step(1.25f);
  EXPECT_EQ(badge.GetPosition().x, 25);
  player.Pause();
  app.Step(1);
  player.Play();
  app.Step(0.25f);
  EXPECT_EQ(badge.GetPosition().x, 50);
  player.Stop();
  EXPECT_EQ(badge.GetPosition().x, 0);
}

// State of a template's particles after they were played in frames of a certain length.
struct Flight {
  int count = 0;
  bool playing = false, alive = false;
  Rect bounds;
};
Flight Fly(const std::string& attributes, float seconds, float frame)
{
  Application app({.size = {200, 200}});
  Random::Seed(5);
  Templates::SetText("spark", "<object><Particles startSize='0 0' " + attributes + "/></object>");
  Particles& particles = *Templates::Make("spark", Scenes::Current())->Get<Particles>();
  for (int i = 0; i < std::lround(seconds / frame); ++i)
    app.Step(frame);
  Mesh mesh;
  particles.MakeMesh(mesh, {}, 1);
  Flight flight{particles.CountParticles(), particles.IsPlaying(), particles.IsAlive(), {}};
  for (const Vertex& vertex : mesh.vertices) {
    const Rect point{vertex.position.x, vertex.position.y, 0, 0};
    flight.bounds = &vertex == &mesh.vertices.front() ? point : flight.bounds.Union(point);
  }
  return flight;
}

TEST(ParticlesTest, FlyTheSameWayAtAnyFrameRate)
{
  for (const float frame : {1 / 64.0f, 1 / 16.0f, 0.25f}) {
    SCOPED_TRACE(frame);
    const Flight burst =
        Fly("burst='10' rate='0' duration='0.5' direction='0 0' gravity='0 -100'", 0.5f, frame);
    EXPECT_EQ(burst.count, 10);
    EXPECT_FALSE(burst.playing);
    EXPECT_TRUE(burst.alive);
    EXPECT_NEAR(burst.bounds.x, 50, 0.01f);
    EXPECT_NEAR(burst.bounds.y, -12.5f, 0.01f);
    EXPECT_FALSE(Fly("burst='10' rate='0' duration='0.5'", 1.5f, frame).alive);

    const Flight stream = Fly("rate='16' loops='true' direction='0 0'", 4, frame);
    EXPECT_NEAR(stream.count, 16, 1);  // each particle lives for a second
    EXPECT_NEAR(stream.bounds.width, 94, 7);
  }
}

TEST(ParticlesTest, AreLimitedInNumberForExtremeTemplates)
{
  for (const char* const attributes : {"burst='1' sheetColumns='0' sheetRows='0'", "burst='2000000000'",
                                       "rate='1e9' lifetime='1e9 1e9' loops='true'"}) {
    const int count = Fly(attributes, 0.5f, 0.125f).count;
    EXPECT_TRUE(count > 0 && count <= 10'000) << attributes << ": " << count;
  }
}

TEST(ParticlesTest, AnimateThroughTheirSpriteSheet)
{
  const struct {
    const char* attributes;
    float seconds;
    // lower left corners of the sheet's frames that are shown, in texture coordinates
    std::vector<Vec2> frames;
  } cases[] = {{"", 0.1f, {{0, 0.5f}}},
               {"", 0.6f, {{0, 0}}},
               {"sheetRounds='2'", 0.6f, {{0, 0.5f}}},
               {"sheetByRow='true'", 0.6f, {{0.5f, 0}, {0.5f, 0.5f}}}};
  for (const auto& [attributes, seconds, frames] : cases) {
    Application app;
    Templates::SetText("spark",
                       std::string("<object><Particles burst='20' rate='0' sheetColumns='2' sheetRows='2' ") +
                           attributes + "/></object>");
    const Particles& particles = *Templates::Make("spark", Scenes::Current())->Get<Particles>();
    app.Step(seconds);
    Mesh mesh;
    particles.MakeMesh(mesh, {}, 1);
    std::vector<Vec2> shown;
    for (std::size_t i = 0; i < mesh.vertices.size(); i += 4) {
      if (std::ranges::find(shown, mesh.vertices[i].uv) == shown.end())
        shown.push_back(mesh.vertices[i].uv);
    }
    std::ranges::sort(shown, {}, [](Vec2 uv) { return std::pair(uv.x, uv.y); });
    EXPECT_EQ(shown, frames) << attributes;
  }
}

}  // namespace
