#pragma once

#include "engine/scene/Group.h"
#include "engine/widgets/ScrollArea.h"
#include "ui/texts/ImageText.h"

namespace vessa {

// Shows what a story tells about a picture: the title above the picture and the text below it. A long text
// can be scrolled.
class StoryPage : public Component {
public:
  void Show(const std::string& picName, bool isWallpaper);
  bool HasText() const { return m_desPanel->IsActive(); }

  void OnCreated() override;
  void OnLateFrame() override;

private:
  Ref<SceneObject> m_rect_topPanel, m_rect_topContent, m_rect_bottomPanel;
  Ref<ImageText> m_picTitle, m_finishDes;
  Ref<SceneObject> m_desPanel;
  Ref<ScrollArea> m_desScroll;
  Ref<SceneObject> m_lowerEdge;  // fades out the text's lower edge while more text follows

  REFLECT_FIELDS(StoryPage, m_rect_topPanel, m_rect_topContent, m_rect_bottomPanel, m_picTitle, m_finishDes,
                 m_desPanel, m_desScroll, m_lowerEdge)
};

}  // namespace vessa
