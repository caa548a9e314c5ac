#include <gtest/gtest.h>

#include "app/GameMainWindow.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Stands in for the windows that list pictures outside the main window.
class StandInList : public BaseWindow, public IPictureWindowAgent {
public:
  // The list that was opened last, such as "story", or "main window" if none was.
  static inline std::string opened;
  static inline bool isGone = false;

  static IPictureWindowAgent* Show(const char* request)
  {
    if (isGone)
      return nullptr;
    opened = request;
    return UIManager::Instance()->ShowWindow<StandInList>();
  }
  void OnInitProperty(UIWindowProperty&) override {}
  SceneObject* GetPictureRectTransform(const std::string&) override { return nullptr; }
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return {}; }

  REFLECT_FIELDS_FROM(StandInList, BaseWindow)
};

struct ReturnFromPicture : testing::Test, WholeGame {
  ReturnFromPicture()
  {
    StandInList::isGone = false;
    Templates::SetText("ui/StandInList",
                       "<object name='StandInList' rect='fill'><Canvas/><StandInList/></object>");
    using namespace ScreenOpeners;
    ShowFeatureTheme.Replace([](auto&) { return StandInList::Show("collection"); });
    ShowFeatureStory.Replace([](auto&) { return StandInList::Show("story"); });
    ShowFlipCard.Replace([](int) { return StandInList::Show("cards"); });
    ShowLastPictureSet.Replace([](auto&) { return StandInList::Show("set"); });
    ShowRecommendPicList.Replace([](bool, bool) { return StandInList::Show("recommended") != nullptr; });
  }
  // Opens a picture from the given type of list, finishes it if isFinished is true, and closes it. Returns
  // the kind of list that is shown afterwards.
  std::string Return(PicViewType type, bool isFinished)
  {
    StandInList::opened = "main window";
    const std::string picture = open.at(int(type));
    Touch(picture, type);
    EXPECT_TRUE(IsPainting(picture));
    Pass(1);
    if (isFinished) {
      Finish();
    }
    GoBack();
    Pass(3);
    const bool isInMain = StandInList::opened == "main window";
    EXPECT_TRUE(IsShown(isInMain ? "GameMainWindow" : "StandInList"));
    for (const char* const window : {"Panel_PaintView", "Panel_PaintFinish", "Panel_Loading"})
      EXPECT_FALSE(IsShown(window)) << window;
    UIManager::Instance()->HideWindow<StandInList>();
    UIManager::Instance()->ShowWindow<GameMainWindow>();
    return StandInList::opened;
  }
};

}  // namespace

// After a picture is finished, the player's works must show the page of finished ones. Once the picture is
// restarted and painted, they must show the page of those in progress.
TEST_F(ReturnFromPicture, OpensMyPicturesOnTheMatchingPage)
{
  ASSERT_TRUE(GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Mine));
  const std::string& picture = open[0];
  const auto leave = [&] {
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    Pass(2);
  };
  Touch(picture, PicViewType::MyPaint);
  ASSERT_TRUE(IsPainting(picture));
  Pass(1);
  Finish();
  leave();
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::finished);

  Touch(picture, PicViewType::MyPaint);
  ASSERT_TRUE(WaitFor("Panel_PaintDetail"));
  UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = picture});
  ASSERT_TRUE(IsPainting(picture));
  Pass(1);
  leave();
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::finished) << "nothing was painted";
  Touch(picture, PicViewType::MyPaint);
  ASSERT_TRUE(IsPainting(picture));
  Pass(1);
  ASSERT_TRUE(TakesPaint());
  leave();
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::notFinish);
}

TEST_F(ReturnFromPicture, LeadsToTheListWhereThePictureWasOpened)
{
  const std::map<PicViewType, const char*> lists = {{PicViewType::Featured2, "collection"},
                                                    {PicViewType::StoryDetail, "story"},
                                                    {PicViewType::FlipActivity, "cards"},
                                                    {PicViewType::PictureSet, "set"},
                                                    {PicViewType::PersonalRecommend, "recommended"}};
  for (int i = 0; i <= int(PicViewType::Bulletin); ++i) {
    SCOPED_TRACE("view type " + std::to_string(i));
    const auto type = PicViewType(i);
    const auto list = lists.find(type);
    const std::string expected = list == lists.end() ? "main window" : list->second;
    EXPECT_EQ(Return(type, false), expected);
    EXPECT_EQ(Return(type, true), expected);
  }
}

// If the list from which a picture was opened no longer exists, for example because its event has ended,
// closing the picture must lead to the main window.
TEST_F(ReturnFromPicture, LeadsToTheMainWindowIfTheListIsGone)
{
  StandInList::isGone = true;
  for (const PicViewType type : {PicViewType::Featured2, PicViewType::StoryDetail, PicViewType::FlipActivity,
                                 PicViewType::PictureSet, PicViewType::PersonalRecommend}) {
    SCOPED_TRACE("view type " + std::to_string(int(type)));
    EXPECT_EQ(Return(type, false), "main window");
    EXPECT_EQ(Return(type, true), "main window");
  }
}
