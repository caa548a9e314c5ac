#pragma once

#include "engine/widgets/Text.h"
#include "framework/events/Opening.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

struct NetEventConfig;

// A news item, usually with a link. After a few seconds in view it counts as seen, and its mark "new"
// disappears at the next refresh of the list. A touch removes the mark at once.
class NewsItem : public ScrollViewItem {
public:
  struct Data {
    int newsId = 0;
    Ref<IPictureWindowAgent> window;
  };

  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override;
  void OnRecycle() override;

private:
  const NetEventConfig* GetConfig() const;
  void ShowOnImage(bool isImage);  // sets the text colour for an image, or for the plain card
  void OnClick();
  void OnSeen();

  Ref<SceneObject> m_scaleRoot;
  Ref<BaseNetPictureComp> m_picture;
  Ref<Text> m_titleTex, m_contentTex, m_buttonTex;
  Ref<ScaleButton> m_btn;
  Ref<SceneObject> m_button;  // only looks like a button; the whole item reacts to touches
  Ref<SceneObject> m_newFlag;
  Ref<FullViewTimer> m_timer;
  Data m_data;

  REFLECT_FIELDS_FROM(NewsItem, ScrollViewItem, m_scaleRoot, m_picture, m_titleTex, m_contentTex, m_buttonTex,
                      m_btn, m_button, m_newFlag)
};

}  // namespace vessa
