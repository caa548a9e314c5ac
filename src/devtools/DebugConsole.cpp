#include "devtools/DebugConsole.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void DebugRow::OnCreated()
{
  Subscribe(m_button->onClick, &DebugRow::OnClick);
  Subscribe(m_less->onClick, &DebugRow::OnLess);
  Subscribe(m_more->onClick, &DebugRow::OnMore);
  Subscribe(m_field->onFocused, &DebugRow::OnFocused);
}

void DebugRow::SetOption(const DebugOption& option)
{
  m_option = &option;
  m_label->SetText(option.label);
  m_name->SetText(option.name);
  const auto* const text = std::get_if<DebugOption::Text>(&option.kind);
  const bool isNumber = std::holds_alternative<DebugOption::Number>(option.kind);
  const bool isRead = text && !text->set;
  m_button->GetObject().SetActive(!text && !isNumber);
  m_less->GetObject().SetActive(isNumber);
  m_more->GetObject().SetActive(isNumber);
  m_field->GetObject().SetActive(!isRead && (text || isNumber));
  if (text)
    m_field->GetObject().SetWidth(400);
  m_value->GetObject().SetActive(isRead);
  Refresh();
}

void DebugRow::Refresh()
{
  const std::string value = DebugOptions::GetValue(*m_option);
  m_value->SetText(value);
  if (!m_field->IsEdited() && m_field->GetText() != value)
    m_field->SetText(value);
}

void DebugRow::OnFocused(bool focused)
{
  if (!focused && m_field->GetText() != DebugOptions::GetValue(*m_option))
    Do(m_field->GetText());
}

void DebugRow::Step(int steps)
{
  const auto& number = std::get<DebugOption::Number>(m_option->kind);
  Do(std::to_string(number.get() + steps * number.step));
}

void DebugRow::Do(const std::string& value)
{
  if (const std::string mistake = DebugOptions::Do(m_option->name + " " + value); !mistake.empty())
    DebugOptions::ShowMessage(mistake);
  onDone.Raise();
}

void DebugConsole::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Debug;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void DebugConsole::OnInit()
{
  static constexpr const char* categories[] = {"「基础信息修改」", "「游戏道具修改」", "「时间信息修改」",
                                               "「广告策略修改」", "「赛季相关GM」"};
  const DebugCategory* last = nullptr;
  for (const DebugOption* const option : DebugOptions::GetAll()) {
    if (!last || *last != option->category) {
      SceneObject& title = m_title->CopyTo(*m_list);
      title.Get<Text>()->SetText(categories[int(option->category)]);
      title.SetActive(true);
    }
    last = &option->category;
    SceneObject& line = m_row->CopyTo(*m_list);
    line.name = option->name;
    line.SetActive(true);
    m_rows.push_back(line.Get<DebugRow>());
    m_rows.back()->SetOption(*option);
    Subscribe(m_rows.back()->onDone, &DebugConsole::Refresh);
  }
}

void DebugConsole::OnBeforeShow(UIWindowContextData*)
{
  m_noFocusSave.emplace();
  Refresh();
}

void DebugConsole::Refresh()
{
  std::ranges::for_each(m_rows, &DebugRow::Refresh);
}

void DebugConsole::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void DebugConsoleKey::OnFrame()
{
  UIManager& windows = *UIManager::Instance();
  if (!Input::IsKeyDown("F1"))
    return;
  if (windows.IsWindowShown<DebugConsole>())
    windows.HideWindow<DebugConsole>();
  else
    windows.ShowWindow<DebugConsole>();
}

}  // namespace vessa
