#include "gallery/foryou/ForuTagItem.h"

#include "gallery/tabs/ClassPicture.h"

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
  Show(false);
}

void ForuTagItem::SetSelected(bool isSelected)
{
  if (isSelected != m_selectObj->IsActive())
    Show(isSelected);
}

// The clip activates m_selectObj while it plays and also when it stops, so it must be stopped first.
void ForuTagItem::Show(bool isSelected)
{
  m_paint->Stop();
  m_selectObj->SetActive(isSelected);
  m_normalObj->SetActive(!isSelected);
  if (isSelected)
    m_paint->Play();
}

}  // namespace vessa
