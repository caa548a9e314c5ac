#pragma once

#include <map>
#include <optional>

#include "framework/Opener.h"
#include "framework/SceneSingleton.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct GalleryPictureScrollValueChangedArgs;
struct PaintRoomArgs;

namespace ScreenOpeners {
// whether a login reward of the flip cards can be collected while no card can be turned
inline constinit Opener<bool()> IsLoginTaskWaiting;
}  // namespace ScreenOpeners

// Owner of a guide. After this component is destroyed, no further step of the guide appears.
class GuideOwner : public Component {
  REFLECT_FIELDS(GuideOwner)
};

// Points at features, once for each, when the player has spent some time in front of them. Some guides are
// skipped if the player has already used the feature.
class TimedGuides : public SceneSingleton<TimedGuides> {
public:
  struct Guide {
    const char* key;
    int wait;            // seconds of hesitation before the guide appears
    bool (*isMoment)();  // whether the player is in the right place now
    // whether the player has already used the feature, so that the guide can be skipped; may be null
    bool (*isNeedless)();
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
    Ref<SceneObject> owner;  // owner of the guide that is shown or waits for its button
    std::optional<float> scrolledFrom;
  };
  void OnSecondTick();
  void Watch(const Guide& guide, Waiting& waiting);
  // whether the guide was still unseen when the player came to the place where it appears
  bool IsNew(const char* key) { return m_waiting[key].seconds > 0; }
  void OnGalleryScrolled(const GalleryPictureScrollValueChangedArgs& args);
  void OnPictureItemClick();
  void FindCards();
  void OnFlipCardTokenChanged();
  void OnPaintRoom(const PaintRoomArgs& args);

  std::map<std::string, Waiting> m_waiting;

  REFLECT_FIELDS(TimedGuides)
};

// Explains the mode in which every touched area is painted, whatever colour is selected. Appears when the
// player has painted nothing in this mode for 5 seconds.
class Guide_ClickPaint : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnUpdate() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnBeforePaintViewExit() { Hide(); }

  REFLECT_FIELDS_FROM(Guide_ClickPaint, BaseWindow)
};

// Base class for guides that another screen opens at the right moment. Shows a guide for one button and
// closes together with that guide.
class HostGuide : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnUpdate() override;

protected:
  virtual ButtonGuide::Step GetStep(const std::string& target) const = 0;
  // preference that stores whether the guide was seen; empty: the guide is shown each time it is opened
  virtual const char* GetKey() const { return ""; }

private:
  bool m_isSeen = false;

  REFLECT_FIELDS_FROM(HostGuide, BaseWindow)
};

// Shows how to scroll the list "For you" to players who hesitate at its top.
class Guide_GalleryDragUp : public HostGuide {
  ButtonGuide::Step GetStep(const std::string&) const override
  {
    return {ButtonGuide::Point, "GameBottomMenu", "Pull up: more that you like", true, ButtonGuide::PullList};
  }
  REFLECT_FIELDS_FROM(Guide_GalleryDragUp, HostGuide)
};

// Guide to the gallery's "For you" tab. It is opened with the name of the tab's object.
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

// Points at the first thing for the pet that the player can win, when he opens the wardrobe.
class Guide_PetClothing : public HostGuide {
  ButtonGuide::Step GetStep(const std::string&) const override
  {
    return {ButtonGuide::Touch, "guide_clothing_1001", "Paint it, and Mochi wears it", true};
  }
  const char* GetKey() const override { return "HaveShowClickClothingGuide"; }
  REFLECT_FIELDS_FROM(Guide_PetClothing, HostGuide)
};

}  // namespace vessa
