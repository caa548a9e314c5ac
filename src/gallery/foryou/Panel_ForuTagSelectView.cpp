#include "gallery/foryou/Panel_ForuTagSelectView.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigTableLoader.h"
#include "framework/tools/RandomTools.h"
#include "gallery/foryou/ForuCtrl.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void Panel_ForuTagSelectView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

// Makes the window as wide as a row of pictures in the gallery, and spreads the columns over that width.
void Panel_ForuTagSelectView::OnInit()
{
  using Sizes = ScrollViewItemSizeUtil;
  m_contentPanel->SetWidth(std::ceil(Sizes::Get_Real_OneRawItemWidth(Sizes::GetListAdaptType())));
  const float width = m_listContent->GetObject().GetRect().width, cell = m_listContent->GetCellSize().x;
  Vec2 space = m_listContent->GetSpacing();
  if (const int others = int((width - cell) / (cell + space.x)); others > 0)
    space.x = (width - cell * float(others + 1)) / float(others);
  m_listContent->SetSpacing(space);
  m_foruTagItem->GetObject().SetActive(false);
  Subscribe(m_scrollList->onMoved, &Panel_ForuTagSelectView::OnScrolled);
}

void Panel_ForuTagSelectView::OnBeforeShow(UIWindowContextData*)
{
  m_chooseTag1.clear();
  m_chooseTag2.clear();
  Begin(StutusType::tag1);
}

void Panel_ForuTagSelectView::Begin(StutusType stutus)
{
  m_stutus = stutus;
  const bool isFirst = stutus == StutusType::tag1;
  m_des->SetText(isFirst ? "Pick your favorite categories:" : "Choose labels according to your selections:");
  m_nextBtn->SetActive(isFirst);
  m_okBtn->SetActive(!isFirst);
  FillItems(ListTags());
}

// Returns all groups in the first step, and the topics of the selected groups, shuffled, in the second. A
// topic that belongs to two groups is listed twice, and both items change together.
Panel_ForuTagSelectView::Tags Panel_ForuTagSelectView::ListTags() const
{
  Tags tags;
  for (const GameConfig::ForuTagConfigData& group : ConfigTableLoader::GetForuTagConfigs()) {
    if (m_stutus == StutusType::tag1)
      tags.push_back(group.Id);
    else if (std::ranges::find(m_chooseTag1, group.Id) != m_chooseTag1.end())
      tags.insert(tags.end(), group.SubTags.begin(), group.SubTags.end());
  }
  if (m_stutus == StutusType::tag2)
    RandomTools::RandomList_Shuffle(tags);
  return tags;
}

void Panel_ForuTagSelectView::FillItems(const Tags& tags)
{
  while (m_listItems.size() < tags.size()) {
    SceneObject& copy = m_foruTagItem->GetObject().CopyTo(m_listContent->GetObject());
    m_listItems.push_back(copy.Get<ForuTagItem>());
    m_listItems.back()->clickHandle.Set(this, [this](const std::string& tag) { OnClickTag(tag); });
  }
  for (std::size_t i = 0; i < m_listItems.size(); ++i)
    m_listItems[i]->SetTag(i < tags.size() ? tags[i] : "");
  RefreshItems();
  FitHeight(int(tags.size()));
  m_scrollList->StopMovement();
  m_scrollList->SetContentPosition({});
}

// Makes the window as high as its items need, but never as high as the screen.
void Panel_ForuTagSelectView::FitHeight(int count)
{
  constexpr float frame = 404, freeAbove = 240;
  const Vec2 cell = m_listContent->GetCellSize(), space = m_listContent->GetSpacing();
  const int columns =
      std::max(1, int((m_listContent->GetObject().GetRect().width + space.x + 1) / (cell.x + space.x)));
  const float list = float((count + columns - 1) / columns) * (cell.y + space.y);
  const float most = GetObject().GetRect().height - freeAbove;
  m_listContent->GetObject().SetHeight(list);
  m_content->SetHeight(std::min(frame + list, most));
  m_scrollBarPanel->SetActive(frame + list > most);
  OnScrolled({0, 1});
}

void Panel_ForuTagSelectView::OnScrolled(Vec2 position)
{
  const float way = m_scrollBarContent->GetRect().height - m_scrollBar->GetRect().height;
  m_scrollBar->SetPosition({0, (std::clamp(position.y, 0.0f, 1.0f) - 1) * way});
}

void Panel_ForuTagSelectView::RefreshItems()
{
  const Tags& chosen = GetChosen();
  for (const auto& item : m_listItems)
    item->SetSelected(std::ranges::find(chosen, item->GetTag()) != chosen.end());
}

void Panel_ForuTagSelectView::OnClickTag(const std::string& tag)
{
  if (IsLock() || tag.empty())
    return;
  Tags& chosen = GetChosen();
  if (std::erase(chosen, tag) == 0)
    chosen.push_back(tag);
  RefreshItems();
}

bool Panel_ForuTagSelectView::HasChosen() const
{
  const bool hasChosen = !(m_stutus == StutusType::tag1 ? m_chooseTag1 : m_chooseTag2).empty();
  if (!hasChosen)
    Panel_CommonTipView::ShowView("Please pick at least one label", false, 2.5f);
  return hasChosen;
}

void Panel_ForuTagSelectView::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
  else if (&button == m_nextBtn.Get() && HasChosen())
    Begin(StutusType::tag2);
  else if (&button == m_okBtn.Get() && HasChosen())
    Finish();
}

void Panel_ForuTagSelectView::Finish()
{
  ForuCtrl::Instance()->WhenUserSelectTag(m_chooseTag2);
  Hide(std::function<void()>([] { ForuCtrl::Instance()->TryToShowForuCatalogGuide(); }));
}

void Panel_ForuTagSelectView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_ForuTagSelectView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_ForuTagSelectView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
