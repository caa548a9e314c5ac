#pragma once

#include <any>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// One entry of a list: the name of the template that shows it, and the data for that template.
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

  int index = 0;  // index of the entry in its list; the list updates it

  // Identifies the entry when the list changes. Entries that needn't be found again have an empty id.
  const std::string& GetId() const { return m_id; }
  void SetId(std::string id) { m_id = std::move(id); }

  virtual const std::string& GetTemplateName() const { return m_templateName; }
  virtual const std::any& GetData() const { return m_data; }
  virtual bool IsSpaceItem() const { return m_isSpace; }  // whether the entry fills a whole row of a grid
  // whether the entry has a size of its own; if not, it has that of its template
  bool IsSizeValid() const { return m_isSizeValid; }
  Vec2 GetSize() const { return m_size; }
  void SetSize(Vec2 size)
  {
    m_size = size;
    m_isSizeValid = true;
  }
  bool IsPresetPosValid() const { return m_isPresetPosValid; }
  // Returns the position of the entry's upper left corner, relative to that of the content. y is 0 or less.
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

// Base class of a list's items, for the top object of a template. The list makes a few copies of the
// template, which show one entry after another while it scrolls.
class ScrollViewItem : public Component {
public:
  enum class ItemStatus : std::int32_t {
    Standby,      // unused and hidden in the pool
    WaitRecycle,  // released in this frame, but still visible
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
  // Sets whether this item is the main page, which the player sees. In a PageView, a neighbour that is being
  // dragged in isn't the main page yet.
  virtual void SetIsMain(bool isMain) { m_isMain = isMain; }
  bool IsMain() const { return m_isMain; }

  int GetDataIndex() const { return m_index; }
  const std::string& GetOriginName() const { return m_originName; }
  const std::any& GetMyData() const { return m_data; }
  ItemStatus GetStatus() const { return m_status; }
  bool IsUsing() const { return m_status == ItemStatus::Using; }

  void Create(const std::string& templateName);
  void Init();
  void RefreshData(int index, const std::any& data);
  void SetDataIndex(int index);  // updates the index of an item whose entry has moved in the list
  void Refresh() { OnRefresh(); }
  void ClearData();
  void Release();

  void SetSize(Vec2 size) { GetObject().SetSize(size); }
  // Places the item so that one of its points lies at this position in the content. "reference" is that
  // point, in shares of the item's size from its lower left corner.
  void SetAnchoredPositionByPivotPos(Vec2 position, Vec2 reference);
  void SetLeftTop(Vec2 position) { SetAnchoredPositionByPivotPos(position, {0, 1}); }

  Rect GetBounds() const;          // rectangle relative to the content's upper left corner
  Rect GetViewportBounds() const;  // rectangle relative to the viewport's upper left corner

protected:
  std::string m_name;  // name of the object without the index at its end

private:
  friend class ScrollView;
  friend class ScrollItemPool;

  bool m_isMain = false;
  ItemStatus m_status = ItemStatus::Standby;
  int m_index = 0;
  std::string m_originName;
  std::any m_data;
  std::weak_ptr<const ScrollViewItemData> m_entry;  // the entry that this item shows
  bool m_isInit = false;

  REFLECT_FIELDS(ScrollViewItem)
};

// Base class of the pages in a PageView.
class PageViewItem : public ScrollViewItem {
  REFLECT_FIELDS_FROM(PageViewItem, ScrollViewItem)
};

}  // namespace vessa
