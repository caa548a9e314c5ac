#pragma once

#include <any>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// One entry of a list: the template that shows it, and what that gets to see.
class ScrollViewItemData : public std::enable_shared_from_this<ScrollViewItemData> {
public:
  ScrollViewItemData(std::string templateName, std::any data)
      : m_templateName(std::move(templateName)), m_data(std::move(data))
  {
  }
  ScrollViewItemData(std::string templateName, std::any data, Vec2 size, bool isSpace = false)
      : ScrollViewItemData(std::move(templateName), std::move(data))
  {
    SetSize(size);
    m_isSpace = isSpace;
  }
  virtual ~ScrollViewItemData() = default;

  int index = 0;  // in its list, which keeps it

  // What a list knows it by while it changes; a mere tip has none.
  const std::string& GetId() const { return m_id; }
  void SetId(std::string id) { m_id = std::move(id); }

  virtual const std::string& GetTemplateName() const { return m_templateName; }
  virtual const std::any& GetData() const { return m_data; }
  virtual bool IsSpaceItem() const { return m_isSpace; }  // takes a whole row of a grid
  bool IsSizeValid() const { return m_isSizeValid; }      // otherwise it is as large as its template
  Vec2 GetSize() const { return m_size; }
  void SetSize(Vec2 size)
  {
    m_size = size;
    m_isSizeValid = true;
  }
  // The upper left corner, from that of the content; y is 0 or less.
  bool IsPresetPosValid() const { return m_isPresetPosValid; }
  Vec2 GetPresetPos() const { return m_presetPos; }
  void SetPresetPos(Vec2 position)
  {
    m_presetPos = position;
    m_isPresetPosValid = true;
  }

private:
  std::string m_templateName;
  std::any m_data;
  std::string m_id;
  bool m_isSizeValid = false;
  Vec2 m_size;
  bool m_isPresetPosValid = false;
  Vec2 m_presetPos;
  bool m_isSpace = false;
};
using ScrollViewItemDataPtr = std::shared_ptr<ScrollViewItemData>;

// The top of a list's template. Copies show one entry after another, as the list moves.
class ScrollViewItem : public Component {
public:
  enum class ItemStatus : std::int32_t {
    Standby,      // in the pool, hidden
    WaitRecycle,  // released in this frame, still to be seen
    Using
  };

  virtual void OnInit() { m_name = m_originName; }
  virtual void OnRefresh() {}
  virtual void OnBeforeRefreshData(int index, const std::any& data) { (void)index, (void)data; }
  virtual void OnRefreshData(int index, const std::any& data) { (void)index, (void)data; }
  virtual void OnAfterRefreshData(int index, const std::any& data) { (void)index, (void)data; }
  virtual void OnClearData() {}
  virtual void OnRelease() {}
  virtual void OnActivate() {}
  virtual void OnRecycle() {}
  virtual bool IsMatch(const std::any& para) const { return (void)para, false; }
  // The page that a pager shows.
  virtual void SetIsMain(bool isMain) { m_isMain = isMain; }
  bool IsMain() const { return m_isMain; }

  int GetDataIndex() const { return m_index; }
  const std::string& GetOriginName() const { return m_originName; }
  const std::any& GetMyData() const { return m_data; }
  ItemStatus GetStatus() const { return m_status; }
  bool IsUsing() const { return m_status == ItemStatus::Using; }
  ScrollViewItem* GetPreItem() const { return m_preItem; }
  ScrollViewItem* GetNextItem() const { return m_nextItem; }

  void Create(const std::string& templateName);
  void Init();
  void RefreshData(int index, const std::any& data);
  void SetDataIndex(int index);  // it shows the same entry, which stands elsewhere now
  void Refresh() { OnRefresh(); }
  void ClearData();
  void Release();

  void SetSize(Vec2 size) { GetObject().SetSize(size); }
  // Puts the point of the item at "reference" (shares of its size, from the lower left) there in the content.
  void SetAnchoredPositionByPivotPos(Vec2 position, Vec2 reference);
  void SetLeftTop(Vec2 position) { SetAnchoredPositionByPivotPos(position, {0, 1}); }

  Rect GetBounds() const;          // in the content, from its upper left corner
  Rect GetViewportBounds() const;  // in the viewport, likewise

protected:
  std::string m_name;  // of the object, followed by the index

private:
  friend class ScrollView;
  friend class PageView;

  ScrollViewItem* m_preItem = nullptr;  // neighbours among those that are shown
  ScrollViewItem* m_nextItem = nullptr;
  bool m_isMain = false;
  ItemStatus m_status = ItemStatus::Standby;
  int m_index = 0;
  std::string m_originName;
  std::any m_data;
  std::weak_ptr<const ScrollViewItemData> m_entry;  // which it shows
  bool m_isInit = false;

  REFLECT_FIELDS(ScrollViewItem)
};

class PageViewItem : public ScrollViewItem {
  REFLECT_FIELDS_FROM(PageViewItem, ScrollViewItem)
};

}  // namespace vessa
