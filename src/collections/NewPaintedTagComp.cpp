#include "collections/NewPaintedTagComp.h"

#include "engine/SceneObject.h"
#include "ui/GameSoundHelp.h"

namespace vessa {

void NewPaintedTagComp::Init(std::function<void(PaintTagType)> action)
{
  m_clickHandle = std::move(action);
  Subscribe(m_btn->onClick, &NewPaintedTagComp::OnClick);
}

void NewPaintedTagComp::OnClick()
{
  GameSoundHelp::PlaySound2D("tab_0813");
  m_clickHandle(m_type);
}

void NewPaintedTagComp::SetSelect(bool isSelect, bool animate)
{
  m_obj_selected->SetActive(isSelect);
  m_obj_unSelect->SetActive(!isSelect);
  m_selectImageTween.Complete();
  if (m_selectImg->IsEnabled() == isSelect)
    return;
  m_selectImg->SetEnabled(isSelect || animate);
  m_selectImg->SetAlpha(isSelect && animate ? 0 : 1);
  if (!animate)
    return;
  m_selectImageTween = Tween();
  m_selectImageTween.Append(FadeTo(*m_selectImg, isSelect ? 1 : 0, isSelect ? 0.2f : 0.1f))
      .OnComplete([this, isSelect] { m_selectImg->SetEnabled(isSelect); });
}

}  // namespace vessa
