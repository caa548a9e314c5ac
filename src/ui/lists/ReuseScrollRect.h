#pragma once

#include <any>
#include <string>
#include <vector>

#include "framework/pools/ObjPool.h"
#include "ui/lists/MyScrollRect.h"

namespace vessa {

class ReuseScrollRectItem;

// One entry of a ReuseScrollRect.
struct ScrollRectItemData {
  std::string name;  // name of the template
  std::any data;
  int Index = 0;
  float Start = 0;                // distance from the start of the content
  float Length = 0;               // size in the scroll direction
  Ref<ReuseScrollRectItem> Item;  // object that shows the entry; null: it isn't shown
  bool Lock = false;              // whether the entry keeps its object outside the viewport
};

// Base class of a ReuseScrollRect's items, for the top object of their template.
class ReuseScrollRectItem : public ObjectPoolItem {
public:
  void OnGet() override;
  virtual void OnInit() {}
  virtual void OnRefresh(int index, const std::any& data) = 0;

  float GetLength() const { return length; }

protected:
  float length = 0;  // size of the item in the scroll direction, before scaling

private:
  bool m_init = false;

  REFLECT_FIELDS_FROM(ReuseScrollRectItem, ObjectPoolItem, length)
};

// A template for the entries of a ReuseScrollRect, by its name.
struct PairScrollRect {
  std::string name;
  Ref<ReuseScrollRectItem> item;
};
REFLECT(PairScrollRect, name, item)

// Simple list for menus. Entries lie end to end and take their objects from the shared ObjPool. Locked
// entries keep their objects outside the viewport. Call Init, append all entries, then Refresh(Max).
class ReuseScrollRect : public MyScrollRect {
public:
  // Max creates all visible items anew; Min only adds and removes items
  enum class RefreshMode : std::int32_t { Max, Min };

  void Init(float itemScale = 1);
  // Adds an entry at the end. "width" is its size in the scroll direction, also in a vertical list; if it is
  // negative, the size of the template is used.
  void AppendItem(const std::string& name, std::any data, float width = -1);
  void Refresh(RefreshMode mode);
  void Clear();  // releases all objects, but keeps the entries
  // Removes the entries, but not the objects that show them. These stay visible, so call Clear() first.
  void ClearData();
  void ClearAll();

  // Returns the object that shows the entry, or null if there is no such entry. The entry keeps this object
  // outside the viewport, too, until it is unlocked, Refresh(Max) is called, or the list is hidden.
  ReuseScrollRectItem* LockItem(int index);
  bool UnlockItem(int index);
  void UnlockAll(bool autoRefresh);

  // Returns the content position at which this entry is in the middle of the viewport, or as close to it as
  // the ends of the list allow. For CalcContentAnchorPosByValue(), 5 is the middle of entry 5, and 5.5 the
  // border between entries 5 and 6.
  Vec2 CalcContentAnchorPosByIndex(int targetIndex) const { return CalcContentAnchorPosByValue(targetIndex); }
  Vec2 CalcContentAnchorPosByValue(float value) const;
  void ScrollToIndex(int targetIndex, float time, std::function<void()> onComplete = {});
  void ScrollToValueImmediately(float value);

  const std::vector<ScrollRectItemData>& GetData() const { return m_list; }
  float GetContentHeight() const { return m_contentHeight; }
  float GetViewPortHeight() const;

  void OnDisabled() override;

protected:
  virtual void OnBeforeRefresh(RefreshMode mode) { (void)mode; }
  virtual void OnAfterRefresh(RefreshMode mode) { (void)mode; }

private:
  void OnScrollRectValueChanged() { Refresh(RefreshMode::Min); }
  float GetOffset() const;  // how far the content has been scrolled
  bool IsShow(const ScrollRectItemData& data) const;
  ReuseScrollRectItem* FindTemplate(const std::string& name) const;
  void SpawnItem(ScrollRectItemData& data);
  void ClearWhileNotShow();
  void Release(ScrollRectItemData& data);

  std::vector<PairScrollRect> m_pairList;
  std::vector<ScrollRectItemData> m_list;
  float m_contentHeight = 0;
  float m_itemScale = 1;
  bool m_isInit = false;

  REFLECT_FIELDS_FROM(ReuseScrollRect, MyScrollRect, m_pairList)
};

}  // namespace vessa
