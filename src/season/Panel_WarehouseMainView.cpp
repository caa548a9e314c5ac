#include "season/Panel_WarehouseMainView.h"

#include <algorithm>
#include <cmath>

#include "analytics/ActivityEvents.h"
#include "framework/GameEvents.h"
#include "season/SeasonWarehouse.h"
#include "season/WarehouseItems.h"
#include "ui/guides/ButtonGuide.h"

namespace vessa {

using namespace StatisticsHelper;
using Action = Action_Collection_Activity_Funnel;

void Panel_WarehouseMainView::OnInit()
{
  ActivityWindow::OnInit();
  m_flowerDetailComp->Init();
  m_cupDetailComp->Init();
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Subscribe(this,
                                                                    &Panel_WarehouseMainView::OnDataChanged);
}

template <class Row>
static std::vector<int> GetIds(const std::vector<const Row*>& rows)
{
  std::vector<int> ids;
  for (const Row* const row : rows)
    ids.push_back(row->Id);
  return ids;
}

static int FindFlowerToClaim(const std::vector<int>& flowers)
{
  const auto found = std::ranges::find_if(flowers, [](int id) {
    const auto* const info = DataHelper::GetFlowerInfo(id);
    return info && !info->isGotReward;
  });
  return found == flowers.end() ? -1 : int(found - flowers.begin());
}

void Panel_WarehouseMainView::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  Send_Act_Collection_Activity_Funnel(Action::clk_collection_btn);
  Show(Page::Flowers);
  if (const int index = FindFlowerToClaim(GetIds(DataHelper::GetFlowerConfigListForShow())); index >= 0)
    m_flowerDetailComp->MoveToItem(index);
}

// Fills a list. The last row is completed with empty places, because each item also draws its part of the
// shelf.
void Panel_WarehouseMainView::Fill(GridView& list, const char* item, std::vector<int> ids, float height)
{
  constexpr float width = 480;
  const float space = list.GetViewport().GetRect().Size().x;
  list.straightCount = std::max(2, int(std::round(space / width)));
  while (ids.size() % list.straightCount != 0)
    ids.push_back(0);
  list.Clear();
  for (const int id : ids)
    list.AddData(std::make_shared<ScrollViewItemData>(item, id, Vec2(space / list.straightCount, height)));
  list.SetContentPosition({}, true);
  list.Refresh(true);
}

void Panel_WarehouseMainView::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  constexpr char guide[] = "Guide_ClickFlowerReward_SeasonCommon";
  const std::vector<int> flowers = GetIds(DataHelper::GetFlowerConfigListForShow());
  const int index = FindFlowerToClaim(flowers);
  if (m_page != Page::Flowers || index < 0 || ButtonGuide::IsSeen(guide))
    return;
  ButtonGuide::Show(this, guide,
                    {{ButtonGuide::Touch, MainFlowerListItem::GetClaimLabel(flowers[index]),
                      "Your flower has brought you a present"}});
  Send_Act_Collection_Activity_Funnel(Action::show_activity_new_page);
}

void Panel_WarehouseMainView::OnAfterHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnAfterHide(hideData);
  m_flowerDetailComp->ClearImmediately();
  m_cupDetailComp->ClearImmediately();
}

void Panel_WarehouseMainView::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  const bool isFlowers = &button == m_flowerTag.Get();
  if (!isFlowers && &button != m_cupTag.Get())
    return;
  const Page page = isFlowers ? Page::Flowers : Page::Cups;
  if (page == m_page)
    return;
  Show(page);
}

void Panel_WarehouseMainView::Show(Page page)
{
  m_page = page;
  const auto select = [](SceneObject& tag, GridView& list, bool isSelected) {
    tag.Find("selected")->SetActive(isSelected);
    tag.Find("unSelected")->SetActive(!isSelected);
    list.GetObject().SetActive(isSelected);
  };
  select(*m_flowerTag, *m_flowerDetailComp, page == Page::Flowers);
  select(*m_cupTag, *m_cupDetailComp, page == Page::Cups);
  if (page == Page::Flowers && m_flowerDetailComp->GetDataCount() == 0) {
    Fill(*m_flowerDetailComp, "MainFlowerListItem", GetIds(DataHelper::GetFlowerConfigListForShow()), 420);
  } else if (page == Page::Cups && m_cupDetailComp->GetDataCount() == 0) {
    constexpr std::size_t places = 6;
    std::vector<int> cups = GetIds(DataHelper::GetCupConfigListForShow());
    cups.resize(std::max(cups.size(), places));
    Fill(*m_cupDetailComp, "MainCupListItem", cups, 530);
  }
  Send_Act_Collection_Activity_Funnel(page == Page::Cups ? Action::show_trophy_page
                                                         : Action::show_flower_page);
}

void Panel_WarehouseMainView::OnDataChanged()
{
  m_flowerDetailComp->RefreshItem();
  m_cupDetailComp->RefreshItem();
}

void Panel_WarehouseMainView::OnClickBack()
{
  Send_Act_Collection_Activity_Funnel(Action::clk_back);
}

}  // namespace vessa
