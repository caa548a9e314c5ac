#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/events/Opening.h"
#include "ui/screen/FullViewTimer.h"

using namespace vessa;

namespace {

class ListWindow : public Component, public IPictureWindowAgent {
public:
  SceneObject* GetPictureRectTransform(const std::string&) override { return nullptr; }
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return PicViewType::Gallery; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override { return GetObject().GetWorldCorners(); }
};

// A thumbnail of 100 x 100 units in a list of 400 x 400 units.
struct FullViewTimerTest : testing::Test, Tracked {
  FullViewTimerTest()
  {
    list.SetSize({400, 400});
    thumbnail.SetSize({100, 100});
    timer.onSeen.Subscribe(this, &FullViewTimerTest::OnSeen);
  }
  void OnSeen(const std::size_t& rule) { seen += std::to_string(rule); }
  // Moves the thumbnail to y, waits, and returns the indices of the rules that were fulfilled meanwhile.
  std::string Lie(float y, float seconds)
  {
    seen.clear();
    thumbnail.SetPosition({0, y});
    StepFor(app, seconds);
    return seen;
  }

  Application app;
  SceneObject& list = Scenes::Root().AddChild("list");
  SceneObject& thumbnail = list.AddChild("thumbnail");
  ListWindow& window = list.Add<ListWindow>();
  FullViewTimer& timer = thumbnail.Add<FullViewTimer>();
  std::string seen;
};

}  // namespace

TEST_F(FullViewTimerTest, OnlyUninterruptedTimeCounts)
{
  timer.Start(&window,
              {{.seconds = 2}, {.seconds = 2, .goesOn = true}, {.seconds = 2, .isMiddleLineEnough = true}});
  EXPECT_EQ(Lie(0, 1.9f), "");
  // the thumbnail is partly outside of the list now, but its middle is still visible
  EXPECT_EQ(Lie(180, 0.2f), "2");
  EXPECT_EQ(Lie(260, 3), "");
  EXPECT_EQ(Lie(0, 1.9f), "");
  EXPECT_EQ(Lie(100, 0.2f), "01");  // the thumbnail may move while it is fully visible
  EXPECT_EQ(Lie(100, 4), "11");
}

TEST_F(FullViewTimerTest, RestartsForAnotherPicture)
{
  timer.Start(&window, {{.seconds = 2}});
  EXPECT_EQ(Lie(0, 1.9f), "");
  timer.Start(&window, {{.seconds = 2}});
  EXPECT_EQ(Lie(0, 1.9f), "");
  timer.Stop();
  EXPECT_EQ(Lie(0, 3), "");
}

TEST_F(FullViewTimerTest, StopsWhenAShrinkingListCutsTheThumbnail)
{
  timer.Start(&window, {{.seconds = 2}});
  EXPECT_EQ(Lie(120, 1), "");
  list.SetSize({400, 300});
  EXPECT_EQ(Lie(120, 3), "");
}
