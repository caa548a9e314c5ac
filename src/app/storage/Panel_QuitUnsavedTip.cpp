#include "app/storage/Panel_QuitUnsavedTip.h"

#include "app/DataSaver.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_QuitUnsavedTip::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_QuitUnsavedTip>();
}

void Panel_QuitUnsavedTip::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Top3;
}

void Panel_QuitUnsavedTip::OnClickButton(SceneObject& button)
{
  Hide();
  if (&button == m_btn_quit.Get())
    DataSaver::Instance()->QuitAllTheSame();
}

}  // namespace vessa
