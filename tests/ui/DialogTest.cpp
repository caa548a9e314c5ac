#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Particles.h"
#include "engine/input/Input.h"
#include "engine/net/HttpClient.h"
#include "tests/ui/WindowTest.h"
#include "ui/effects/UIRenderOrders.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/Panel_MessageBox.h"
#include "ui/windows/Panel_TopMaskWindow.h"
#include "ui/windows/TopTipWindow.h"

using namespace vessa;

namespace {

std::vector<std::string> heard;

template <int number>
class Popup : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override
  {
    property.windowType = UIWindowType::Popup;
    property.bgMaskMode = UIWindowBgMaskMode::Black;
  }
  void OnClickButton(SceneObject&) override { heard.push_back("button " + std::to_string(number)); }
  void OnClickBgMask() override { heard.push_back("mask " + std::to_string(number)); }
  void OnAndroidBackDown() override { heard.push_back("back " + std::to_string(number)); }
};
class Popup1 : public Popup<1> {
  REFLECT_FIELDS_FROM(Popup1, BaseWindow)
};
class Popup2 : public Popup<2> {
  REFLECT_FIELDS_FROM(Popup2, BaseWindow)
};
class Popup3 : public Popup<3> {
  REFLECT_FIELDS_FROM(Popup3, BaseWindow)
};

struct DialogTest : WindowTest {
  DialogTest() { heard.clear(); }
  std::function<void()> Hear(const std::string& text)
  {
    return [text] { heard.push_back(text); };
  }
  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }
  bool IsToastThere()
  {
    const auto* const toast = Manager().GetWindow<Panel_CommonTipView>();
    return toast && toast->GetObject().IsActive();
  }
};
using Heard = std::vector<std::string>;

}  // namespace

TEST_F(DialogTest, OnlyTheTopWindowReactsToInput)
{
  RegisterWithButton<Popup1>("<object name='sparks'><Particles order='1'/><UIEffectRenderOrder/></object>");
  RegisterWithButton<Popup2>("<object name='model'><MeshRenderer order='1'/><UIModelRenderOrder/></object>");
  RegisterWithButton<Popup3>();
  const auto answer = [&] {
    app.Tap(Vec2{540, 960});
    app.Tap(Vec2{50, 50});
    app.SendKey("Escape");
    Wait(0.1f);
    return TakeHeard();
  };
  Manager().ShowWindow<Popup1>();
  Manager().ShowWindow<Popup2>();
  Manager().ShowWindow<Popup3>();
  Wait(0.1f);
  const auto orderOf = [&](const char* path) {
    SceneObject& object = *app.Find(path);
    const Drawable* const drawable = object.Get<Drawable>();
    return drawable ? drawable->GetOrder() : object.Get<Canvas>()->GetOrder();
  };
  const std::vector<int> orders = {orderOf("Popup1"), orderOf("Popup1/sparks"), orderOf("Popup2"),
                                   orderOf("Popup2/model"), orderOf("Popup3")};
  EXPECT_EQ(orders, (std::vector<int>{300, 301, 302, 303, 304}));
  EXPECT_EQ(answer(), (Heard{"button 3", "mask 3", "back 3"}));

  Manager().HideWindow<Popup1>();
  Manager().ShowWindow<Popup1>();  // opens above the newer windows
  EXPECT_EQ(answer(), (Heard{"button 1", "mask 1", "back 1"}));
  EXPECT_GT(orderOf("Popup1"), orderOf("Popup3"));
  EXPECT_EQ(orderOf("Popup1/sparks"), orderOf("Popup1") + 1);
  Manager().HideWindow<Popup1>();
  Manager().HideWindow<Popup3>();
  EXPECT_EQ(answer(), (Heard{"button 2", "mask 2", "back 2"}));
}

