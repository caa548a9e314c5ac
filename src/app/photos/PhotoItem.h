#pragma once

#include <atomic>

#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"
#include "sdk/Photos.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// One of many photos. It is read once it has rested in view for a moment: nobody looks at those that fly by.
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
  std::shared_ptr<std::atomic<bool>>
      m_isWanted;  // what is read for it; another photo may have taken its place

  REFLECT_FIELDS_FROM(PhotoItem, ScrollViewItem, m_btn, m_photo, m_broken, m_pale, m_size, m_label)
};

// Stands between the photos, so that one finds his way among thousands.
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
