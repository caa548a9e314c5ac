#include <gtest/gtest.h>

#include <map>
#include <set>
#include <span>

#include "engine/base/Random.h"
#include "engine/kit/SlowWorkers.h"
#include "gallery/GalleryClassRows.h"
#include "tests/gallery/ListPage.h"

using namespace vessa;

namespace {

// Returns the positions of the visible pictures, by name.
std::map<std::string, Vec2> FindPlaces(GalleryScrollView& list)
{
  std::map<std::string, Vec2> places;
  list.ForeachItem([&](const ScrollViewItem& item) {
    const Rect box = item.GetViewportBounds();
    if (box.y < 0 && box.y + box.height > -list.GetViewport().GetRect().height)
      places[ScrollViewCustomItemData::In(item.GetMyData())->singleInfos[0].picNameID] = {box.x, box.y};
  });
  return places;
}

void ExpectSame(const std::map<std::string, Vec2>& before, const std::map<std::string, Vec2>& after)
{
  EXPECT_EQ(before.size(), after.size());
  for (const auto& [name, place] : before) {
    ASSERT_TRUE(after.contains(name)) << name;
    EXPECT_NEAR(after.at(name).x, place.x, 0.01f) << name;
    EXPECT_NEAR(after.at(name).y, place.y, 0.01f) << name;
  }
}

}  // namespace

// Only full rows are added above. Other numbers of pictures, or jigsaws, would change the columns.
TEST(GalleryRows, StayInPlaceWhenFullRowsAreAdded)
{
  ListPage page;
  page.LoadPages(0, 8);
  std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, &DataHelper::IsJigsawPic);
  ASSERT_GT(names.size(), 130u);
  const std::vector<std::string> later(names.end() - 60, names.end()),
      newer(names.begin(), names.begin() + 10);
  std::vector<GalleryEntryPtr> entries = ListPage::Pack({names.begin() + 10, names.end() - 60});
  GalleryScrollView& list = *page.list;
  list.ShowData(entries);
  list.MoveToItem(40, ScrollView::ScrollViewMoveType::Top);
  page.Wait(1);

  const auto addPictures = [&](std::span<const std::string> added, bool above) {
    const auto before = FindPlaces(list);
    const auto packed = ListPage::Pack({added.begin(), added.end()});
    entries.insert(above ? entries.begin() : entries.end(), packed.begin(), packed.end());
    list.ShowData(entries);
    ExpectSame(before, FindPlaces(list));
  };
  addPictures(std::span(newer).subspan(0, 2), true);
  addPictures(std::span(later).subspan(0, 30), false);
  addPictures(std::span(newer).subspan(2, 2), true);
  addPictures(std::span(later).subspan(30, 10), false);
  list.SetContentPosition(list.GetContentPosition() + Vec2{0, 1500}, true);
  page.app.Step();
  addPictures(std::span(later).subspan(40, 10), false);
  addPictures(std::span(newer).subspan(4, 2), true);
  EXPECT_EQ(list.GetDataCount(), int(entries.size()));

  // Pictures are added while the list is dragged. The drag must continue from the new position.
  page.app.SendTouch(1, TouchPhase::Began, {500, 900});
  page.app.Step();
  page.app.SendTouch(1, TouchPhase::Moved, {500, 950});
  page.app.Step();
  addPictures(std::span(newer).subspan(6, 2), true);
  const auto [first, place] = *FindPlaces(list).begin();
  page.app.SendTouch(1, TouchPhase::Moved, {500, 980});
  page.app.Step();
  EXPECT_NEAR(FindPlaces(list)[first].y, place.y + 30, 0.1f);
  page.app.SendTouch(1, TouchPhase::Ended, {500, 980});
  page.app.Step();

  // Pictures are added while the list scrolls on after a drag. The speed must stay the same.
  list.StopMovement();
  list.SetVelocity({0, -900});
  page.app.Step();
  const float speed = list.GetVelocity().y;
  addPictures(std::span(newer).subspan(8, 2), true);
  EXPECT_EQ(list.GetVelocity().y, speed);
  const auto [flying, flyingPlace] = *FindPlaces(list).begin();
  page.app.Step();
  EXPECT_NEAR(FindPlaces(list)[flying].y, flyingPlace.y + speed * Application::frameLength, 1);
}

// The next pictures fill the gap. The list itself must not move, neither at its start nor if its first
// visible row is cut off.
TEST(GalleryRows, StayInPlaceWhenAVisiblePictureIsRemoved)
{
  ListPage page;
  page.LoadPages(0, 2);
  std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, &DataHelper::IsJigsawPic);  // around a jigsaw, more pictures would change their row
  const std::vector<GalleryEntryPtr> all = ListPage::Pack(names);
  for (const float position : {0.0f, 300.0f}) {
    page.list->ClearImmediately();
    page.list->ShowData(all);
    page.list->SetContentPosition({0, position}, true);
    page.app.Step();
    std::vector<GalleryEntryPtr> rest = all;
    rest.erase(rest.begin() + 1);
    page.list->ShowData(rest);
    EXPECT_NEAR(page.list->GetContentPosition().y, position, 0.1f);
  }
}

