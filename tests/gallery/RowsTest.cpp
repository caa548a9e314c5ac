#include <gtest/gtest.h>

#include <set>

#include "tests/gallery/ListPage.h"

using namespace vessa;

namespace {

// Where a picture stands on the screen, by its lower edge; nothing: it isn't shown.
std::optional<float> FindPlace(GalleryScrollView& list, const std::string& picName)
{
  const SceneObject* const picture = list.FindPicture(picName);
  return picture ? std::optional(picture->GetWorldCorners()[0].y) : std::nullopt;
}

}  // namespace

TEST(GalleryRows, NothingMovesWhenPicturesComeAboveAndBelow)
{
  ListPage page;
  page.LoadPages(0, 8);
  std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
  ASSERT_GT(names.size(), 150u);
  const std::vector<std::string> later(names.end() - 60, names.end()),
      newer(names.begin(), names.begin() + 6);
  const std::vector<std::string> shown(names.begin() + 6, names.end() - 60);
  std::vector<GalleryEntryPtr> entries = ListPage::Pack(shown);
  page.list->ShowData(entries);
  page.list->MoveToItem(40, ScrollView::ScrollViewMoveType::Top);
  page.Wait(1);
  const auto& row = *ScrollViewCustomItemData::In(page.list->GetDataByIndex(40)->GetData());
  const std::string first = row.singleInfos[0].picNameID;

  const auto addPictures = [&](const std::vector<std::string>& added, bool above) {
    const float before = FindPlace(*page.list, first).value();
    const auto packed = ListPage::Pack(added);
    entries.insert(above ? entries.begin() : entries.end(), packed.begin(), packed.end());
    page.list->ShowData(entries);
    EXPECT_NEAR(FindPlace(*page.list, first).value(), before, 0.01f);
  };
  addPictures({newer.begin(), newer.begin() + 2}, true);
  addPictures({later.begin(), later.begin() + 30}, false);

  // Under a finger: the next movement goes on from there.
  page.app.SendTouch(1, TouchPhase::Began, {500, 900});
  page.app.Step();
  page.app.SendTouch(1, TouchPhase::Moved, {500, 950});
  page.app.Step();
  addPictures({newer.begin() + 2, newer.begin() + 4}, true);
  const float before = FindPlace(*page.list, first).value();
  page.app.SendTouch(1, TouchPhase::Moved, {500, 980});
  page.app.Step();
  EXPECT_NEAR(FindPlace(*page.list, first).value(), before + 30, 0.1f);
  page.app.SendTouch(1, TouchPhase::Ended, {500, 980});
  page.app.Step();

  // In a fling, which keeps its speed.
  page.list->StopMovement();
  page.list->SetVelocity({0, -900});
  page.app.Step();
  const float speed = page.list->GetVelocity().y;
  addPictures({newer.begin() + 4, newer.end()}, true);
  EXPECT_EQ(page.list->GetVelocity().y, speed);
  const float flying = FindPlace(*page.list, first).value();
  page.app.Step();
  EXPECT_NEAR(FindPlace(*page.list, first).value(), flying + speed * Application::frameLength, 1);
}

TEST(GalleryRows, APictureThatDoesNotComeIsAskedForAgain)
{
  ListPage page;
  page.LoadPages(0, 3);
  page.server->AddFault({.path = ".png", .status = 500});
  std::vector<std::string> names;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (!NetDataHelper::GetGenericPicData(name)->GetIsLocal())
      names.push_back(name);
  }
  page.list->ShowData(ListPage::Pack(names));
  page.Wait(4);
  EXPECT_EQ(page.CountShown(), 0);
  page.server->ClearFaults();
  EXPECT_TRUE(page.app.StepUntil([&] { return page.CountShown() >= 8; }, 60));
}

// A download takes two seconds, and five run at a time.
TEST(GalleryRows, WhatIsInViewComesFirst)
{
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
  for (const SampleRequest& request : page.server->TakeLog())
    EXPECT_TRUE(asked.insert(request.path).second) << "a page that comes starts nothing anew";
  EXPECT_LE(int(asked.size()), inView - 5);
}
