#include "app/photos/PhotoItem.h"

#include "app/photos/PhotoPicker.h"
#include "engine/base/PerRun.h"
#include "engine/base/WorkQueue.h"
#include "engine/pictures/Pixels.h"

namespace vessa {

namespace {

// Separate threads for reading photos. Large photos take long and would delay other tasks in the common pool.
struct Readers : WorkQueue {
  Readers() : WorkQueue(2) {}
};
PerRun<Readers> readers;

}  // namespace

void PhotoItem::OnInit()
{
  ScrollViewItem::OnInit();
  m_btn->onClick.Subscribe(this, &PhotoItem::OnClick);
}

void PhotoItem::OnClick()
{
  if (m_photo->GetTexture() && m_shown.size <= largestPhoto)
    GetObject().GetAbove<PhotoPicker>()->Choose(m_shown.path);
}

void PhotoItem::OnRefreshData(int, const std::any& data)
{
  constexpr float moment = 0.1f;
  m_shown = *std::any_cast<Photo>(&data);
  const bool isTooLarge = m_shown.size > largestPhoto;
  m_broken->SetActive(false);
  m_pale->SetActive(isTooLarge);
  m_size->SetActive(isTooLarge);
  m_label->SetText(std::to_string(m_shown.size >> 20) + " MB");
  m_rest = Tween().AppendInterval(moment).OnComplete([this] { Read(); });
}

void PhotoItem::Read()
{
  constexpr Vec2Int size{320, 320};
  m_isWanted = std::make_shared<std::atomic<bool>>(true);
  const auto read = [path = m_shown.path, isWanted = m_isWanted] {
    return *isWanted ? DrawPhoto(path, size) : std::nullopt;
  };
  readers->Run(this, read, [this, isWanted = m_isWanted](std::optional<Pixels> photo) {
    if (!*isWanted)
      return;
    m_broken->SetActive(!photo);
    if (photo)
      m_photo->SetTexture(std::make_shared<Texture>(std::move(*photo)));
  });
}

void PhotoItem::OnRecycle()
{
  m_rest.Kill();
  if (m_isWanted)
    *m_isWanted = false;
  m_photo->SetTexture(nullptr);
}

}  // namespace vessa
