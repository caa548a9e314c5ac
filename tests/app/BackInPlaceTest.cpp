#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "engine/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "tests/app/WholeGame.h"
#include "ui/GameUtilUI.h"

using namespace vessa;

namespace {

// Pictures return to the thumbnail that was touched.
struct BackInPlaceTest : testing::Test, WholeGame {
  BackInPlaceTest() : WholeGame(Drawing::None, {1080, 1920}, 6500) {}

  static std::optional<Vec2> FindPlace(IPictureWindowAgent* window, const std::string& picture)
  {
    const SceneObject* const thumbnail = window->GetPictureRectTransform(picture);
    if (!thumbnail)
      return std::nullopt;
    const auto corners = thumbnail->GetWorldCorners();
    return (GameUtil::TransformUIWorldPos_To_ScreenPos(corners[0]) +
            GameUtil::TransformUIWorldPos_To_ScreenPos(corners[2])) /
           2;
  }
  bool ShowsThumbnail(IPictureWindowAgent* window, const std::string& picture)
  {
    return app.StepUntil(
        [&] {
          const SceneObject* const thumbnail = window->GetPictureRectTransform(picture);
          const auto images =
              thumbnail ? thumbnail->GetAllBelow<TextureImage>() : std::vector<TextureImage*>();
          return !images.empty() && images[0]->GetTexture() && images[0]->GetObject().IsActiveInTree();
        },
        5);
  }
  void PaintFrom(IPictureWindowAgent* window, const std::string& picture, bool finishes)
  {
    SCOPED_TRACE(picture + (finishes ? " finished" : " begun"));
    ASSERT_TRUE(ShowsThumbnail(window, picture));
    Pass(1);
    const Vec2 before = FindPlace(window, picture).value();
    app.Tap(before);
    const auto isLarge = [&] { return IsVisible("Panel_PaintDetail/btn_enter"); };  // works open so
    app.StepUntil([&] { return isLarge() || IsShown("Panel_PaintView"); });
    if (isLarge()) {
      Pass(1);
      app.Tap("Panel_PaintDetail/btn_enter");
    }
    ASSERT_TRUE(IsPainting(picture));
    Pass(1);
    if (finishes) {
      PaintAll();
      EXPECT_TRUE(WaitFor("Panel_PaintFinish"));
      Pass(5);
    } else {
      EXPECT_TRUE(TakesPaint());
    }
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    Pass(2);
    const auto after = FindPlace(window, picture);
    ASSERT_TRUE(after);
    EXPECT_NEAR(after->x, before.x, 1);
    EXPECT_NEAR(after->y, before.y, 1);
    EXPECT_TRUE(ShowsThumbnail(window, picture));
  }
};

}  // namespace

TEST_F(BackInPlaceTest, FromAnyRowOfTheGallery)
{
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  for (const auto& [classId, index] : {std::pair(0, 4), {0, 6000}, {90, 5}, {29, 9}}) {
    ScreenOpeners::ChangeGalleryClass(classId, true);
    ASSERT_TRUE(app.StepUntil([&] { return !NetDataHelper::IsNeedRequestData(classId); }));
    Pass(1);
    const auto& names = *NetDataHelper::GetNetPictureList(classId);
    const auto isOpen = [&, classId = classId](const std::string& name) {
      return std::ranges::find(open, name) != open.end() && DataHelper::IsJigsawPic(name) == (classId == 29);
    };
    const auto found = std::find_if(names.begin() + index, names.end(), isOpen);
    ASSERT_NE(found, names.end()) << classId;
    gallery.MoveToPicItem(*found);
    PaintFrom(&gallery, *found, false);
    PaintFrom(&gallery, *found, true);
  }
}

TEST_F(BackInPlaceTest, FromTheFavourites)
{
  for (int i = 0; i < 40; ++i)
    DataHelper::RecordFavouritePic(open[i]);
  EXPECT_TRUE(app.Tap("GameMainWindow/item_1"));
  Pass(1);
  EXPECT_TRUE(app.Tap("NewPaintedWindow/favorite"));
  Pass(1);
  IPictureWindowAgent* const works = ScreenOpeners::GetWorksWindow();
  const auto isSingle = [](const std::string& name) { return !DataHelper::IsJigsawPic(name); };
  const std::string picture = *std::find_if(open.begin() + 20, open.end(), isSingle);
  ScreenOpeners::ShowWorks(PaintTagType::favorite, picture);
  PaintFrom(works, picture, false);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::favorite);
  PaintFrom(works, picture, true);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::favorite);
}
