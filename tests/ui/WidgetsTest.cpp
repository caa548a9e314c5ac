/*
 * Tests single widgets inside a running application, without looking at pixels. Most tests build a
 * small page from XML, find a component by its object's name, initialise it and then compare
 * texts, positions or recorded callbacks with worked-out values. Time passes through Wait and
 * through the step after each touch, so results that need neither are expected at once. The
 * scrolling tests at the end send touches of one or two fingers and read how far the content has
 * moved.
 */
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/TextureImage.h"
#include "framework/time/TimeManager.h"
#include "tests/ui/WindowTest.h"
#include "ui/buttons/DragDirectionEvent.h"
#include "ui/buttons/HighLightExampleComp.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/effects/UICornerRadius.h"
#include "ui/guides/IntroduceMaskCtrl.h"
#include "ui/guides/SettingTipComp.h"
#include "ui/lists/ReuseScrollRect.h"
#include "ui/pictures/BasePictureComp_New.h"
#include "ui/screen/CurvePaths.h"
#include "ui/screen/LightTimerMgr.h"
#include "ui/skins/FrameAnimationPlayer.h"
#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/texts/CountDownAgent.h"
#include "ui/texts/StaticToolUI.h"

using namespace vessa;

namespace {

// Records which index the scroll list last gave to this item. Since the list reuses items for
// other rows, this shows whether a reused item was refreshed for its new row.
class MenuItem : public ReuseScrollRectItem {
public:
  void OnRefresh(int index, const std::any&) override { shown = index; }
  // No row has the index -1, so an item that was never refreshed can't pass for a valid one.
  int shown = -1;

  REFLECT_FIELDS_FROM(MenuItem, ReuseScrollRectItem)
};

struct WidgetsTest : WindowTest {
  // Wraps the widgets in a page with a canvas and returns that page, from which tests find their
  // objects by name. Each call replaces the template "page". The XML must be valid, as the result
  // is used without a check for null.
  SceneObject& Make(const std::string& xml)
  {
    Templates::SetText("page", "<object name='page' rect='fill'><Canvas/>" + xml + "</object>");
    return *Templates::Make("page", Scenes::Root());
  }
  void Touch(int id, TouchPhase phase, Vec2 position)
  {
    app.SendTouch(id, phase, position);
    // Handles each event in a step of its own, so a move can't merge with the one before.
    app.Step();
  }
  // Drags in two steps, as the first one only decides the direction. Leaves the finger on the screen.
  void Drag(int id, Vec2 from, Vec2 to)
  {
    Touch(id, TouchPhase::Began, from);
    // A scroll area uses this move to decide, and follows from here on. A drag from 900 to 700
    // thus passes 800 and scrolls by 100, not 200; the expected numbers in the scrolling tests
    // rest on this.
    Touch(id, TouchPhase::Moved, (from + to) / 2);
    Touch(id, TouchPhase::Moved, to);
  }
};

}  // namespace

TEST_F(WidgetsTest, LightTimersRepeatUntilDoneRemovedOrOwnerless)
{
  LightTimerMgr& timers = *LightTimerMgr::Instance();
  int calls = 0;
  const auto call = [&] { ++calls; };
  // With a delay of 0 the first call comes before DelayCycle returns. The others follow at 500 and
  // 1000 milliseconds, which gives 2 calls after 0.6 seconds and 3 in the end, when the timer
  // removes itself.
  timers.DelayCycle(&timers, 0, 500, 3, call);
  EXPECT_EQ(calls, 1);
  Wait(0.6f);
  EXPECT_EQ(calls, 2);
  Wait(2);
  EXPECT_EQ(calls, 3);
  EXPECT_EQ(timers.CountTimers(), 0);

  calls = 0;
  // Runs without a limit, as -1 sets none, until its fifth call removes the group.
  timers.DelayCycle(
      &timers, 0, 0, -1,
      [&] {
        if (++calls == 5)
          timers.RemoveTimerGroup(7);  // removes the timer that is running, too
      },
      7);
  // Belongs to group 7 as well, and the fifth call above comes before its 100 milliseconds are
  // over. If it outlived its group, the count would be 6.
  timers.Delay(&timers, 100, call, 7);
  timers.DelayCycle(&timers, 100, 0, 0, call);  // with 0 repetitions, the call never runs
  {
    // Dies at the end of the block, before the first call is due. The timer is endless, so if it
    // didn't go with its owner, the count of timers would never return to 0.
    const Tracked owner;
    timers.DelayCycle(&owner, 100, 100, -1, call);
  }
  Wait(1);
  EXPECT_EQ(calls, 5);
  EXPECT_EQ(timers.CountTimers(), 0);
}

