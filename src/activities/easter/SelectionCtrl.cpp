#include "activities/easter/SelectionCtrl.h"

#include "activities/easter/EasterEggMemoryData.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"

namespace vessa {

void EggSelectItem::OnCreated()
{
  Subscribe(m_frame->GetObject().Get<Button>()->onClick, &EggSelectItem::OnClick);
}

void EggSelectItem::Init(SelectType type, int index)
{
  m_type = type;
  m_index = index;
  const bool isFace = type == SelectType::Emoji;
  m_egg->SetActive(!isFace);
  m_patch->GetObject().SetActive(isFace);
  if (const EggFace* const face = isFace ? FindDecoration(m_table->faces, index) : nullptr)
    m_face->SetSprite(face->sprite);
  const EggPattern* const pattern =
      type == SelectType::Pattern ? FindDecoration(m_table->patterns, index) : nullptr;
  m_first->SetEnabled(pattern != nullptr);
  m_second->SetEnabled(pattern != nullptr);
  if (pattern) {
    m_first->SetSprite(pattern->first);
    m_second->SetSprite(pattern->second);
  }
  if (type == SelectType::Color)
    ShowOn(m_table->GetColor(index));
  RefreshMask();
}

void EggSelectItem::ShowOn(const EggColor& color)
{
  m_shell->SetColor(color.shell);
  m_dipped->SetEnabled(color.dip.a > 0);
  m_dipped->SetColor(color.dip);
  m_first->SetColor(color.first);
  m_second->SetColor(color.second);
  m_patch->SetColor(color.patch);
  if (m_type == SelectType::Emoji)
    m_card->Get<Image>()->SetColor(color.shell);
}

void EggSelectItem::RefreshMask()
{
  m_mask_ad->SetActive(EasterEggMemoryData::CheckNeedRemoveAd(m_type, m_index));
}

void EggSelectItem::SetSelected(bool isSelected, bool animated)
{
  const bool isNew = std::exchange(m_selected, isSelected) != isSelected;
  if (!isNew && animated)
    return;
  m_tweener.Kill();
  m_frame->SetStyleColor(isSelected ? "success" : "line");
  m_chosen->SetActive(isSelected);
  if (animated)
    m_tweener = Tween(m_selectedShare, isSelected, 0.2f, [this](float share) { ShowSelected(share); });
  else
    ShowSelected(isSelected);
}

void EggSelectItem::ShowSelected(float share)
{
  m_selectedShare = share;
  GetObject().SetWidth(Lerp(170, 200, share));
  m_body->SetScale(Lerp(1, 1.15f, share));
}

void SelectionCtrl::Show(int colorIndex, int selectedIndex, bool animated)
{
  const auto table = EggDecorations::Load();
  ScrollArea& area = *m_row->GetAbove<ScrollArea>();
  if (!animated) {
    area.StopMovement();
    area.SetContentPosition({});
  }
  while (int(m_items.size()) < table->Count(m_type)) {
    static constexpr const char* names[] = {"egg_select_item_color", "egg_select_item_sticker",
                                            "egg_select_item_emoji", "egg_select_item_pattern"};
    SceneObject& object = *Templates::Make("ui/EggSelectItem", *m_row);
    object.name = names[int(m_type)];
    m_items.push_back(object.Get<EggSelectItem>());
    m_items.back()->Init(m_type, int(m_items.size()) - 1);
    Subscribe(m_items.back()->onTouch, &SelectionCtrl::OnTouch);
  }
  for (int i = 0; i < int(m_items.size()); ++i) {
    m_items[i]->SetSelected(i == selectedIndex, animated);
    if (m_type != SelectType::Color)
      m_items[i]->ShowOn(table->GetColor(colorIndex));
  }
}

void SelectionCtrl::Refresh()
{
  for (const Ref<EggSelectItem>& item : m_items)
    item->RefreshMask();
}

}  // namespace vessa
