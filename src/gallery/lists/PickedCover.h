#pragma once

#include "gallery/lists/PictureRows.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

// A window whose pictures are picked by touches, not opened.
class IPictureChoice {
public:
  virtual ~IPictureChoice() = default;
  virtual bool IsPicked(const ScrollViewCustomItemData& row) const = 0;
  virtual void Pick(const ScrollViewCustomItemData& row) = 0;  // or no longer
};

// A button that lies over a row of such a window, and marks what is picked.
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