TEST_F(DialogTest, MessageBoxRejectsAnotherUntilItHasClosed)
{
  const auto openNext = [&] {
    heard.push_back("gone");
    MessageBox::Show(&Manager(), {.title = "second", .onOkClick = Hear("ok 2")});
  };
  MessageBox::Show(&Manager(), {.content = "first", .onOkClick = Hear("ok 1"), .onOkClick_later = openNext});
  MessageBox::Show(&Manager(), {.content = "dropped",
                                .onOkClick = Hear("never"),
                                .onAndroidOrBackClcik = Hear("dropped"),
                                .onOkClick_later = Hear("never")});
  EXPECT_EQ(TakeHeard(), Heard());
  app.Step();
  EXPECT_EQ(TakeHeard(), Heard{"dropped"});
  EXPECT_EQ(app.Find("Panel_MessageBox/lb_content")->GetRect().width, 580);
  Wait(0.7f);
  EXPECT_TRUE(app.Tap("btn2_ok"));
  EXPECT_EQ(TakeHeard(), Heard{"ok 1"});
  app.Tap("btn2_ok");  // has no effect, since the dialog is already fading out
  Wait(1);
  EXPECT_EQ(TakeHeard(), Heard{"gone"});
  EXPECT_TRUE(app.Tap("btn2_ok"));
  EXPECT_EQ(TakeHeard(), Heard{"ok 2"});
}

TEST_F(DialogTest, MessageBoxReportsHowItWasClosed)
{
  const MessageBoxContent content = {.content = "?",
                                     .onOkClick = Hear("ok"),
                                     .onNoClick = Hear("no"),
                                     .onAndroidOrBackClcik = Hear("back"),
                                     .onOkClick_later = Hear("ok later"),
                                     .onNoClick_later = Hear("no later")};
  const struct {
    const char* way;
    Heard heard;
  } cases[] = {{"btn2_ok", {"ok", "ok later"}},
               {"btn2_no", {"no", "no later"}},
               {"closeBtn", {"back"}},
               {"Escape", {"back"}},
               {"_WindowBg", {}}};
  for (const auto& [way, expected] : cases) {
    SCOPED_TRACE(way);
    MessageBox::Show(&Manager(), content);
    Wait(0.7f);
    if (std::string(way) == "Escape")
      app.SendKey(way);
    else if (std::string(way) == "_WindowBg")
      app.Tap(Vec2{20, 20});
    else
      EXPECT_TRUE(app.Tap(way));
    Wait(0.5f);
    EXPECT_EQ(TakeHeard(), expected);
  }
  EXPECT_TRUE(Manager().IsWindowShown<Panel_MessageBox>());  // a touch beside the box doesn't close it
}

TEST_F(DialogTest, MessageBoxHiddenByCodeAnswersLikeTheBackKey)
{
  const MessageBoxContent content = {.content = "?",
                                     .onNoClick = Hear("no"),
                                     .onAndroidOrBackClcik = Hear("back"),
                                     .onOkClick_later = Hear("ok")};
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"hidden", [] { MessageBox::Hide(); }},
      {"all hidden", [] { Manager().HideAllWindow(); }},
      {"destroyed", [] { Manager().DestroyWindow<Panel_MessageBox>(); }}};
  for (const auto& [way, go] : ways) {
    for (const bool isAnswered : {false, true}) {
      SCOPED_TRACE(way);
      MessageBox::Show(&Manager(), content);
      Wait(0.7f);
      if (isAnswered)
        app.Tap("btn2_ok");
      EXPECT_EQ(TakeHeard(), Heard());
      go();
      Wait(0.5f);
      EXPECT_EQ(TakeHeard(), Heard{isAnswered ? "ok" : "back"});
    }
  }
}

TEST_F(DialogTest, MessageBoxIgnoresTouchesRightAfterOpening)
{
  MessageBox::Show(&Manager(), {.content = "?", .onOkClick = Hear("ok")});
  Wait(0.5f);
  app.Tap("btn2_ok");
  EXPECT_EQ(TakeHeard(), Heard());
  Wait(0.1f);
  app.Tap("btn2_ok");
  EXPECT_EQ(TakeHeard(), Heard{"ok"});
}

