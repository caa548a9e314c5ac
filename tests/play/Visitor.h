#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <string>

#include "app/Entrances.h"
#include "config/ConfigDataProxy.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/Text.h"
#include "framework/events/Opening.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

namespace vessa {

// Windows that the diary ignores, since they are no pop-ups.
inline const std::set<std::string> asked = {"GameMainWindow",
                                            "Panel_EnterGame",
                                            "Panel_PreLoading",
                                            "Panel_Loading",
                                            "Panel_PaintView",
                                            "Panel_PaintFinish",
                                            "Panel_FinishTransView",
                                            "Panel_StoryFinish",
                                            "Panel_PaintFinishTransition",
                                            "TopTipWindow",
                                            "Panel_TopMaskWindow",
                                            "ShowRewardsAfterPaintingWindow",
                                            "Panel_Test"};

// Buttons that accept an offer, by window. A visitor with takesAll touches each once per
// GoHome().
inline const std::map<std::string, std::string> offers = {{"SignWindow", "btnSign"},
                                                          {"GetPictureRewardWindow", "closeBtn"},
                                                          {"Panel_Comment", "rateBtn"},
                                                          {"Panel_AccountLoginChoice", "googleBtn"},
                                                          {"FacebookLoginGateWindow", "loginBtn"},
                                                          {"Panel_HidePictureGuide", "hideNowBtn"},
                                                          {"Panel_NotificationSettingTip", "setNowBtn"}};

// Checks the game in each frame and writes down all pop-ups, tips and entrances that appear on their own.
class Diary : public Tracked {
public:
  std::string text;
  std::set<std::string> names;  // names of the noted windows, entrances, cards and banners
  int popUps = 0;               // number of pop-ups since the last SetMoment()

  void BeginDay(int day)
  {
    m_day = day;
    m_windows.clear();
    m_watch = Watch(this).Start(this);
  }
  void SetMoment(const std::string& moment)
  {
    m_moment = moment;
    popUps = 0;
  }
  // while true, new windows count as opened by the player
  void SetAnswering(bool isAnswering) { m_isAnswering = isAnswering; }

private:
  static Routine Watch(Diary* self)
  {
    for (;;) {
      if (UIManager::Instance()->GetWindow("GameMainWindow"))
        self->Look();
      co_yield Frames{1};
    }
  }
  void Look()
  {
    std::set<std::string> windows;
    for (const BaseWindow* const window : UIManager::Instance()->GetAllShownWindows()) {
      const std::string& name = window->GetObject().name;
      windows.insert(name);
      if (m_windows.contains(name) || asked.contains(name) || m_isAnswering)
        continue;
      if (name == "PetEntranceWindow" && !m_places.insert(name).second)
        continue;  // the pet stays visible, so only its first appearance counts
      const bool mustBeClosed = UIManager::Instance()->GetCurrentTopWindow() == window;
      popUps += mustBeClosed;
      Note(mustBeClosed ? "pop-up" : "tip", name + ReadTip(*window));
    }
    m_windows = std::move(windows);
    NoteNew("entrance", Entrances::GetAll());
    NoteNew("card", ListCards::GetAll());
    NoteNew("banner", TopBanners::GetAll());
  }
  static std::string ReadTip(const BaseWindow& window)
  {
    const SceneObject* const tip = window.GetObject().Find("tip/label");
    return tip ? " \"" + tip->Get<Text>()->GetText() + "\"" : "";
  }
  template <class Places>
  void NoteNew(const char* kind, const Places& places)
  {
    for (const FeaturePlace& place : places) {
      if (!place.CanShow())
        m_places.erase(place.templateName);
      else if (m_places.insert(place.templateName).second)
        Note(kind, place.templateName);
    }
  }
  void Note(const char* kind, const std::string& what)
  {
    const std::string time =
        DateTime::FromUnixSeconds(Clock::DeviceTime() - std::fmod(Clock::DeviceTime(), 600))
            .ToString("HH:mm");
    text += Format("day {0}, {1}, {2}: {3} {4}\n", m_day, time, m_moment, kind, what);
    names.insert(what.substr(0, what.find(' ')));
  }

