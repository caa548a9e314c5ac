#pragma once

#include "engine/widgets/GridLayout.h"
#include "engine/widgets/ScrollArea.h"
#include "gallery/foryou/ForuTagItem.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Asks what the player likes to paint: first general groups, then single topics from the groups that he has
// selected.
class Panel_ForuTagSelectView : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  using Tags = std::vector<std::string>;
  enum class StutusType : std::int32_t { tag1, tag2 };

  void Begin(StutusType stutus);
  Tags ListTags() const;
  void FillItems(const Tags& tags);
  void FitHeight(int count);
  void RefreshItems();
  void OnClickTag(const std::string& tag);
  void OnScrolled(Vec2 position);
  bool HasChosen() const;  // if nothing is selected, shows a hint and returns false
  void Finish();
  Tags& GetChosen() { return m_stutus == StutusType::tag1 ? m_chooseTag1 : m_chooseTag2; }

  Ref<SceneObject> m_content, m_contentPanel;
  Ref<LocalizationAgent> m_des;
  Ref<ScrollArea> m_scrollList;
  Ref<GridLayout> m_listContent;
  // Scroll bar. It is only visible if the list is longer than its viewport.
  Ref<SceneObject> m_scrollBarPanel, m_scrollBarContent, m_scrollBar;
  Ref<SceneObject> m_closeBtn, m_okBtn, m_nextBtn;
  Ref<ForuTagItem> m_foruTagItem;
  std::vector<Ref<ForuTagItem>> m_listItems;  // unused items are hidden
  StutusType m_stutus = StutusType::tag1;
  Tags m_chooseTag1, m_chooseTag2;  // selected tags of both steps, in the order of selection

  REFLECT_FIELDS_FROM(Panel_ForuTagSelectView, BaseWindow, m_content, m_contentPanel, m_des, m_scrollList,
                      m_listContent, m_scrollBarPanel, m_scrollBarContent, m_scrollBar, m_closeBtn, m_okBtn,
                      m_nextBtn, m_foruTagItem)
};

}  // namespace vessa