TEST(GalleryRows, RetryFailedThumbnails)
{
  ListPage page;
  page.LoadPages(0, 3);
  page.server->AddFault({.path = ".png", .status = 500});
  page.ShowDownloads();
  page.Wait(4);
  EXPECT_EQ(page.CountShown(), 0);
  page.server->ClearFaults();
  EXPECT_TRUE(page.app.StepUntil([&] { return page.CountShown() >= 8; }, 60));
}

// The thumbnails of all visible pictures, about ten, are missing on the server. After three minutes of
// failures, the game may send at most 150 requests in two minutes, including automatic retries.
TEST(GalleryRows, RetryLongMissingThumbnailsRarely)
{
  ListPage page;
  page.LoadPages(0, 3);
  page.server->AddFault({.path = ".png", .status = 404});
  page.ShowDownloads();
  page.Wait(180);
  page.server->TakeLog();
  page.Wait(120);
  EXPECT_LE(page.server->TakeLog().size(), 150u);
}

// Releases two pieces of each jigsaw a day later than the others. With a page size of 1, each day is a page
// of its own.
static void SplitJigsaws(SampleContent& content)
{
  std::map<std::string, int> pieces;
  for (SamplePicture& picture : content.pictures) {
    const std::string& jigsaw = picture.record["picJigsawId"].GetText();
    if (!jigsaw.empty())
      picture.day = ++pieces[jigsaw] <= 2 ? 2 : 1;
  }
}

TEST(GalleryRows, HideABlockedJigsawEvenIfMorePiecesArrive)
{
  ListPage page({}, 300, 1, &SplitJigsaws);
  page.LoadPages(29, 1);
  GalleryClassRows rows({29, "Jigsaw"}, {});
  const auto blocked = ScrollViewCustomItemData::In(rows.Update().at(0)->GetData())->singleInfos;
  DataHelper::AddDislikePicture({blocked.at(0).picNameID, blocked.at(1).picNameID});
  const auto isListed = [&] {
    return std::ranges::any_of(rows.Update(), [&](const GalleryEntryPtr& entry) {
      return ScrollViewCustomItemData::In(entry->GetData())->ContainsPic(blocked[0].picNameID);
    });
  };
  EXPECT_FALSE(isListed());
  page.LoadPages(29, 2);
  EXPECT_FALSE(isListed());
}

TEST(GalleryRows, JoinJigsawPiecesFromDifferentServerPages)
{
  ListPage page({}, 300, 1, &SplitJigsaws);
  page.LoadPages(29, 1);
  GalleryClassRows rows({29, "Jigsaw"}, {});
  const auto countPieces = [&] {
    return ScrollViewCustomItemData::In(rows.Update().at(0)->GetData())->singleInfos.size();
  };
  EXPECT_EQ(countPieces(), 2u);
  const int version = rows.GetVersion();
  page.LoadPages(29, 2);
  EXPECT_EQ(countPieces(), 4u);
  EXPECT_GT(rows.GetVersion(), version);
}

TEST(GalleryRows, LoadThumbnailsAutomaticallyWhenOnlineAgain)
{
  ListPage page;
  page.LoadPages(0, 3);
  HttpClient::SetOffline(true);
  page.ShowDownloads();
  page.Wait(60);
  int inView = 0;
  EXPECT_EQ(page.CountShown(&inView), 0);
  HttpClient::SetOffline(false);
  EXPECT_TRUE(page.app.StepUntil([&] { return page.CountShown() == inView; }, 3));
}

