#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

struct PullRefreshSetting {
  bool enable = false;
  float height = 0;                      // how far the content has to be pulled beyond its edge
  float elasticHeight = 0;               // where it is held during the refresh
  std::function<bool()> triggerHandler;  // begins the refresh; false: it doesn't
  Maybe<SceneObject> tip;                // shown meanwhile
};
REFLECT(PullRefreshSetting, enable, height, elasticHeight, tip)

struct LimitRefreshSetting {
  bool enable = false;
  float height = 0;    // so near to the end of the content
  float interval = 0;  // seconds until the next one
  std::function<bool()> triggerHandler;
};
REFLECT(LimitRefreshSetting, enable, height, interval)

// Lets the list beside it be refreshed by hand: pulled down at its top, pulled up at its end, or merely
// scrolled near to its end. All that counts is where the content is when the finger lifts, or the wheel has
// moved it.
class PullRefresh : public Component {
public:
  enum class Status : std::int32_t {
    None,
    TriggerPullDown,  // until the next frame
    TriggerPullUp,
    WaitPullDownRefresh,  // the list is held
    WaitPullUpRefresh
  };

  void Init();
  void SetPullDownAction(std::function<bool()> fn) { m_pullDownSetting.triggerHandler = std::move(fn); }
  void SetPullUpAction(std::function<bool()> fn) { m_pullUpSetting.triggerHandler = std::move(fn); }
  void SetTailRefreshAction(std::function<bool()> fn) { m_tailRefreshSetting.triggerHandler = std::move(fn); }
  const PullRefreshSetting& GetPullDownSetting() const { return m_pullDownSetting; }
  bool IsWaitPullDownRefresh() const { return m_status == Status::WaitPullDownRefresh; }
  bool IsWaitPullUpRefresh() const { return m_status == Status::WaitPullUpRefresh; }

  void FinishRefresh();  // the list goes back by itself
  void ForceFinish();    // at once

  void OnFirstFrame() override { Init(); }
  void OnFrame() override;

private:
  void OnTouchScrollEnd(Vec2 from, Vec2 to, const PointerEvent& event);
  bool CheckPullDown();
  bool CheckPullUp();
  void CheckTailRefresh();
  float GetBeyondEnd() const;  // how far the content's end lies above the bottom of the viewport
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
