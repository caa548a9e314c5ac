#pragma once

#include <any>
#include <vector>

#include "engine/widgets/Text.h"
#include "framework/pools/ObjPool.h"
#include "sdk/CallbackSlot.h"

// Rows of things that go round. Where an item stands follows from a curve over one shared amount: 0 is one
// end of the whole row, 1 the other, and there it begins anew. What lies outside of the tool's rect is
// hidden.
namespace vessa {

class BaseCircleScroll : public Component {
public:
  float GetCurrentAmount() const { return m_currentAmount; }

  void OnLateFrame() override;

protected:
  virtual void PlaceItems() = 0;
  void Turn(float amount);  // to any amount: whole rounds don't count
  // Of an item that is ahead of the amount by this offset, as a share of the row.
  float GetShare(float offset) const;
  bool IsInside(float x, float itemWidth) const;

private:
  Curve m_curve = Curve::Line(0, 1);
  float m_currentAmount = 0;
  unsigned m_seenMoves = 0;

  REFLECT_FIELDS(BaseCircleScroll, m_curve)
};

// The top of the template of a CircleScrollTool.
class CircleScrollToolAbstractItem : public ObjectPoolItem {
public:
  virtual void Refresh(const std::any& data) = 0;

  REFLECT_FIELDS_FROM(CircleScrollToolAbstractItem, ObjectPoolItem)
};

class CircleScrollToolItem : public CircleScrollToolAbstractItem {
public:
  void Refresh(const std::any& data) override;  // a std::string

private:
  Ref<Text> m_tex;

  REFLECT_FIELDS_FROM(CircleScrollToolItem, CircleScrollToolAbstractItem, m_tex)
};

// For any number of entries: only those that can be seen have an object.
class CircleScrollTool : public BaseCircleScroll {
public:
  void SetData(std::vector<std::any> list, float interval);
  void Refresh();  // also what the items show
  void SetAmount(float amount) { Turn(amount); }
  void SetIndexAtFirst(int index);  // puts it at the left edge

private:
  struct Entry {
    std::any data;
    Ref<CircleScrollToolAbstractItem> item;  // null: it isn't shown
  };
  void PlaceItems() override;

  Ref<SceneObject> m_template;
  std::vector<Entry> m_dataList;
  float m_intervalH = 0;

  REFLECT_FIELDS_FROM(CircleScrollTool, BaseCircleScroll, m_template)
};

// For a few objects of its own, which all have the size of the first.
class CircleScrollToolPro : public BaseCircleScroll {
public:
  void Init(float interval);
  void SetAmount(float amount);
  int GetCurrentIndex() const { return m_curIndex; }  // the one that was last brought into the middle
  float GetMiddleAmountByIndex(int index) const;
  // The shorter way round, or always to the left.
  void MoveToIndex(int index, bool immediately = false, bool runLeftOnly = false);

  CallbackSlot<int> m_scrollToItemAct;  // when it is there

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
