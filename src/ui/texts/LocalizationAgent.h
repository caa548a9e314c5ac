#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "ui/texts/UITextTools.h"

namespace vessa {

// Shows a translated text on the Text of its object, and updates it when the language changes. In a template
// the text itself can be the key:
//
//   <object name="ok"><Text text="OK"/><LocalizationAgent/></object>
class LocalizationAgent : public Component {
public:
  // A key without a translation is shown as it is. {0}, {1} ... in the translation stand for the arguments.
  void SetText(const std::string& textKey, std::vector<std::string> args = {})
  {
    SetText("", textKey, "", std::move(args));
  }
  virtual void SetText(const std::string& prefix, const std::string& textKey, const std::string& suffix,
                       std::vector<std::string> args = {});
  void DoLocalization();
  void SetColor(Color color);
  const std::string& GetTextKey() const { return m_textKey; }

  static std::string GetText(const std::string& key);

  Event<> m_onStrChangeAct;  // raised after this component has changed the label's text

  void OnCreated() override;

protected:
  Text* GetLabel() const { return GetObject().Get<Text>(); }
  // Returns what the label shows for a translation. The parameter is the key itself if it has no translation,
  // and empty if the key is empty.
  virtual std::string Compose(const std::string& localized) const;

private:
  void OnLanguageLoaded();
  bool IsOwnText() const;

  std::string m_textKey;
  bool m_useTextContentForKey = true;  // whether the label's text is used as the key if no key is set
  bool m_doOnAwake = true;
  UITextTools::TextStyle m_textStyle{};
  std::string m_prefix, m_suffix;
  std::vector<std::string> m_param;
  std::string m_shown;  // text that this component last gave the label

  REFLECT_FIELDS(LocalizationAgent, m_textKey, m_useTextContentForKey, m_doOnAwake, m_textStyle, m_prefix,
                 m_suffix, m_param, m_shown)
};

}  // namespace vessa
