#include "collections/NewPaintedTagComp.h"

#include "ui/screen/GameSoundHelp.h"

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

void NewPaintedTagComp::SetSelect(PaintTagType currentType, bool animate)
{
  m_fade.Select({*m_selectImg, *m_obj_selected, *m_obj_unSelect}, currentType == m_type, animate, 0.1f);
}

}  // namespace vessa
