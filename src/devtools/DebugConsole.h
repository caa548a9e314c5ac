#pragma once

#include <optional>

#include "devtools/DebugOptions.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextField.h"
#include "framework/SceneSingleton.h"
#include "sdk/NoFocusSave.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// A row of the debug console: a button, a number, a text field or a text to read.
class DebugRow : public Component {
public:
  void SetOption(const DebugOption& option);
  void Refresh();  // reads the option's value again

  Event<> onDone;  // raised after the option was used, even if that failed

  void OnCreated() override;

private:
  void OnClick() { Do({}); }
  void OnLess() { Step(-1); }
  void OnMore() { Step(1); }
  void OnFocused(bool focused);
  void Step(int steps);
  void Do(const std::string& value);

  Ref<Text> m_label, m_name, m_value;
  Ref<Button> m_button, m_less, m_more;
  Ref<TextField> m_field;
  const DebugOption* m_option = nullptr;

  REFLECT_FIELDS(DebugRow, m_label, m_name, m_value, m_button, m_less, m_more, m_field)
};

// The debug console, which shows all debug options by category. F1 opens and closes it.
class DebugConsole : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData*) override { m_noFocusSave.reset(); }
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  void Refresh();

  Ref<SceneObject> m_closeBtn, m_list, m_title, m_row;
  std::vector<DebugRow*> m_rows;
  std::optional<NoFocusSave> m_noFocusSave;

  REFLECT_FIELDS_FROM(DebugConsole, BaseWindow, m_closeBtn, m_list, m_title, m_row)
};

// Opens and closes the debug console when F1 is pressed.
class DebugConsoleKey : public SceneSingleton<DebugConsoleKey> {
public:
  void OnFrame() override;

protected:
  void OnInit() override {}

  REFLECT_FIELDS(DebugConsoleKey)
};

}  // namespace vessa