TEST_F(DialogTest, MessageBoxSkipsCallbacksOfADestroyedOwner)
{
  SceneObject& owner = Manager().GetObject().AddChild("owner");
  MessageBox::Show(&owner, {.onOkClick = Hear("dead")});
  Wait(0.7f);
  owner.DestroyNow();
  EXPECT_TRUE(app.Tap("btn2_ok"));
  EXPECT_EQ(TakeHeard(), Heard{});
}

TEST_F(DialogTest, BottomSheetAnswersOnceHoweverItCloses)
{
  const auto answer = [](bool isOk) { heard.push_back(isOk ? "ok" : "no"); };
  for (const char* way : {"okBtn", "noBtn", "closeBtn", "beside"}) {
    Panel_CommonDownPopView::ShowView(&Manager(), {.des = "?", .action = answer});
    Wait(0.7f);
    EXPECT_FALSE(app.Find("Panel_CommonDownPopView/title")->IsActive());
    if (std::string(way) == "beside")
      app.Tap(Vec2{540, 1800});
    else
      EXPECT_TRUE(app.Tap(way));
    app.Tap("okBtn");  // has no effect, since the dialog is already closing
    Wait(0.5f);
    EXPECT_EQ(TakeHeard(), Heard{std::string(way) == "okBtn" ? "ok" : "no"}) << way;
  }
  Panel_CommonDownPopView::ShowView(&Manager(), {.des = "?", .action = answer});
  Manager().HideAllWindow();
  Wait(0.1f);
  EXPECT_EQ(TakeHeard(), Heard{"no"}) << "nobody has touched it";
}

TEST_F(DialogTest, ToastsDisappearByTimeOrTouch)
{
  Panel_CommonTipView::ShowView("a", false, 0);
  Wait(3.4f);
  EXPECT_TRUE(IsToastThere());
  Wait(0.2f);
  EXPECT_FALSE(IsToastThere());

  Panel_CommonTipView::ShowView("a");
  Wait(1);
  app.Tap(Vec2{540, 100});
  Wait(0.1f);
  EXPECT_TRUE(IsToastThere()) << "nobody could have read it";
  Wait(1);
  app.Tap(Vec2{540, 100});
  Wait(0.1f);
  EXPECT_FALSE(IsToastThere());

  Panel_CommonTipView::ShowView("a");
  Wait(3.3f);
  Panel_CommonTipView::ShowView("b");  // replaces the message that is fading out
  Wait(3.4f);
  EXPECT_TRUE(IsToastThere());
  Wait(0.3f);
  EXPECT_FALSE(IsToastThere());
}

TEST_F(DialogTest, TopMaskBlocksTouchesUntilAllOwnersAreDone)
{
  using Mask = Panel_TopMaskWindow;
  const auto isBlocked = [&] {
    Wait(0.05f);
    const SceneObject* const touched = Input::FindTouched({540, 960});
    return touched && touched->GetAbove<Mask>();
  };
  const auto owner = std::make_unique<Tracked>();
  auto lost = std::make_unique<Tracked>();
  Mask::OpenTopMask(owner.get(), true);
  for (int i = 0; i < 3; ++i)
    Mask::OpenTopMask(lost.get());
  Mask::OpenTopMask();
  EXPECT_TRUE(isBlocked());
  EXPECT_TRUE(app.Find("Panel_TopMaskWindow/loading")->IsActive());
  Mask::CloseTopMask(owner.get());
  Mask::CloseTopMask(owner.get());  // the second call has no effect
  Mask::CloseTopMask();
  Mask::CloseTopMask();
  EXPECT_TRUE(isBlocked());
  Mask::CloseTopMask(lost.get());
  EXPECT_TRUE(isBlocked());
  lost = nullptr;
  EXPECT_FALSE(isBlocked());
  Mask::OpenTopMask();
  EXPECT_TRUE(isBlocked()) << "earlier closings don't count";
  Mask::CloseTopMask();
  EXPECT_FALSE(isBlocked());
}

