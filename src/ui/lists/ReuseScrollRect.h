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
  std::string name;  // of its template
  std::any data;
  int Index = 0;
  float Start = 0;                // from the start of the content
  float Length = 0;               // along the list
  Ref<ReuseScrollRectItem> Item;  // null: it isn't shown
  bool Lock = false;              // stays shown when it has left the viewport
};

// The top of a template of such a list.
class ReuseScrollRectItem : public ObjectPoolItem {
public:
  void OnGet() override;
  virtual void OnInit() {}
  virtual void OnRefresh(int index, const std::any& data) = 0;

  float GetLength() const { return length; }

protected:
  float length = 0;  // along the list, before scaling

private:
  bool m_init = false;

  REFLECT_FIELDS_FROM(ReuseScrollRectItem, ObjectPoolItem, length)
};

struct PairScrollRect {
  std::string name;
  Ref<ReuseScrollRectItem> item;
};
REFLECT(PairScrollRect, name, item)

// A light list for menus: entries lie end to end, take their objects from the common pool, and can be locked
// so that they stay alive. Call Init, append all entries, then Refresh(Max).
class ReuseScrollRect : public MyScrollRect {
public:
  enum class RefreshMode : std::int32_t { Max, Min };  // everything anew, or only what has come or gone

  void Init(float itemScale = 1);
  // A width below 0: that of the template.
  void AppendItem(const std::string& name, std::any data, float width = -1);
  void Refresh(RefreshMode mode);
  void Clear();      // takes all objects back
  void ClearData();  // forgets the entries; objects stay
  void ClearAll();

  ReuseScrollRectItem* LockItem(int index);  // shows it if need be; null: there is no such entry
  bool UnlockItem(int index);
  void UnlockAll(bool autoRefresh);

  // Where the content stands when this entry is in the middle; 5.5 is the middle of entry 5.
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
  void OnScrollRectValueChanged(Vec2) { Refresh(RefreshMode::Min); }
  float GetOffset() const;  // how far the content has moved on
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
