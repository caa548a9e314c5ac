#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/net/HttpClient.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/lists/TotalListItems.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

// On the next day, the server's new list arrives late, while the player looks at the old one. The visible
// pictures must stay in view. On March 8th the new list has a jigsaw, on March 9th one is visible.
struct LateGalleryList : testing::TestWithParam<int> {};

TEST_P(LateGalleryList, KeepsVisiblePicturesInView)
{
  // turns off random delays of worker threads, since the new list must arrive after the old one is shown
  const SlowWorkers none{0, 0};
  const LastingFolder folder;
  const auto server = MakeQuickServer();
  int day = GetParam();
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, day, 12, 0, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  player.Wait(3);
  ++day;
  server->AddFault({.path = "/gallery", .delay = 5});
  player.Restart();
  const std::vector<std::string> yesterday = *NetDataHelper::GetNetPictureList(0);
  std::vector<std::string> visible;
  for (int i = 1; i <= 4; ++i) {
    const std::string name = NewGalleryWindow::m_instance->GetPicNameByIndex(i);
    if (NewGalleryWindow::m_instance->GetPictureRectTransform(name))
      visible.push_back(name);
  }
  ASSERT_GE(visible.size(), 2u);
  const SlowWorkers slow;
  ASSERT_TRUE(
      player.WaitFor([&] { return NetDataHelper::GetNetPictureList(0)->front() != yesterday.front(); }));
  player.Wait(1);
  for (const std::string& name : visible)
    EXPECT_TRUE(NewGalleryWindow::m_instance->GetPictureRectTransform(name)) << name;
}

INSTANTIATE_TEST_SUITE_P(On, LateGalleryList, testing::Values(7, 8));
