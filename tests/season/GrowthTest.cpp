#include <gtest/gtest.h>

#include <cmath>

#include "app/Modules.h"
#include "config/Tables.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Templates.h"
#include "sample/OpenAllPackages.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

constexpr const char* flowers[] = {"Poppy",    "Sunflower", "Daisy",  "Lavender", "Morningglory",
                                   "Tulip",    "Lily",      "Rose",   "Bluebell", "Wisteria",
                                   "Paradise", "Heartdrop", "Lantern"};

// Returns the corners of all sprites that are visible at this time of the animation, in seconds.
std::vector<Vec3> GetCorners(Skeleton& skeleton, const std::string& animation, float time)
{
  EXPECT_TRUE(skeleton.Play(0, animation, false)) << animation;
  skeleton.SetTime(0, time);
  Mesh mesh;
  skeleton.MakeMesh(mesh, {});
  std::vector<Vec3> corners;
  for (std::size_t i = 0; i + 3 < mesh.vertices.size(); i += 4) {
    if ((mesh.vertices[i].position - mesh.vertices[i + 2].position).Length() > 1) {
      for (int corner = 0; corner < 4; ++corner)
        corners.push_back(mesh.vertices[i + corner].position);
    }
  }
  return corners;
}

float GetLargestStep(const std::vector<Vec3>& from, const std::vector<Vec3>& to)
{
  if (from.size() != to.size())
    return INFINITY;
  float largest = 0;
  for (std::size_t i = 0; i < from.size(); ++i)
    largest = std::max(largest, (from[i] - to[i]).Length());
  return largest;
}

}  // namespace

TEST(FlowerGrowth, AnimationsJoinWithoutJumps)
{
  Application app;
  RegisterModules();
  OpenAllPackages();
  for (const char* const flower : flowers) {
    SCOPED_TRACE(flower);
    const SceneObject* const object = Templates::Make(Format("ui/flowers/{0}", flower), Scenes::Root());
    ASSERT_TRUE(object) << Log::LastError();
    Skeleton& skeleton = *object->Get<SkeletonGraphic>()->GetSkeleton();
    const auto expectNoStep = [&](const std::string& from, float time, const std::string& to) {
      EXPECT_LT(GetLargestStep(GetCorners(skeleton, from, time), GetCorners(skeleton, to, 0)), 1)
          << from << " to " << to;
    };
    for (int level = 1; level <= 4; ++level) {
      const std::string born = Format("Level{0}_Born", level), idle = Format("Level{0}_Idle", level);
      expectNoStep(Format("Level{0}_Idle", level - 1), 0, born);
      expectNoStep(born, skeleton.GetData()->GetDuration(born), idle);
      expectNoStep(idle, skeleton.GetData()->GetDuration(idle), idle);
    }
  }
}

TEST(WateringCan, FirstDropFallsWithinATenthOfASecond)
{
  Application app;
  RegisterModules();
  OpenAllPackages();
  Skeleton can(SkeletonData::Load("can"));
  const auto countDrops = [&can](float time) {
    Mesh mesh;
    can.Play(0, "water", false);
    can.SetTime(0, time);
    can.MakeMesh(mesh, {});
    int visible = 0;
    for (std::size_t i = 0; i < mesh.vertices.size(); i += 4)
      visible += mesh.vertices[i].color.a > 0;
    return visible;
  };
  EXPECT_GT(countDrops(0.1f), countDrops(0));
}

// Draws each flower from seed to bloom into the folder for temporary files (growth-WIDTHxHEIGHT.png) for
// visual checks. "./test full" draws all flowers, otherwise only the first.
TEST(FlowerFilmStrips, AreDrawnForVisualChecks)
{
  const bool isFull = std::getenv("FULL_TESTS");
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    Application app({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.25f});
    RegisterModules();
    OpenAllPackages();
    UISkinManager::Instance()->TryChangeSkin(size.x > 1080);
    constexpr float times[] = {0.4f, 0.8f, 1.2f, 2};
    PictureSheet sheet(4 * std::size(times), 200);
    for (const char* const flower : flowers) {
      if (!isFull && flower != flowers[0])
        break;
      Templates::SetText("strip", Format(R"(<object name="strip" rect="fill"><Canvas/>
          <object name="greenhouse" template="ui/Greenhouse"/>
          <object name="pot" rect="center 0, bottom 300 0" scale="1.6 1.6 1">
            <object name="flower" template="ui/flowers/{0}"/>
          </object></object>)",
                                         flower));
      SceneObject* const scene = Templates::Make("strip", Scenes::Root());
      ASSERT_TRUE(scene) << Log::LastError();
      Skeleton& skeleton = *scene->Find("flower")->Get<SkeletonGraphic>()->GetSkeleton();
      app.Step(0.1f);
      for (int level = 1; level <= 4; ++level) {
        skeleton.Play(0, Format("Level{0}_Born", level), false);
        for (const float time : times) {
          skeleton.SetTime(0, time);
          app.Step(0.001f);
          sheet.Add(app.Screenshot(), Format("{0} {1}, {2} s", flower, level, time));
        }
      }
      scene->DestroyNow();
    }
    EXPECT_TRUE(sheet.Save(testing::TempDir() + Format("growth-{0}x{1}.png", size.x, size.y)));
  }
}