  int m_day = 0;
  std::string m_moment;
  std::set<std::string> m_windows, m_places;
  bool m_isAnswering = false;
  Routine m_watch;
};

// Paints some pictures on chosen days, ten minutes each. Expects at most one pop-up at the start and after
// each picture, and at most three a day.
struct Visitor {
  bool takesAll = false;
  // the day before the first one, at the time at which each visit starts
  DateTime dayBefore{2026, 3, 1, 15, 0, 0};
  std::shared_ptr<SampleServer> server = MakeQuickServer();
  Diary diary = {};
  int quiet = 0, busy = 0;  // number of GoHome() calls after day 10 without and with pop-ups
  const LastingFolder folder = {};

  void PlayDay(int day, int pictures = 2, bool isOffline = false)
  {
    diary.SetMoment("at the start");
    Player player({.dataFolder = folder.path}, [&] {
      Clock::SetDeviceTime(dayBefore.AddDays(day).ToUnixSeconds(), 0);
      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
      HttpClient::SetOffline(isOffline);
    });
    diary.BeginDay(day);
    int popUps = GoHome(player, day);
    for (int i = 1; i <= pictures; ++i) {
      diary.SetMoment(Format("picture {0}", i));
      Paint(player);
      diary.SetMoment(Format("after picture {0}", i));
      popUps += GoHome(player, day);
    }
    EXPECT_LE(popUps, 3) << "day " << day;
  }
  void Paint(Player& player)
  {
    std::string name = FindNewPicture();
    // If all loaded pictures are painted, scrolls down until the next page is loaded.
    for (int i = 0; i < 30 && name.empty(); ++i) {
      player.Swipe(600);
      player.Wait(1);
      name = FindNewPicture();
    }
    ASSERT_FALSE(name.empty());
    UIBridge::onPictureItemClick.Raise({.picName = name,
                                        .extraData = std::make_shared<NormalPicClickExtraData>(
                                            PicViewType::Gallery, DataHelper::PicTypeInUI::gallery)});
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView")) << name;
    player.Wait(2);
    if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide"))
      player.App().SendKey("Escape");
    player.PaintAll();
    player.Wait(15);
    player.App().Step(600);
  }
  // Returns the first open picture that isn't painted yet, or "" if none is loaded. Leaves out pictures that
  // ship with the game, since they take long to paint. Without any list from the server there are no others.
  static std::string FindNewPicture()
  {
    const auto* const listed = NetDataHelper::GetNetPictureList(0);
    const auto isNew = [listed](const std::string& name) {
      return !DataHelper::IsPictureHasPainted(name) && !(listed && DataHelper::IsBuiltinPicData(name)) &&
             !DataHelper::IsJigsawPic(name) && DataHelper::GetPicUnlokData(name, {});
    };
    const auto& names = listed ? *listed : ConfigDataProxy::Get()->GetBuiltinPicList();
    const auto found = std::ranges::find_if(names, isNew);
    return found == names.end() ? "" : *found;
  }
  // Closes all windows above the gallery and returns the number of pop-ups.
  int GoHome(Player& player, int day)
  {
    std::set<std::string> answered;
    for (int rest = 0, i = 0; rest < 3 && i < 60; ++i) {
      player.Wait(1);
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      const std::string name = top ? top->GetObject().name : "";
      rest = name == "GameMainWindow" ? rest + 1 : 0;
      if (rest > 0 || (top && top->IsLock()))
        // Waits if the gallery is already in front, or if the top window is locked because it is still
        // opening.
        continue;
      const auto offer = offers.find(name);
      if (takesAll && offer != offers.end() && answered.insert(name).second) {
        diary.SetAnswering(true);
        player.App().Tap(name + "/" + offer->second);
        player.Wait(4);
      } else {
        player.App().SendKey("Escape");
      }
    }
    diary.SetAnswering(false);
    EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow()->GetObject().name, "GameMainWindow");
    EXPECT_LE(diary.popUps, 1) << diary.text.substr(diary.text.size() - 300);
    if (day > 10)
      ++(diary.popUps > 0 ? busy : quiet);
    return diary.popUps;
  }
};

}  // namespace vessa
