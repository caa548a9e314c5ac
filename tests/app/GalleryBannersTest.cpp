#include <gtest/gtest.h>

#include "engine/kit/PlaceOnScreen.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/banners/GalleryWindowBannersSr.h"
#include "tests/app/TestFeature.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

// Shows the gallery with up to five test banners and drags them.
struct GalleryBanners : testing::Test {
  GalleryBanners()
  {
    for (const char* const name : {"A", "B", "C", "D", "E"}) {
      features.push_back(std::make_unique<TestFeature>(name));
      features.back()->banner.order = int(features.size());
      TopBanners::Add(features.back()->banner);
    }
  }
  void Show(int count)
  {
    for (int i = 0; i < int(features.size()); ++i)
      features[std::size_t(i)]->isOn = i < count;
    Entrances::Refresh();
    game.Pass(0.1f);
  }
  Rect PlaceOfStrip() { return PlaceOnScreen(*game.app.Find("NewGalleryWindow/topBanner")); }
  GalleryWindowBannersSr& Ring() { return *game.app.Find("topBanner")->Get<GalleryWindowBannersSr>(); }
  // Returns the name of the banner at the left edge, or "" if none is there.
  std::string GetFront()
  {
    for (const auto& feature : features) {
      const SceneObject* const banner = game.app.Find(feature->name + "Banner");
      if (banner && std::abs(PlaceOnScreen(*banner).x - 45) < 1)
        return feature->name;
    }
    return "";
  }
  void Drag(Vec2 way, float seconds)
  {
    const Vec2 from = PlaceOfStrip().Center();
    game.app.Drag(from, from + way, seconds);
  }

  WholeGame game{{}, 300, {}, [](SampleContent& content) { content.switches["personalized_test"] = "A"; }};
  std::vector<std::unique_ptr<TestFeature>> features;
};

}  // namespace

TEST_F(GalleryBanners, SnapToTheNextOneWhenDragged)
{
  for (const int count : {1, 2, 3, 5}) {
    SCOPED_TRACE(count);
    Show(count);
    Ring().TurnTo(*game.app.Find("ABanner"));
    game.Pass(0.5f);
    const auto expect = [&](int place, const char* what) {
      game.Pass(0.4f);
      EXPECT_EQ(GetFront(), std::string(1, char('A' + (place + count) % count))) << what;
    };
    expect(0, "first");
    Drag({-200, 0}, 0.1f);
    expect(1, "a flick");
    Drag({200, 0}, 0.1f);
    expect(0, "back");
    Drag({200, 0}, 0.1f);
    expect(-1, "round");
    Drag({-200, 0}, 0.1f);
    Drag({-400, 0}, 1.5f);
    expect(0, "slowly, to the nearest");
    Drag({-700, 0}, 2);
    expect(1, "slowly, beyond the middle");
    EXPECT_TRUE(std::ranges::all_of(features, [](const auto& feature) { return feature->opened == 0; }));
  }
}

TEST_F(GalleryBanners, LetTheGalleryScrollVertically)
{
  Show(3);
  const GalleryTopArea& top = NewGalleryWindow::m_instance->GetTopArea();
  Drag({10, 250}, 0.5f);
  game.Pass(1);
  EXPECT_GT(top.GetPosY(), 200);
  EXPECT_EQ(GetFront(), "A");
  game.app.SendWheel(PlaceOfStrip().Center(), {0, 5});
  game.Pass(1);
  EXPECT_EQ(top.GetPosY(), 0);
  game.app.SendWheel(PlaceOfStrip().Center(), {0, -2});
  game.Pass(1);
  EXPECT_GT(top.GetPosY(), 200);
}

TEST_F(GalleryBanners, SlideEquallyFastAtAnyFrameRate)
{
  Show(3);
  for (const float frame : {1 / 30.0f, 1 / 120.0f}) {
    Ring().TurnTo(*game.app.Find("ABanner"));
    game.Pass(1);
    Ring().TurnTo(*game.app.Find("BBanner"));
    float time = 0;
    while (GetFront() != "B" && time < 1) {
      game.app.Step(frame);
      time += frame;
    }
    EXPECT_NEAR(time, 0.3f, 0.04f);
  }
}

// The front banner must keep its place while other banners appear and disappear. If they do so while the
// player drags, one banner must still end up at the left edge.
TEST_F(GalleryBanners, KeepTheFrontOneWhileOthersChange)
{
  Show(5);
  const auto turn = [&](std::size_t feature, bool on) { features[feature]->Turn(on), game.Pass(0.1f); };
  Ring().TurnTo(*game.app.Find("CBanner"));
  game.Pass(1);
  turn(0, false);
  EXPECT_EQ(GetFront(), "C");
  turn(4, false);
  turn(0, true);
  EXPECT_EQ(GetFront(), "C");
  turn(2, false);
  game.Pass(0.5f);
  EXPECT_NE(GetFront(), "") << "another one follows it";

  const Vec2 finger = PlaceOfStrip().Center();
  game.app.SendTouch(0, TouchPhase::Began, finger);
  game.app.Step();
  for (int i = 1; i <= 20; ++i) {
    game.app.SendTouch(0, TouchPhase::Moved, finger - Vec2(float(i) * 10, 0));
    game.app.Step();
    if (i % 5 == 0)
      turn(std::size_t(i / 5), i % 2 == 0);
  }
  game.app.SendTouch(0, TouchPhase::Ended, finger - Vec2(200, 0));
  turn(1, !features[1]->isOn);
  game.Pass(0.5f);
  EXPECT_NE(GetFront(), "");
}

TEST_F(GalleryBanners, StandStillWhileAnotherTabIsOpen)
{
  Show(3);
  Ring().TurnTo(*game.app.Find("ABanner"));
  EXPECT_TRUE(game.app.Tap("GameMainWindow/item_Mine"));
  game.Pass(12);
  EXPECT_EQ(Ring().GetChoosingIndex(), 0);
}

TEST_F(GalleryBanners, ShowAStillPictureIfThereAreNone)
{
  Show(0);
  EXPECT_TRUE(game.IsVisible("topBanner/picture"));
  EXPECT_FALSE(game.IsVisible("topBanner/bannerLight/dot"));
  Show(1);
  EXPECT_FALSE(game.IsVisible("topBanner/picture"));
}
