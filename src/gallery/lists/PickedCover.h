#pragma once

#include "gallery/lists/PictureRows.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

// A window in which touches select pictures instead of opening them.
class IPictureChoice {
public:
  virtual ~IPictureChoice() = default;
  virtual bool IsPicked(const ScrollViewCustomItemData& row) const = 0;
  virtual void Pick(const ScrollViewCustomItemData& row) = 0;  // selects the row, or deselects it
};

// Button over a row of an IPictureChoice window. It marks the row if it is selected.
class PickedCover : public Component {
public:
  void ShowRow(PictureRowPtr row);
  void Refresh();

  void OnCreated() override { Subscribe(GetObject().Get<ScaleButton>()->onClick, &PickedCover::OnClick); }

private:
  void OnClick();

  Ref<SceneObject> m_marks;
  PictureRowPtr m_row;

  REFLECT_FIELDS(PickedCover, m_marks)
};

}  // namespace vessa
