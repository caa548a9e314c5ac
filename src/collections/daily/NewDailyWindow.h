#pragma once

#include <string>

#include "app/IGameMainPanel.h"
#include "collections/daily/DailyListPage.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"

namespace vessa {

// The Daily tab, which has a picture for each day.
class NewDailyWindow : public Component, public IGameMainPanel, public IPictureWindowAgent {
public:
  static inline Ref<NewDailyWindow> instance;

  void PanelInit() override;
  void OnPanelInitEnd() override;
  void OnBeforeShow() override { m_list->Refresh(); }
  void OnBeforeHide() override;
  void SetToTop() override { m_list->ScrollToTop(nullptr); }
  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::Daily; }

  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return PicViewType::Daily; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;

private:
  void OnPicturesChanged()
  {
    if (IsActive())
      m_list->Refresh();
  }
  void OnCalendarWantsMore() { m_list->LoadNextPage(); }
  void OnRequestScrollToDay(const RequestDailyScrollToDtArgs& args);
  void OnPictureClick(const DailyPictureItemClick_PreArgs& args);

  Ref<DailyListPage> m_list;
  Ref<SceneObject> m_rect_top;
  // picture to which a touch in the calendar has scrolled; empty: none
  std::string m_calendarAutoScrollPicId;

  REFLECT_FIELDS(NewDailyWindow, m_list, m_rect_top)
};

}  // namespace vessa
