#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// Settings for pulling the list beyond one of its ends.
struct PullRefreshSetting {
  bool enable = false;
  float height = 0;                      // how far the content must be pulled beyond its edge
  float elasticHeight = 0;               // how far beyond its edge the content is held during the refresh
  std::function<bool()> triggerHandler;  // starts the refresh; returns false if none begins
  Maybe<SceneObject> tip;                // object that is shown during the refresh
};
REFLECT(PullRefreshSetting, enable, height, elasticHeight, tip)

// Settings for scrolling near the end of the list.
struct LimitRefreshSetting {
  bool enable = false;
  float height = 0;    // distance from the end of the content at which the handler is called
  float interval = 0;  // seconds until the handler can be called again after it has returned true
  std::function<bool()> triggerHandler;
};
REFLECT(LimitRefreshSetting, enable, height, interval)

// Calls functions that refresh or extend the list on this object: when the player pulls it down at its top,
// pulls it up at its end, or scrolls near its end. What counts is the content's position when the finger is
// lifted or the mouse wheel has stopped.
class PullRefresh : public Component {
public:
  enum class Status : std::int32_t {
    None,
    TriggerPullDown,  // the handler is called in the next OnFrame()
    TriggerPullUp,
    WaitPullDownRefresh,  // a refresh runs, and the list is held in its pulled position
    WaitPullUpRefresh
  };

  void Init();
  void SetPullDownAction(std::function<bool()> fn) { m_pullDownSetting.triggerHandler = std::move(fn); }
  void SetPullUpAction(std::function<bool()> fn) { m_pullUpSetting.triggerHandler = std::move(fn); }
  void SetTailRefreshAction(std::function<bool()> fn) { m_tailRefreshSetting.triggerHandler = std::move(fn); }
  const PullRefreshSetting& GetPullDownSetting() const { return m_pullDownSetting; }
  bool IsWaitPullDownRefresh() const { return m_status == Status::WaitPullDownRefresh; }
  bool IsWaitPullUpRefresh() const { return m_status == Status::WaitPullUpRefresh; }

  void FinishRefresh();  // ends the refresh; the list moves back by itself
  void ForceFinish();    // ends the refresh; a list that is held at its top jumps back at once

  void OnFirstFrame() override { Init(); }
  void OnFrame() override;

private:
  void OnTouchScrollEnd(Vec2 from, Vec2 to, const PointerEvent& event);
  bool CheckPullDown();
  bool CheckPullUp();
  void CheckTailRefresh();
  float GetBeyondEnd() const;  // how far the content's end is above the lower edge of the viewport
  void Begin(PullRefreshSetting& setting, Status waiting, float heldY);
  void Reset();

  PullRefreshSetting m_pullDownSetting, m_pullUpSetting;
  LimitRefreshSetting m_tailRefreshSetting;
  Status m_status = Status::None;
  Maybe<ScrollView> m_scrollRect;
  Routine m_coolDown;

  REFLECT_FIELDS(PullRefresh, m_pullDownSetting, m_pullUpSetting, m_tailRefreshSetting)
};

}  // namespace vessa
