#pragma once

#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// Data for NewPaintedNoDataTipComp: the page that is empty, and the size of the tip.
struct NewPaintedNoDataTipData {
  PaintTagType tagType{};
  Vec2 size;
};

// Shown on an empty page of the player's own pictures: explains what the page is for and leads to the
// gallery.
class NewPaintedNoDataTipComp : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;

private:
  void OnClick();

  Ref<SceneObject> m_notFinish_nonPic, m_finished_nonPic, m_favorite_nonPic;
  Ref<Button> m_notFinish_noneBtn, m_finish_noneBtn, m_favorit_noneBtn;

  REFLECT_FIELDS_FROM(NewPaintedNoDataTipComp, ScrollViewItem, m_notFinish_nonPic, m_finished_nonPic,
                      m_favorite_nonPic, m_notFinish_noneBtn, m_finish_noneBtn, m_favorit_noneBtn)
};

}  // namespace vessa
