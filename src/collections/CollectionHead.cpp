#include "collections/CollectionHead.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "ui/texts/Localization.h"

namespace vessa {

void CollectionHead::OnCreated()
{
  constexpr float shape = 760.0f / 1080, belowSky = 0.7f, sheet = 300;
  const Rect rect = GetObject().GetRect();
  const float cover = rect.width * shape;
  m_height = std::max(rect.height, sheet + belowSky * cover);
  m_painted->GetObject().SetSize({rect.width, cover});
  Follow(0);
}

void CollectionHead::Show(const Info& info, bool isSame)
{
  SetLocalizationText(m_title, info.title);
  SetLocalizationText(m_tip, info.describe);
  SetLocalizationText(m_authorName, info.authorName);
  m_authorLine->SetActive(!info.authorName.empty());
  if (isSame)
    return m_painted->MoveTo(info.share);
  m_painted->SetShare(info.share);
  m_cover->LoadPicture(info.detailPic);
  m_author->LoadPicture(info.authorPic);
}

void CollectionHead::Release()
{
  m_cover->ReleaseTexture(false);
  m_author->ReleaseTexture(false);
}

void CollectionHead::Follow(float listPosition)
{
  GetObject().SetHeight(m_height + std::max(-listPosition, 0.0f));
  GetObject().SetPosition({0, std::max(listPosition, 0.0f)});
  const Rect frame = m_cover->GetObject().GetRect();
  m_painted->GetObject().SetScale(std::max(1.0f, frame.height / m_painted->GetObject().GetRect().height));
}

}  // namespace vessa
