#pragma once

#include <atomic>

#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"
#include "phone/Photos.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// A photo in the list of PhotoPicker. It is read only after it has been visible for a moment, so photos that
// are scrolled past aren't read.
class PhotoItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;
  const Photo& GetPhoto() const { return m_shown; }

private:
  void OnClick();
  void Read();

  Ref<ScaleButton> m_btn;
  Ref<TextureImage> m_photo;
  Ref<SceneObject> m_broken, m_pale, m_size;
  Ref<Text> m_label;
  Photo m_shown;
  Sequence m_rest;
  // Shared with the background task that reads the photo. False after the item was recycled; the result is
  // then dropped.
  std::shared_ptr<std::atomic<bool>> m_isWanted;

  REFLECT_FIELDS_FROM(PhotoItem, ScrollViewItem, m_btn, m_photo, m_broken, m_pale, m_size, m_label)
};

// A heading in the list of PhotoPicker, such as "Today" or "March 2025".
class PhotoMonth : public ScrollViewItem {
public:
  void OnRefreshData(int, const std::any& data) override
  {
    m_label->SetText(*std::any_cast<std::string>(&data));
  }

private:
  Ref<Text> m_label;

  REFLECT_FIELDS_FROM(PhotoMonth, ScrollViewItem, m_label)
};

}  // namespace vessa
