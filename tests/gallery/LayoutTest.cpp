#include <gtest/gtest.h>

#include "tests/gallery/ListPage.h"

using namespace vessa;
using Sizes = ScrollViewItemSizeUtil;

TEST(GalleryLayout, JigsawsKeepTheirSizeWhenFinished)
{
  const auto phone = ListAdaptType::normal, tablet = ListAdaptType::pad;
  EXPECT_EQ(Sizes::Get_Orgin_OneListItemSize(1, {.isWallPaper = true}, phone), Vec2(480, 960));
  EXPECT_EQ(Sizes::Get_Orgin_OneListItemSize(4, {.isJigsaw = true}, phone), Vec2(990, 990));
  EXPECT_EQ(Sizes::Get_Orgin_OneListItemSize(4, {.isJigsaw = true, .isJigsawAllFinish = true}, phone),
            Vec2(990, 990));
  EXPECT_EQ(Sizes::Get_Orgin_OneListItemSize(3, {.isJigsaw = true}, tablet), Vec2(954, 954));
}

TEST(GalleryLayout, SmallPicturesFillTheGapsBesideLargerOnes)
{
  ListPage page;
  GalleryScrollView& list = *page.list;
  const auto layOut = [&](const std::string& entries, Vec2 largeSize) {
    list.ClearData();
    for (const char name : entries) {
      const bool isBase = std::islower(name);
      list.AddData(std::make_shared<GalleryScrollViewItemData>("EndTipPanel", std::string(1, name),
                                                               isBase ? Vec2{480, 480} : largeSize, isBase));
    }
    list.Refresh(true);
    std::string order;
    for (const auto& data : list.GetDataList())
      order += std::any_cast<const std::string&>(data->GetData());
    return order;
  };
  EXPECT_EQ(layOut("abcGde", {990, 990}), "abcdGe");
  EXPECT_EQ(list.GetDataByIndex(3)->GetPresetPos(), Vec2(555, -550));
  EXPECT_EQ(list.GetDataByIndex(5)->GetPresetPos(), Vec2(45, -2080));
  // Two small entries fit beside a tall one.
  EXPECT_EQ(layOut("Gabc", {480, 960}), "Gabc");
  EXPECT_EQ(list.GetDataByIndex(2)->GetPresetPos(), Vec2(555, -550));
  EXPECT_EQ(list.GetDataByIndex(3)->GetPresetPos(), Vec2(45, -1030));
}
