#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "engine/scene/Canvas.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct BlockedPictures : testing::Test, WholeGame {
  BlockedPictures() : WholeGame({}, 300) {}

  void TurnTo(int classId)
  {
    ScreenOpeners::ChangeGalleryClass(classId, false);
    Pass(2);
  }
  // Returns the ids of all pictures on the open gallery page, in order.
  std::vector<std::string> ListPictures() const
  {
    std::vector<std::string> names;
    for (const auto& entry : GetList().GetDataList())
      names.push_back(entry->GetId());
    return names;
  }
  GalleryScrollView& GetList() const
  {
    auto* const pages = NewGalleryWindow::m_instance->GetObject().GetAllBelow<PageView>()[0];
    return static_cast<GallerySinglePicList*>(pages->GetMainItem())->GetList();
  }
  static Vec2 GetMiddle(const SceneObject& object)
  {
    return object.GetAbove<Canvas>()->WorldToScreen(object.GetToWorld() * Vec3(object.GetRect().Center()));
  }
  // Blocks a picture: holds its thumbnail for a second, then touches the button with the eye.
  void Block(const std::string& picture)
  {
    SceneObject* const item = NewGalleryWindow::m_instance->GetPictureRectTransform(picture);
    ASSERT_TRUE(item) << picture;
    app.SendTouch(0, TouchPhase::Began, GetMiddle(*item));
    Pass(1);
    app.SendTouch(0, TouchPhase::Ended, GetMiddle(*item));
    Pass(0.6f);
    app.Tap(GetMiddle(*item->GetAllBelow<LongPressMaskComp>()[0]->GetObject().Find("btnsRoot/blockBtn")));
    Pass(0.6f);
  }

  static constexpr int all = 0, wallpapers = 90, jigsaws = 29;
};

}  // namespace

TEST_F(BlockedPictures, AreHiddenUntilUnblocked)
{
  const int classes[] = {all, wallpapers, jigsaws};
  std::map<int, std::vector<std::string>> before;
  std::vector<std::string> blocked;
  for (const int classId : classes) {
    TurnTo(classId);
    before[classId] = ListPictures();
  }
  for (const int classId : classes) {
    TurnTo(classId);
    const std::string picture = ListPictures().at(0);
    Block(picture);
    blocked.push_back(picture);
    EXPECT_EQ(std::ranges::count(ListPictures(), picture), 0) << classId;
  }
  const auto jigsaw = DataHelper::GetJigsawPictureByPicName(blocked[2]);
  ASSERT_TRUE(jigsaw);
  for (const PicDataPtr& piece : jigsaw->GetPicList())
    EXPECT_TRUE(DataHelper::IsDisLikePicture(piece->GetPicNameID()));
  for (const int classId : classes) {
    TurnTo(classId);
    for (const std::string& picture : blocked)
      EXPECT_EQ(std::ranges::count(ListPictures(), picture), 0) << classId << " " << picture;
  }

  ScreenOpeners::ShowBlockedPictures();
  Pass(1);
  EXPECT_FALSE(IsVisible("Panel_BlockedPicture/bottomPanel"));
  EXPECT_TRUE(app.Tap("Panel_BlockedPicture/NormalTotalListItem0/cover"));
  Pass(0.5f);
  EXPECT_TRUE(app.Tap("Panel_BlockedPicture/btn_cancel"));
  Pass(0.5f);
  EXPECT_FALSE(IsVisible("Panel_BlockedPicture/bottomPanel"));
  for (const char* const row : {"NormalTotalListItem0", "NormalTotalListItem1", "JigsawTotalListItem2"}) {
    EXPECT_TRUE(app.Tap("Panel_BlockedPicture/" + std::string(row) + "/cover")) << row;
    Pass(0.3f);
  }
  EXPECT_TRUE(app.Tap("Panel_BlockedPicture/btn_commit"));
  Pass(0.5f);
  EXPECT_TRUE(IsVisible("Panel_BlockedPicture/rect_noPicTip"));
  GoBack();
  Pass(1);
  for (const int classId : classes) {
    TurnTo(classId);
    EXPECT_EQ(ListPictures(), before[classId]) << classId;
  }
}

// The list of blocked pictures includes pictures that no longer exist and jigsaws with only some blocked
// pieces. All can be unblocked.
TEST_F(BlockedPictures, CanBeUnblockedEvenIfRemovedOrInPartlyBlockedJigsaws)
{
  TurnTo(jigsaws);
  const auto pieces = DataHelper::GetJigsawPictureByPicName(ListPictures().at(0))->GetPicList();
  DataHelper::AddDislikePicture({"long-gone", pieces[2]->GetPicNameID(), pieces[1]->GetPicNameID()});
  ScreenOpeners::ShowBlockedPictures();
  Pass(1);
  EXPECT_FALSE(app.Find("Panel_BlockedPicture/NormalTotalListItem2"));
  for (const char* const row : {"NormalTotalListItem0", "JigsawTotalListItem1"})
    EXPECT_TRUE(app.Tap("Panel_BlockedPicture/" + std::string(row) + "/cover"));
  EXPECT_TRUE(app.Tap("Panel_BlockedPicture/btn_commit"));
  EXPECT_TRUE(DataHelper::GetDislikePicList()->empty());
}
