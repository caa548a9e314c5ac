#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/IGameMainPanel.h"
#include "collections/NewPaintedTagComp.h"
#include "collections/PlayInfo.h"
#include "collections/WorksRows.h"
#include "engine/widgets/RowLayout.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "ui/lists/PageView.h"

namespace vessa {

class PaintedSinglePicList;

// The player's own pictures: unfinished, finished and liked ones, each on a page of its own.
class NewPaintedWindow : public Component, public IGameMainPanel, public IPictureWindowAgent {
public:
  static inline Ref<NewPaintedWindow> m_instance;

  void PanelInit() override { m_instance = this; }
  void OnPanelInitEnd() override;
  void OnBeforeShow() override { RerfreshAllUI(); }
  void SetToTop() override;
  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::Mine; }

  void ChangeToTargetTagType(PaintTagType type, bool playAnimation,
                             std::function<void()> onAniFinsh = nullptr)
  {
    ScrollToOneTagType(type, playAnimation, std::move(onAniFinsh));
  }
  PaintTagType GetCurrentTagType() const { return m_curType; }
  void MoveToPicItem(const std::string& picName) override;
  WorksRows& GetRows(PaintTagType type) { return m_rows.try_emplace(type, type, this).first->second; }

  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return PicViewType::MyPaint; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;

private:
  void Adapt();
  void RerfreshAllUI();
  void RefreshMultPicList();

  void ScrollToOneTagType(PaintTagType type, bool animate, std::function<void()> onAniFinsh);
  void RecordCurTagAndSetCatalog(PaintTagType type, bool animate);
  void OnBegainPageListScroll(ScrollViewItem* page, bool isSwipe);

  std::vector<PaintedSinglePicList*> GetPages() const;  // returns only pages whose objects exist now
  void RefreshPages();
  void OnPictureRecovered();
  void OnRefreshNetGlobalConfig();

  Ref<RowLayout> m_catalogRoot;
  Ref<SceneObject> m_topPanel, m_rect_top;
  Ref<SceneObject> m_multPictureListRoot;
  Ref<PageView> m_multPageList;
  Ref<PlayInfo> m_playInfo;
  std::vector<NewPaintedTagComp*> m_catalogTagList;  // tabs from left to right
  PaintTagType m_curType = PaintTagType::notFinish;
  bool m_isDirty = true;  // whether the pages must be created again
  std::map<PaintTagType, WorksRows> m_rows;

  REFLECT_FIELDS(NewPaintedWindow, m_catalogRoot, m_topPanel, m_rect_top, m_multPictureListRoot,
                 m_multPageList, m_playInfo)
};

}  // namespace vessa
