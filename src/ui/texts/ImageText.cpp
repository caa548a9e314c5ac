#include "ui/texts/ImageText.h"

#include <algorithm>

#include "engine/drawing/Resources.h"
#include "engine/scene/Canvas.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

void ImageText::SetImageText(const std::string& text, bool needLocalization)
{
  if (needLocalization)
    return GetObject().GetOrAdd<LocalizationAgent>().SetText(text);
  // Height of a line relative to the font size, including the parts of letters below the line.
  constexpr float letterHeight = 1.15f;
  const float height = m_imageSize > 0 ? m_imageSize : GetSize() * letterHeight;
  m_tagsOfText = InlineTags::Read(text, height, m_herfColor);
  SetText(m_tagsOfText.text, m_tagsOfText.gaps);
  m_isPlaced = false;
}

void ImageText::OnLateFrame()
{
  if (m_tagsOfText.images.empty() && m_isPlaced)
    return;
  const bool hasMoved = GetObject().HasMovedSince(m_seenMoves);
  const bool wasPlaced = std::exchange(m_isPlaced, true);
  if (!wasPlaced || hasMoved)
    PlaceImages();
}

static std::shared_ptr<Sprite> FindSprite(const std::string& name)
{
  const auto sprite = Resources::GetSprite("ui_emoji/" + name);
  return sprite ? sprite : Resources::GetSprite("ui_emoji/e_butterfly");
}

void ImageText::PlaceImages()
{
  const std::vector<Rect> boxes = GetBoxes();
  const std::size_t count = std::min(boxes.size(), m_tagsOfText.images.size());
  // Collects existing images from the children. A copy of a text has copies of its images as children, but an
  // empty m_imagesPool.
  m_imagesPool.clear();
  for (const auto& child : GetObject().GetChildren()) {
    if (Image* const image = child->Get<Image>())
      m_imagesPool.push_back(image);
  }
  for (std::size_t i = m_imagesPool.size(); i < count; ++i)
    m_imagesPool.push_back(&GetObject().AddChild("image").Add<Image>());
  for (std::size_t i = 0; i < m_imagesPool.size(); ++i) {
    Image& image = *m_imagesPool[i];
    image.GetObject().SetActive(i < count);
    if (i >= count)
      continue;
    image.m_takesTouches = m_takesTouches;
    image.SetSprite(FindSprite(m_tagsOfText.images[i]));
    image.GetObject().SetSize(boxes[i].Size());
    image.GetObject().SetLocalPosition(boxes[i].Center() + m_imageOffset);
  }
}

void LinkImageText::OnPointerClick(PointerEvent& event)
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  const Vec2 point = canvas ? canvas->ScreenToLocal(event.position, GetObject()) : Vec2();
  for (const InlineTags::Link& link : GetTags().links) {
    for (const Rect& box : GetRangeBoxes(link.firstByte, link.count)) {
      if (box.Contains(point))
        return onHrefClick.Raise(std::string(link.target));
    }
  }
  PassToParent<TakesPointerClick>(GetObject(), event, &TakesPointerClick::OnPointerClick);
}

}  // namespace vessa