TEST_F(WidgetsTest, CountDownsShowTheRemainingTime)
{
  TimeManager& clock = *TimeManager::Instance();
  SceneObject& page =
      Make("<object name='time'><BaseCountDownComp/><object name='countDownTxt'><Text/></object></object>");
  auto& countDown = *page.Find("time")->Get<BaseCountDownComp>();
  const Text& text = *page.Find("countDownTxt")->Get<Text>();
  countDown.Init();
  // Two neighbouring units are shown. The limits belong to the smaller units: exactly 60 seconds
  // are "0m 60s" and exactly 3600 are "60m 0s". 90000 seconds are 86400 + 3600, so one day and one
  // hour, and a time that has passed counts as 0.
  const std::pair<double, const char*> cases[] = {{90, "1m 30s"},  {60, "0m 60s"},    {3600, "60m 0s"},
                                                  {7200, "2h 0m"}, {90'000, "1d 1h"}, {-5, "0m 0s"}};
  for (const auto& [seconds, shown] : cases) {
    // The text must be right as soon as the end time is set, with no step in between.
    countDown.SetEndTime(clock.GetTime().AddSeconds(seconds));
    EXPECT_EQ(text.GetText(), shown);
  }
}

TEST_F(WidgetsTest, SpriteAnimationsPlayForwardsAndBack)
{
  SceneObject& page = Make(R"(<object name="film"><Image/>
    <FrameAnimationPlayer loopType="CircularLoop" imgFrames="main/disc, main/ring, main/star"/></object>)");
  auto& player = *page.Find("film")->Get<FrameAnimationPlayer>();
  // Writes frame 0 as A, frame 1 as B and so on, and the end as a dot, so that one string checks
  // the frames, their order and that the end is told once.
  struct Viewer : Tracked {
    void OnFrame(int frame) { seen += char('A' + frame); }
    void OnEnd() { seen += '.'; }
    std::string seen;
  } viewer;
  player.playFrameHandler.Subscribe(&viewer, &Viewer::OnFrame);
  player.finishPlayHandler.Subscribe(&viewer, &Viewer::OnEnd);
  player.Play(2);
  // Has no effect while the first call is still playing: the result holds two rounds, not seven.
  player.Play(7);
  Wait(2);
  // A round runs to the last image and back without showing C twice: ABCB, ABCB and the closing A.
  // At 0.5 seconds each, both rounds fit into the wait.
  EXPECT_EQ(viewer.seen, "ABCBABCBA.");
  EXPECT_FLOAT_EQ(player.GetSinglePlayTime(), 6 / 12.0f);
}

TEST_F(WidgetsTest, SkeletonAnimationsReportEachEnd)
{
  SceneObject& page =
      Make("<object name='heart'><SkeletonGraphic data='heart'/><UISkeletalAnimPlayer/></object>");
  auto& player = *page.Find("heart")->Get<UISkeletalAnimPlayer>();
  int rounds = 0;
  player.completeHandler.Set(&player, [&] { ++rounds; });
  player.Play("animation2", true);
  // An unknown name leaves the running animation as it is.
  player.Play("no such animation", true);
  EXPECT_EQ(player.GetAnimPlayer()->GetSkeleton()->GetAnimation(0), "animation2");
  Wait(2);
  EXPECT_EQ(rounds, 2);  // each round takes 0.9 seconds, even without drawing

  bool isFinished = false;
  player.PlayAnimationSegement(&player, "animation", 0.4f, [&] { isFinished = true; });
  Wait(0.2f);
  EXPECT_TRUE(isFinished);
  // An unknown animation reports its end at once, so that a caller doesn't wait in vain. The flag
  // is true before this line and this callback clears it.
  player.PlayAnimationSegement(&player, "none", 0, [&] { isFinished = false; });
  EXPECT_FALSE(isFinished);
  // Plays the same animation in full. If the first segment's callback were still attached, it
  // would set the flag to true again.
  player.Play("animation");
  Wait(2);
  EXPECT_FALSE(isFinished) << "the segment's end is told once";
  EXPECT_FLOAT_EQ(player.GetAnimationDuration("animation2"), 0.9f);
  EXPECT_EQ(player.GetAnimationDuration(7), 0);
}

TEST_F(WidgetsTest, PicturesAreCroppedToFitTheirElement)
{
  SceneObject& page =
      Make(R"(<object name="square" rect="center 200, middle 200"><TextureImage/><UICornerRadius/></object>
    <object name="any" rect="center 200, middle 200"><TextureImage/><UICornerRadius_Rectangle/></object>)");
  using enum TextureSizeAdaptStyle;
  // In the sample, x and y are the share of the picture that is shown and z and w the corner where
  // it starts, with w counted from the bottom. For 100 x 200 on a square, y is 0.5, so Top starts
  // at 0.5, Bottom at 0 and Center at (1 - 0.5) / 2 = 0.25. The "square" element expects 0.25 even
  // for Top. A width of 0 has no ratio and gives the whole picture.
  const struct {
    const char* element;
    int width, height;
    TextureSizeAdaptStyle style;
    Vec4 sample;
  } cases[] = {{"square", 200, 400, Top, {1, 0.5f, 0, 0.25f}},
               {"square", 400, 200, Center, {0.5f, 1, 0.25f, 0}},
               {"square", 0, 300, Center, {1, 1, 0, 0}},
               {"any", 100, 200, Top, {1, 0.5f, 0, 0.5f}},
               {"any", 100, 200, Bottom, {1, 0.5f, 0, 0}},
               {"any", 100, 200, Center, {1, 0.5f, 0, 0.25f}},
               {"any", 300, 100, Center, {1 / 3.0f, 1, 1 / 3.0f, 0}}};
  for (const auto& [element, width, height, style, sample] : cases) {
    // Both elements are reached through their common base type. The cases reuse the same effect,
    // so no result may depend on the one before.
    auto& effect = *page.Find(element)->Get<CornerEffect>();
    effect.AdaptTextureSize(width, height, style);
    const Vec4 found = effect.GetTexSampleST();
    EXPECT_NEAR(found.x, sample.x, 1e-5f);
    EXPECT_NEAR(found.y, sample.y, 1e-5f);
    EXPECT_NEAR(found.z, sample.z, 1e-5f);
    EXPECT_NEAR(found.w, sample.w, 1e-5f);
  }
}

TEST_F(WidgetsTest, MissingPicturesKeepTheirLoadingSign)
{
  SceneObject& page =
      Make(R"(<object name="picture"><BasePictureComp_New/><object name="rawImage"><TextureImage/></object>
    <object name="loadingObj" active="false"/></object>)");
  auto& picture = *page.Find("picture")->Get<BasePictureComp_New>();
  std::vector<bool> answers;
  picture.onFinishLoadTexture.Set(&picture, [&](bool hasCome) { answers.push_back(hasCome); });
  picture.LoadPictureBig("no such picture", true);
  // The answer may come some steps later, so the application runs until the callback has been
  // called.
  EXPECT_TRUE(app.StepUntil([&] { return !answers.empty(); }));
  EXPECT_EQ(answers, std::vector<bool>{false});
  // The sign is inactive in the XML, so loading must have switched it on, and the failure must
  // have left it on.
  EXPECT_TRUE(page.Find("loadingObj")->IsActive());
  EXPECT_FALSE(picture.TextureIsReady());
}

TEST_F(WidgetsTest, ProgressBarsAndCountersShowTheirValue)
{
  SceneObject& page = Make(R"(<object name="bar" rect="center 300, middle 20">
      <ProgressBar/><object name="img_backBar" rect="fill"><Image/></object>
      <object name="mask" rect="left 0 10, fill"><object name="img_frontBar" rect="left 0 10, fill"><Image/></object></object>
      <object name="lb_percent"><Text/></object></object>
    <object name="line" template="ui/ProgressLine"/>)");
  ProgressBar& bar = *page.Find("bar")->Get<ProgressBar>();
  const SceneObject& mask = *page.Find("bar/mask");
  Text& text = *page.Find("lb_percent")->Get<Text>();
  bar.Init();
  bar.SetProgress(0.457f);
  // The percentage is cut off, not rounded: 45.7 becomes 45.
  EXPECT_EQ(text.GetText(), "45%");
  bar.SetProgress(3, 8);
  EXPECT_EQ(text.GetText(), "3/8");
  // The mask's width shows the value: 3 / 8 of the bar's 300 is 112.5. Below, a maximum of 0 gives
  // an empty bar instead of a division by zero, and 5 of 3 stops at the full width.
  EXPECT_FLOAT_EQ(mask.GetRect().width, 300 * 0.375f);
  bar.SetProgress(3, 0);
  EXPECT_EQ(mask.GetRect().width, 0);
  bar.SetProgress(5, 3);
  EXPECT_EQ(mask.GetRect().width, 300);

  auto& line = *page.Find("line")->Get<SimpleProgressBar>();
  line.SetFillAmount(0);
  // The target lies beyond the end of the bar, so the animation must finish at 1 and not at 1.3.
  StaticTool::DOFillAmount(line, 1.3f, 0.2f);
  Wait(0.3f);
  EXPECT_EQ(line.GetFillAmount(), 1);

  // The cases lie on both sides of each change: the width grows with the third digit at 100, and
  // from 1000 on the text stays "999+". Negative counts show 0.
  const std::tuple<int, const char*, float> counts[] = {
      {-5, "0", 64}, {99, "99", 64}, {100, "100", 92}, {999, "999", 92}, {1000, "999+", 100}};
  for (const auto& [count, shown, width] : counts) {
    ZephTools::SetCoinsCountDisplay(&text, ZephTools::CoinsDisplayType::Count, count, &text.GetObject());
    EXPECT_EQ(text.GetText(), shown);
    EXPECT_EQ(text.GetObject().GetRect().width, width);
  }
  // Turning a position into a data index and back returns the same position, except for -1, which
  // comes back as 2.
  for (int i = -2; i < 10; ++i)
    EXPECT_EQ(HighLightExampleComp::HighLight_DataIndex_TO_UIIndex(
                  HighLightExampleComp::HighLight_UIIndex_TO_DataIndex(i)),
              i == -1 ? 2 : i);
}

TEST_F(WidgetsTest, SpecialProgressBarsShowTheirValue)
{
  SceneObject& page = Make(R"(<object name="wide" rect="center 300, middle 20"><ProgressBar_Pro/>
      <object name="img_backBar" rect="fill"><Image/></object>
      <object name="mask" rect="fill"><ClipArea/><object name="img_frontBar" rect="left 0 10, fill"><Image/></object></object></object>
    <object name="sliding"><UIMaskClipProgressBar/><object name="foreground"/><object name="progressStartPos" rect="center 0 10, middle 10"/>
      <object name="progressEndPos" rect="center 200 10, middle 10"/></object>)");
  auto& wide = *page.Find("wide")->Get<ProgressBar_Pro>();
  wide.Init();
  wide.SetProgress(3, 4);
  // The value sets the front image to 810, which is 3 / 4 of 1080 and not of the bar's own 300.
  // The mask's ClipArea cuts off what sticks out.
  EXPECT_EQ(page.Find("img_frontBar")->GetRect().width, 810);
  page.Find("sliding")->Get<UIMaskClipProgressBar>()->SetValue(0.25f);
  // A quarter of the way from the start at 0 to the end at 200 is 50.
  EXPECT_EQ(page.Find("foreground")->GetPosition().x, 50);
}

TEST_F(WidgetsTest, HelpBubblesStayOnTheScreenAndDisappear)
{
  SceneObject& page = Make(
      R"(<object name="introduction" rect="fill"><IntroduceMaskCtrl ClickBtn="." Trans="bubble"/><Image/><Button/>
      <object name="bubble" rect="center 400, middle 100"><object name="IntroduceMaskText"><Text/></object></object></object>
    <object name="help" rect="fill"><SettingTipComp BgBtn="."/><Image/><Button/>
      <object name="tipPos" rect="center 0, middle 0"><object name="frame" rect="center 400, bottom 0 10"><object name="tip" rect="fill">
        <Text text="Why?"/></object></object></object></object>)");
  auto& introduction = *page.Find("introduction")->Get<IntroduceMaskCtrl>();
  int clicks = 0;
  introduction.Init(&introduction, [&] { ++clicks; });
  SceneObject& layer = introduction.GetObject();
  EXPECT_FALSE(layer.IsActive());
  // The page is 1080 wide and the bubble 400, so its middle must keep 200 away from both edges:
  // 100 becomes 200, 1000 becomes 1080 - 200 = 880, and 540 can stay. Subtracting 540 below turns
  // these into positions relative to the layer's middle.
  const std::pair<float, float> places[] = {{100, 200}, {540, 540}, {1000, 880}};
  for (const auto& [asked, shown] : places) {
    IntroduceMaskCtrl::ShowIntroduceMask("A gift", layer.GetToWorld() * Vec3(asked - 540, 0));
    EXPECT_FLOAT_EQ(layer.Find("bubble")->GetPosition().x, shown - 540);
  }
  // The help layer comes later in the page and also fills it, so it would take the tap meant for
  // the introduction.
  page.Find("help")->SetActive(false);
  app.Step();
  app.Tap(Vec2{540, 300});
  EXPECT_EQ(clicks, 1);
  layer.DestroyNow();
  // The static function has to cope with a layer that has been destroyed, so this call must simply
  // do nothing.
  IntroduceMaskCtrl::ShowIntroduceMask("Nobody is there", {});

  auto& help = *page.Find("help")->Get<SettingTipComp>();
  help.Init();
  help.ShowTip(page.GetToWorld() * Vec3(300, 0));
  // The tip is asked for 300 to the right of the middle, and the frame moves back by the same 300,
  // which keeps it in the middle of the screen.
  EXPECT_EQ(page.Find("frame")->GetPosition().x, -300);
  // The frame is 10 high in the XML and grows to the height of the text wrapped at 400, plus 40.
  EXPECT_FLOAT_EQ(page.Find("frame")->GetRect().height,
                  page.Find("tip")->Get<Text>()->GetPreferredSize(400).y + 40);
  Wait(2);
  // Called 2 seconds after the first time. The tip is still there 2 seconds later and gone after
  // another 1.1, so it stays for more than 2 and less than 3.1 seconds, counted from the last
  // call.
  help.ShowTip({});
  Wait(2);
  EXPECT_TRUE(help.GetObject().IsActive()) << "its time begins anew";
  Wait(1.1f);
  EXPECT_FALSE(help.GetObject().IsActive());
}

TEST_F(WidgetsTest, CurvesConnectTwoObjects)
{
  SceneObject& page =
      Make(R"(<object name="a" rect="left 100 0, middle 0"/><object name="b" rect="left 500 0, middle 0"/>
    <object name="c" rect="left 300 0, middle 200 0"/>
    <object name="line"><CurveUI_Line/></object><object name="bow"><CurveUI_Bezier/></object>
    <object name="straight"><CurveUI_Spline/></object><object name="spline"><CurveUI_Spline pathPoints="c"/></object>)");
  const Vec3 start = page.Find("a")->GetWorldPosition(), end = page.Find("b")->GetWorldPosition();
  // Connects the named curve with both ends and returns the point relative to the start, so the
  // end lies at x = 400 for every curve.
  const auto at = [&](const char* name, float t) {
    auto& way = *page.Find(name)->Get<BaseCurveUI>();
    way.Init(page.Find("a"), page.Find("b"));
    return way.GetPoint(t) - start;
  };
  // A straight line stops at its end for values above 1, whereas the spline in the last check runs
  // on beyond it.
  EXPECT_EQ(at("line", 1.5f), end - start);
  // the middle of the bow lies above the straight line, by a quarter of the line's length
  EXPECT_NEAR(at("bow", 0.5f).y, 100, 0.01f);
  EXPECT_NEAR((at("straight", 0.5f) - Vec3(200, 0)).Length(), 0, 0.01f);
  // The path point "c" lies 200 to the right of the start and 200 above it, and halfway the spline
  // passes right through it. Without path points, the spline above is a straight line.
  EXPECT_NEAR((at("spline", 0.5f) - Vec3(200, 200)).Length(), 0, 0.01f);
  EXPECT_GT(at("spline", 1.5f).x, 400);
}

TEST_F(WidgetsTest, ReuseScrollRectKeepsLockedItems)
{
  // The type must be known before the page is made, as the XML uses it as a tag.
  Templates::Register<MenuItem>();
  SceneObject& page = Make(R"(<object name="menu" rect="center 300, middle 250"><Image/>
    <ReuseScrollRect content="content"><pairList><row name="row" item="row"/></pairList></ReuseScrollRect>
    <object name="content" rect="left 0 300, top 0 250" pivot="0 1"/>
    <object name="row" rect="left 0 300, top 0 100" pivot="0 1"><MenuItem length="100"/></object></object>)");
  auto& menu = *page.Find("menu")->Get<ReuseScrollRect>();
  menu.Init();
  for (int i = 0; i < 10; ++i)
    menu.AppendItem("row", i);
  menu.Refresh(ReuseScrollRect::RefreshMode::Max);
  // Collects the indices of the rows that have an item at the moment, in the order of the data.
  // The cast is valid because the one item in the list's pairs is a MenuItem.
  const auto getShown = [&] {
    std::vector<int> shown;
    for (const ScrollRectItemData& data : menu.GetData()) {
      if (data.Item) {
        shown.push_back(data.Index);
        EXPECT_EQ(static_cast<MenuItem&>(*data.Item).shown, data.Index);
      }
    }
    return shown;
  };
  EXPECT_EQ(getShown(), (std::vector{0, 1, 2}));
  menu.LockItem(2);
  menu.SetContentPosition({0, 150});
  app.Step();
  // The view now covers 150 to 400 of the content. Row 0 ended at 100 and gives up its item; row 4
  // begins exactly at 400 and already has one.
  EXPECT_EQ(getShown(), (std::vector{1, 2, 3, 4}));
  // Puts the row in the middle of the view of 250: row 5 starts at 500, less (250 - 100) / 2 = 75
  // makes 425. A value of 5.5 means half a row further, so 550 - 75 = 475.
  EXPECT_EQ(menu.CalcContentAnchorPosByIndex(5), (Vec2{0, 425}));
  EXPECT_EQ(menu.CalcContentAnchorPosByValue(5.5f), (Vec2{0, 475}));
  menu.ScrollToIndex(9, 0.2f);
  Wait(0.3f);
  // Row 9 in the middle would need 825, but the content of 1000 can scroll by 750 at most, which
  // shows the rows 7 to 9. Row 2 is far outside and keeps its item because it is locked; unlocking
  // it takes the item away without waiting for a step.
  EXPECT_EQ(getShown(), (std::vector{2, 7, 8, 9}));
  menu.UnlockItem(2);
  EXPECT_EQ(getShown(), (std::vector{7, 8, 9}));
}

TEST_F(WidgetsTest, SidewaysDragsScrollTheRowAndOthersThePage)
{
  SceneObject& canvas = Make(R"(<object name="pageArea" rect="fill"><Image/>
    <ScrollArea content="page" horizontal="false" inertia="false"/>
    <object name="page" rect="left 0 1080, top 0 4000" pivot="0 1">
      <object name="rowArea" rect="left 0 1080, top 0 1900"><Image/>
        <MyScrollRect content="row" horizontal="true" vertical="false" inertia="false"/>
        <object name="row" rect="left 0 3000, fill" pivot="0 1"/>
      </object></object></object>)");
  const SceneObject &page = *canvas.Find("page"), &row = *canvas.Find("row");
  // The row moves to the left as it scrolls and the page upwards, so the sign of x is turned to
  // make both numbers grow.
  const auto getScrolled = [&] { return std::pair(-row.GetPosition().x, page.GetPosition().y); };
  Drag(0, {900, 900}, {700, 900});
  EXPECT_EQ(getScrolled(), std::pair(100.0f, 0.0f));
  Drag(1, {800, 600}, {800, 800});  // a second finger doesn't influence the drag of the first one
  // The first finger still holds the row, so its further 100 count in full and make 200.
  Touch(0, TouchPhase::Moved, {600, 900});
  Touch(0, TouchPhase::Ended, {600, 900});
  Touch(1, TouchPhase::Ended, {800, 800});
  EXPECT_EQ(getScrolled(), std::pair(200.0f, 0.0f));
  Drag(0, {900, 900}, {700, 900});
  Touch(0, TouchPhase::Ended, {700, 900});
  EXPECT_EQ(getScrolled(), std::pair(300.0f, 0.0f));
  // Begins on the row but goes upwards, so the row stays at 300 and the drag passes to the page
  // around it.
  Drag(0, {900, 900}, {900, 1100});
  EXPECT_EQ(getScrolled(), std::pair(300.0f, 100.0f));
}

TEST_F(WidgetsTest, RowsFollowOnlyTheFirstFinger)
{
  // Both parts of the row have a UIEventListener of their own, and drags that begin on them must
  // still scroll the row.
  SceneObject& canvas = Make(R"(<object name="rowArea" rect="fill"><Image/>
    <MyScrollRect content="row" horizontal="true" vertical="false" inertia="false"/>
    <object name="row" rect="left 0 3000, fill" pivot="0 1">
      <object name="first" rect="left 0 500, fill"><Image/><UIEventListener/></object>
      <object name="second" rect="left 500 2500, fill"><Image/><UIEventListener/></object>
    </object></object>)");
  const auto getScrolled = [&] { return -canvas.Find("row")->GetPosition().x; };
  Drag(0, {900, 900}, {700, 900});
  EXPECT_EQ(getScrolled(), 100);
  Drag(1, {200, 600}, {200, 800});  // moves at right angles to the row
  Touch(0, TouchPhase::Moved, {600, 900});
  EXPECT_EQ(getScrolled(), 200);
  Touch(0, TouchPhase::Ended, {600, 900});
  // The first finger has been lifted, but the second doesn't take over its drag, even though it
  // now moves along the row.
  Touch(1, TouchPhase::Moved, {100, 800});
  Touch(1, TouchPhase::Ended, {100, 800});
  EXPECT_EQ(getScrolled(), 200);
  Drag(0, {900, 900}, {700, 900});
  EXPECT_EQ(getScrolled(), 300);

  // The finger went down on this part, and it is gone before the finger is lifted. The row must
  // still notice the end of the drag, or it would keep waiting for finger 0 and ignore finger 1
  // below.
  canvas.Find("second")->DestroyNow();  // destroys the area while a finger is on it
  Touch(0, TouchPhase::Ended, {700, 900});
  Drag(1, {900, 900}, {700, 900});
  EXPECT_EQ(getScrolled(), 400);
}

TEST_F(WidgetsTest, OverlappingScrollAreasShareDragsByDirection)
{
  // The upper area covers the lower one and gets the touches first. It scrolls its column itself,
  // while DragDirectionEvent hands sideways drags to the area named in targetScrollRect.
  SceneObject& canvas = Make(R"(
    <object name="below" rect="fill"><CustomDragScollRect content="row" horizontal="true" vertical="false" inertia="false"/>
      <object name="row" rect="left 0 3000, fill" pivot="0 1"/></object>
    <object name="above" rect="fill"><Image/><CustomDragScollRect content="column" inertia="false"/>
      <DragDirectionEvent targetScrollRect="below"/>
      <object name="column" rect="fill, top 0 4000" pivot="0 1"/></object>)");
  canvas.Find("above")->Get<DragDirectionEvent>()->Init();
  Drag(0, {900, 900}, {700, 900});
  // the drag continues to move the row, although the finger now moves down
  Touch(0, TouchPhase::Moved, {700, 1100});
  // The direction is decided once per drag, so the finger has to be lifted before the next drag
  // can choose the column.
  Touch(0, TouchPhase::Ended, {700, 1100});
  EXPECT_EQ(canvas.Find("row")->GetPosition().x, -100);
  EXPECT_EQ(canvas.Find("column")->GetPosition().y, 0);
  Drag(0, {900, 900}, {900, 1100});
  EXPECT_EQ(canvas.Find("row")->GetPosition().x, -100);
  EXPECT_EQ(canvas.Find("column")->GetPosition().y, 100);
}