// Each download takes two seconds, and five run at the same time. Visible pictures must be loaded before
// those that were scrolled past.
TEST(GalleryRows, LoadVisibleThumbnailsFirst)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none(0, 0);
  ListPage page({}, 3000, 500);
  page.LoadPages(0, 7);
  std::vector<std::string> names;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (!NetDataHelper::GetGenericPicData(name)->GetIsLocal())
      names.push_back(name);
  }
  ASSERT_GT(names.size(), 2500u);
  page.server->AddFault({.path = ".png", .delay = 2});
  std::vector<GalleryEntryPtr> entries = ListPage::Pack(names);
  const std::vector<GalleryEntryPtr> lastPage(entries.end() - 60, entries.end());
  entries.resize(entries.size() - 60);
  page.list->ShowData(entries);
  for (int frame = 0; frame < 600; ++frame) {
    page.list->SetVelocity({0, 60'000});
    page.app.Step();
  }
  page.list->StopMovement();
  page.app.Step();
  int inView = 0;
  EXPECT_EQ(page.CountShown(&inView), 0);
  ASSERT_GE(inView, 8);
  const float rounds = std::ceil(float(inView) / 5);
  page.Wait(1);
  page.server->TakeLog();
  entries.insert(entries.end(), lastPage.begin(), lastPage.end());
  page.list->ShowData(entries);
  page.Wait(rounds * 2 - 0.5f);
  EXPECT_EQ(page.CountShown(), inView);
  std::set<std::string> asked;
  for (const SampleRequest& request : page.server->TakeLog()) {
    std::string address = request.path;
    // some pictures have the same path and differ only in the parameters
    for (const auto& [name, value] : request.params)
      address += "&" + name + "=" + value;
    EXPECT_TRUE(asked.insert(address).second) << address << ": a page that comes starts nothing anew";
  }
  EXPECT_LE(int(asked.size()), inView - 5);
}

TEST(GalleryRows, ShowAtMostTwoNewThumbnailsPerFrame)
{
  ListPage page;
  page.LoadPages(0, 2);
  const std::vector<GalleryEntryPtr> entries = ListPage::Pack(*NetDataHelper::GetNetPictureList(0));
  page.list->ShowData(entries);
  page.Wait(3);
  page.list->ClearImmediately();
  page.Wait(3);  // the cache has released the textures, but the files are still on the disk
  page.list->ShowData(entries);
  int inView = 0, shown = 0;
  for (int frame = 0; frame < 60; ++frame) {
    page.app.Step();
    const int before = std::exchange(shown, page.CountShown(&inView));
    EXPECT_LE(shown - before, 2);
  }
  EXPECT_GE(inView, 8);
  EXPECT_EQ(shown, inView);
}

// A recommended picture is in the list twice. One of the two scrolls out of view while both are loading. The
// other must still get its thumbnail.
TEST(GalleryRows, LoadAThumbnailEvenIfItsDuplicateScrollsAway)
{
  ListPage page;
  page.LoadPages(0, 2);
  std::vector<std::string> names;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (!NetDataHelper::GetGenericPicData(name)->GetIsLocal())
      names.push_back(name);
  }
  names[6] = names[0];
  page.server->AddFault({.path = names[0] + ".png", .delay = 2});
  page.list->ShowData(ListPage::Pack(names));
  page.Wait(1);
  page.list->SetContentPosition({0, 700}, true);
  page.Wait(9);
  int inView = 0;
  EXPECT_EQ(page.CountShown(&inView), inView);
  EXPECT_TRUE(page.list->FindPicture(names[0]));
}

// A list of pictures and jigsaws scrolls, jumps and changes at random. No visible place may stay empty.
TEST(GalleryRows, LeaveNoGapsAfterRandomScrollingAndChanges)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    ListPage page({.size = size});
    GalleryScrollView& list = *page.list;
    page.LoadPages(0, 8);
    page.LoadPages(29, 2);
    std::vector<GalleryEntryPtr> all = ListPage::Pack(*NetDataHelper::GetNetPictureList(0));
    const auto jigsaws = ListPage::Pack(*NetDataHelper::GetNetPictureList(29));
    for (std::size_t i = 0; i < jigsaws.size(); ++i)
      all.insert(all.begin() + i * 7, jigsaws[i]);
    Random::Seed(3);
    for (int round = 0; round < 200 && !HasFailure(); ++round) {
      switch (Random::Range(0, 4)) {
        case 0:
          list.SetVelocity({0, Random::Range(-30'000.0f, 30'000.0f)});
          break;
        case 1:
          list.SetContentPosition({0, Random::Range(0.0f, list.GetContent().GetRect().height)}, true);
          break;
        default:
          list.ShowData({all.begin() + Random::Range(0, 20), all.end() - Random::Range(0, 60)});
      }
      page.Wait(Random::Range(0.0f, 0.2f));
      list.StopMovement();
      list.ClampContentPosition();
      page.Wait(0.05f);

      std::set<int> shown;
      list.ForeachItem([&](const ScrollViewItem& item) {
        const ScrollViewItemData& entry = *list.GetDataByIndex(item.GetDataIndex());
        EXPECT_TRUE(shown.insert(entry.index).second);
        EXPECT_EQ(ScrollViewCustomItemData::In(item.GetMyData()),
                  ScrollViewCustomItemData::In(entry.GetData()));
        const Rect box = item.GetBounds();
        EXPECT_EQ((Vec2{box.x, box.y + box.height}), entry.GetPresetPos());
      });
      for (const auto& entry : list.GetDataList()) {
        const float top = list.GetContentPosition().y + entry->GetPresetPos().y;
        if (top - entry->GetSize().y < -1 && top > 1 - list.GetViewport().GetRect().height) {
          EXPECT_TRUE(shown.contains(entry->index)) << entry->index << " at " << top << ", round " << round;
        }
      }
    }
  }
}
