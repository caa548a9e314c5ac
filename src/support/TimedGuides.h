#pragma once

#include <map>
#include <optional>

#include "framework/Opener.h"
#include "framework/SceneSingleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct FlipCardTokenChangedArgs;
struct FlipTagItemClickArgs;
struct GalleryPictureScrollValueChangedArgs;
struct PaintRoomArgs;
struct PaintViewExitArgs;
struct PictureItemClickArgs;

namespace ScreenOpeners {
inline constinit Opener<bool()>
    IsLoginTaskWaiting;  // of the flip cards: its reward, while no card can be turned
}

// A guide ends with it.
class GuideOwner : public Component {
  REFLECT_FIELDS(GuideOwner)
};

// Points at features once, when the player hesitates in front of them. Who finds them by himself never sees
// it.
class TimedGuides : public SceneSingleton<TimedGuides> {
public:
  struct Guide {
    const char* key;
    int wait;              // seconds of hesitation
    bool (*isMoment)();    // whether the player is there now
    bool (*isNeedless)();  // he has just done it by himself; may be null
    std::vector<ButtonGuide::Step> steps;
  };
  static const std::vector<Guide>& GetAll();
  static bool IsSeen(const std::string& key);
  static void MarkSeen(const std::string& key);

protected:
  void OnInit() override;

private:
  struct Waiting {
    int seconds = 0;
    Ref<SceneObject> owner;  // of the guide that waits for its button, or shows
    std::optional<float> scrolledFrom;
  };
  void OnSecondTick();
  void Watch(const Guide& guide, Waiting& waiting);
  bool IsNew(const char* key) { return m_waiting[key].seconds > 0; }  // not known before this moment began
  void OnGalleryScrolled(const GalleryPictureScrollValueChangedArgs& args);
  void OnPictureItemClick(const PictureItemClickArgs& args);
  void OnFlipTagItemClick(const FlipTagItemClickArgs&) { FindCards(); }
  void FindCards();
  void OnFlipCardTokenChanged(const FlipCardTokenChangedArgs&);
  void OnPaintRoom(const PaintRoomArgs& args);

  std::map<std::string, Waiting> m_waiting;

  REFLECT_FIELDS(TimedGuides)
};

// Says that any touch finds its colour, to players who wait for 5 seconds.
class Guide_ClickPaint : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnUpdate() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnBeforePaintViewExit(const PaintViewExitArgs&) { Hide(); }

  REFLECT_FIELDS_FROM(Guide_ClickPaint, BaseWindow)
};

// The windows of guides whose moment only their hosts know. Each shows its button's guide, once that is
// there, and goes with it.
class HostGuide : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnUpdate() override;

protected:
  virtual ButtonGuide::Step GetStep(const std::string& target) const = 0;
  virtual const char* GetKey() const { return ""; }  // empty: the host decides how often it comes

private:
  bool m_isSeen = false;

  REFLECT_FIELDS_FROM(HostGuide, BaseWindow)
};

class Guide_GalleryDragUp : public HostGuide {
  ButtonGuide::Step GetStep(const std::string&) const override
  {
    return {ButtonGuide::Point, "GameBottomMenu", "Pull up: more that you like", true, ButtonGuide::PullList};
  }
  REFLECT_FIELDS_FROM(Guide_GalleryDragUp, HostGuide)
};

// The context "objName" holds the name of the tab.
class Panel_Guide_ForuCatalog : public HostGuide {
public:
  void OnBeforeHide(UIWindowContextData* hideData) override;

private:
  ButtonGuide::Step GetStep(const std::string& target) const override
  {
    return {.way = ButtonGuide::Touch,
            .button = target,
            .text = "Your pictures are here",
            .endsBeside = true,
            .fromBelow = true};
  }
  REFLECT_FIELDS_FROM(Panel_Guide_ForuCatalog, HostGuide)
};

class Guide_PetClothing : public HostGuide {
  ButtonGuide::Step GetStep(const std::string&) const override
  {
    return {ButtonGuide::Touch, "guide_clothing_1001", "Paint it, and Mochi wears it", true};
  }
  const char* GetKey() const override { return "HaveShowClickClothingGuide"; }
  REFLECT_FIELDS_FROM(Guide_PetClothing, HostGuide)
};

}  // namespace vessa
