#include "ui/lists/ScrollItemPool.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

void ScrollItemPool::Init(std::vector<Ref<SceneObject>> templates, SceneObject& holder)
{
  m_templates = std::move(templates);
  m_holder = &holder;
}

const SceneObject* ScrollItemPool::FindTemplate(const std::string& name) const
{
  const auto found =
      std::ranges::find_if(m_templates, [&](auto& object) { return object && object->name == name; });
  return found == m_templates.end() ? nullptr : found->Get();
}

ScrollViewItem* ScrollItemPool::GetItem(const std::string& templateName)
{
  for (auto* list : {&m_waitRecycleItemList, &m_itemPoolList}) {
    const auto found = std::ranges::find(*list, templateName, &ScrollViewItem::GetOriginName);
    if (found != list->end()) {
      ScrollViewItem* const item = *found;
      list->erase(found);
      return item;
    }
  }
  return CreateItem(templateName);
}

ScrollViewItem* ScrollItemPool::CreateItem(const std::string& templateName)
{
  const SceneObject* const itemTemplate = FindTemplate(templateName);
  SceneObject* const copy = itemTemplate ? &itemTemplate->CopyTo(*m_holder) : nullptr;
  ScrollViewItem* const item = copy ? copy->Get<ScrollViewItem>() : nullptr;
  if (!item) {
    Log::Error("ScrollView: no item template is called " + templateName);
    return nullptr;
  }
  copy->SetActive(true);
  item->Create(templateName);
  item->Init();
  return item;
}

void ScrollItemPool::ReadyRecycleItem(ScrollViewItem* item)
{
  if (!item)
    return;
  item->m_status = ScrollViewItem::ItemStatus::WaitRecycle;
  m_waitRecycleItemList.push_back(item);
}

// The loop uses an index, because a callback of an item may release further items.
void ScrollItemPool::CheckWaitRecycleItem(const std::function<void(ScrollViewItem&)>& onRecycle)
{
  for (std::size_t i = 0; i < m_waitRecycleItemList.size(); ++i) {
    ScrollViewItem& item = *m_waitRecycleItemList[i];
    item.m_status = ScrollViewItem::ItemStatus::Standby;
    item.GetObject().name = item.m_originName;
    item.GetObject().SetParent(*m_holder);
    item.m_entry.reset();
    item.OnRecycle();
    m_itemPoolList.push_back(&item);
    onRecycle(item);
  }
  m_waitRecycleItemList.clear();
}

}  // namespace vessa
