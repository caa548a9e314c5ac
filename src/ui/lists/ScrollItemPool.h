#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// Makes the items of a list from templates, and keeps unused items for later.
class ScrollItemPool {
public:
  // "holder" is the hidden parent object of unused items.
  void Init(std::vector<Ref<SceneObject>> templates, SceneObject& holder);
  const SceneObject* FindTemplate(const std::string& name) const;  // null: not found

  // Returns an unused item of this template, or else a new one. Returns null if the template doesn't exist.
  ScrollViewItem* GetItem(const std::string& templateName);
  // Releases an item. It can be reused at once, and stays visible until CheckWaitRecycleItem() hides all
  // released items. Null does nothing.
  void ReadyRecycleItem(ScrollViewItem* item);
  void CheckWaitRecycleItem(const std::function<void(ScrollViewItem&)>& onRecycle);

private:
  ScrollViewItem* CreateItem(const std::string& templateName);

  std::vector<Ref<SceneObject>> m_templates;
  Maybe<SceneObject> m_holder;
  std::vector<ScrollViewItem*> m_waitRecycleItemList;  // released in this frame, but still visible
  std::vector<ScrollViewItem*> m_itemPoolList;         // unused and hidden
};

}  // namespace vessa
