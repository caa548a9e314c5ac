#include "gallery/ForuTagItem.h"

#include "gallery/ClassPicture.h"

namespace vessa {

void ForuTagItem::OnCreated()
{
  Subscribe(m_btn->onClick, &ForuTagItem::OnClick);
}

void ForuTagItem::SetTag(const std::string& tagKey)
{
  m_tagKey = tagKey;
  GetObject().SetActive(!tagKey.empty());
  m_drawing->SetSprite(FindClassPicture(tagKey, false));
  m_painting->SetSprite(FindClassPicture(tagKey));
  m_tagTxt->SetText(tagKey);
  m_selectObj->SetActive(false);
  m_normalObj->SetActive(true);
}

void ForuTagItem::SetSelected(bool isSelected)
{
  if (isSelected == m_selectObj->IsActive())
    return;
  m_selectObj->SetActive(isSelected);
  m_normalObj->SetActive(!isSelected);
  if (isSelected)
    m_paint->Play();
  else
    m_paint->Stop();
}

}  // namespace vessa
