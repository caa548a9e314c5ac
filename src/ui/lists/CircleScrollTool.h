#pragma once

#include <any>
#include <vector>

#include "engine/widgets/Text.h"
#include "framework/pools/ObjPool.h"
#include "sdk/CallbackSlot.h"

// Rows of items that move round in an endless loop. One amount from 0 to 1 defines the positions of all
// items, and after a whole round the row looks the same again. A curve maps the amount to places in the row.
// Items outside the tool's rectangle are hidden.
namespace vessa {

// Base class of CircleScrollTool and CircleScrollToolPro. Computes the places of their items.
class BaseCircleScroll : public Component {
public:
  float GetCurrentAmount() const { return m_currentAmount; }

  void OnLateFrame() override;

protected:
  virtual void PlaceItems() = 0;
  void Turn(float amount);  // sets the amount; only its fraction counts
  // Returns the place in the row, from 0 to 1, of an item that is ahead of the current amount by this offset.
  float GetShare(float offset) const;
  bool IsInside(float x, float itemWidth) const;

private:
  Curve m_curve = Curve::Line(0, 1);
  float m_currentAmount = 0;
  unsigned m_seenMoves = 0;

  REFLECT_FIELDS(BaseCircleScroll, m_curve)
};

// Base class of a CircleScrollTool's items, for the top object of their template.
class CircleScrollToolAbstractItem : public ObjectPoolItem {
public:
  virtual void Refresh(const std::any& data) = 0;

  REFLECT_FIELDS_FROM(CircleScrollToolAbstractItem, ObjectPoolItem)
};

// Item of a CircleScrollTool that shows a text.
class CircleScrollToolItem : public CircleScrollToolAbstractItem {
public:
  void Refresh(const std::any& data) override;  // shows the data, which must be a std::string

private:
  Ref<Text> m_tex;

  REFLECT_FIELDS_FROM(CircleScrollToolItem, CircleScrollToolAbstractItem, m_tex)
};

// Endless row for any number of entries. Only visible entries have an object.
class CircleScrollTool : public BaseCircleScroll {
public:
  void SetData(std::vector<std::any> list, float interval);
  void Refresh();  // places the items and updates what they show
  void SetAmount(float amount) { Turn(amount); }
  void SetIndexAtFirst(int index);  // moves the entry with this index to the left edge

private:
  struct Entry {
    std::any data;
    Ref<CircleScrollToolAbstractItem> item;  // object that shows the entry; null: it isn't visible
  };
  void PlaceItems() override;

  Ref<SceneObject> m_template;
  std::vector<Entry> m_dataList;
  float m_intervalH = 0;

  REFLECT_FIELDS_FROM(CircleScrollTool, BaseCircleScroll, m_template)
};

// Endless row for a few existing objects. All of them have the size of the first one.
class CircleScrollToolPro : public BaseCircleScroll {
public:
  void Init(float interval);
  void SetAmount(float amount);
  // index of the item that MoveToIndex() last moved to the middle
  int GetCurrentIndex() const { return m_curIndex; }
  float GetMiddleAmountByIndex(int index) const;
  // Turns the row until the item is in the middle. It takes the shorter way round, or with runLeftOnly always
  // moves to the left.
  void MoveToIndex(int index, bool immediately = false, bool runLeftOnly = false);

  CallbackSlot<int> m_scrollToItemAct;  // called when the item has arrived in the middle

private:
  void PlaceItems() override;
  float GetOffset(int index) const;

  std::vector<Ref<SceneObject>> m_rectList;
  Vec2 m_singleItemSize;
  float m_intervalH = 0;
  int m_curIndex = 0;
  Sequence m_tweener;

  REFLECT_FIELDS_FROM(CircleScrollToolPro, BaseCircleScroll, m_rectList)
};

}  // namespace vessa