// The banner for a slow connection must appear only if a single request takes longer than six seconds, even
// if requests follow each other without a pause.
TEST_F(DialogTest, SlowConnectionBannerNeedsOneLongRequest)
{
  Manager().ShowWindow<TopTipWindow>();
  const auto shownHeight = [&] { return app.Find("aniRect")->GetRect().height; };
  TopTipWindow::Request last;
  for (int i = 0; i < 5; ++i) {
    TopTipWindow::Request next = TopTipWindow::WatchRequest("list");
    Wait(1);
    last = std::move(next);
    Wait(3);
    EXPECT_EQ(shownHeight(), 0) << i;
  }
  TopTipWindow::Request slow = TopTipWindow::WatchRequest("slow");
  last = nullptr;
  Wait(5);
  const TopTipWindow::Request quick = TopTipWindow::WatchRequest("quick");
  Wait(2);
  EXPECT_EQ(shownHeight(), 100);
  slow = nullptr;
  Wait(1);
  EXPECT_EQ(shownHeight(), 0);
}

// Each list that arrives closes the banner, even if none is open.
TEST_F(DialogTest, TopBannerReportsTheNetworkAfterAListHasArrived)
{
  TopTipWindow& banner = *Manager().ShowWindow<TopTipWindow>();
  const auto shownHeight = [&] { return app.Find("aniRect")->GetRect().height; };
  const auto loseNetwork = [&] {
    banner.CloseIfTypeEqualNetError();
    HttpClient::SetOffline(true);
    TopTipWindow::WatchRequest("list").reset();
    Wait(0.5f);
  };
  loseNetwork();
  EXPECT_EQ(shownHeight(), 100);
  HttpClient::SetOffline(false);
  loseNetwork();
  EXPECT_EQ(shownHeight(), 0) << "ten seconds must pass between two banners";
  Wait(11);
  EXPECT_EQ(shownHeight(), 100);

  HttpClient::SetOffline(false);
  banner.CloseIfTypeEqualNetError();
  const TopTipWindow::Request slow = TopTipWindow::WatchRequest("list");
  Wait(9);
  EXPECT_EQ(shownHeight(), 0);
  Wait(2);
  EXPECT_EQ(shownHeight(), 100);
}

// The network disappears while a list is being loaded.
TEST_F(DialogTest, TopBannerDoesNotCallAMissingNetworkSlow)
{
  Manager().ShowWindow<TopTipWindow>();
  TopTipWindow::Request request = TopTipWindow::WatchRequest("list");
  Wait(1);
  HttpClient::SetOffline(true);
  request = nullptr;
  Wait(7);
  EXPECT_EQ(app.Find("topTipsText")->Get<Text>()->GetText(), "No internet connection");
}

TEST_F(DialogTest, TopBannerShowsSlowConnectionsAndTips)
{
  TopTipWindow& banner = *Manager().ShowWindow<TopTipWindow>();
  const auto shownHeight = [&] { return app.Find("aniRect")->GetRect().height; };
  banner.CheckSlowConnectTimer("pictures");
  Wait(5.5f);
  banner.CloseTopTips();  // closed before the time limit for slow connections
  Wait(2);
  EXPECT_EQ(shownHeight(), 0);

  banner.CheckSlowConnectTimer("pictures");
  Wait(6.5f);
  EXPECT_EQ(shownHeight(), 100);
  banner.CloseTopTips();
  Wait(0.5f);
  EXPECT_EQ(shownHeight(), 0);

  // ignored, as it follows the last banner within ten seconds
  banner.CallOpen("tip", TopTipWindowType::Tips);
  Wait(0.5f);
  EXPECT_EQ(shownHeight(), 0);
  banner.CallOpen("tip", TopTipWindowType::Tips, false, true);
  banner.CloseTopTips();
  Wait(1);
  EXPECT_EQ(shownHeight(), 100) << "a tip can be read";
  Wait(1);
  EXPECT_EQ(shownHeight(), 0);
}
