#include "collections/CollectionHead.h"

#include <algorithm>

#include "engine/SceneObject.h"
#include "ui/Localization.h"

namespace vessa {

void CollectionHead::OnCreated()
{
  const Rect rect = GetObject().GetRect();
  m_height = rect.height;
  constexpr float shape = 760.0f / 1080;
  m_painted->GetObject().SetSize({rect.width, rect.width * shape});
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
}

}  // namespace vessa
