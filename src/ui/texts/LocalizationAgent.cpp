#include "ui/texts/LocalizationAgent.h"

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "framework/events/NetLoad.h"
#include "ui/texts/ImageText.h"

namespace vessa {

void LocalizationAgent::OnCreated()
{
  if (m_textKey.empty() && m_useTextContentForKey && GetLabel())
    m_textKey = GetLabel()->GetText();
  if (m_doOnAwake && (m_shown.empty() || IsOwnText()))
    DoLocalization();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadLanguageConfig, &LocalizationAgent::OnLanguageLoaded);
}

void LocalizationAgent::OnLanguageLoaded()
{
  if (IsOwnText())
    DoLocalization();
}

// Whether the label still shows the text of this component. Other code may have set a plain text since then.
bool LocalizationAgent::IsOwnText() const
{
  using UITextTools::KeepSpacesTogether;  // a UITextSpaceCharacterAdaptor may have replaced the spaces
  return GetLabel() && KeepSpacesTogether(GetLabel()->GetText()) == KeepSpacesTogether(m_shown);
}

void LocalizationAgent::SetText(const std::string& prefix, const std::string& textKey,
                                const std::string& suffix, std::vector<std::string> args)
{
  m_prefix = prefix;
  m_textKey = textKey;
  m_suffix = suffix;
  m_param = std::move(args);
  Text* const label = GetLabel();
  if (!label)
    return;
  const std::string text = Compose(GetText(textKey));
  if (auto* const withImages = dynamic_cast<ImageText*>(label))
    withImages->SetImageText(text);
  else
    label->SetText(text);
  m_shown = label->GetText();
  m_onStrChangeAct.Raise();
}

std::string LocalizationAgent::Compose(const std::string& localized) const
{
  if (localized.empty())
    return m_textKey;
  std::string text = m_prefix + localized + m_suffix;
  if (!m_param.empty())
    text = FormatValues(text, std::vector<FormatValue>(m_param.begin(), m_param.end()));
  return UITextTools::AddStyleSymbol(text, m_textStyle);
}

void LocalizationAgent::DoLocalization()
{
  if (!m_textKey.empty())
    SetText(std::string(m_prefix), std::string(m_textKey), std::string(m_suffix), m_param);
}

void LocalizationAgent::SetColor(Color color)
{
  if (Text* const label = GetLabel())
    label->SetColor(color);
}

std::string LocalizationAgent::GetText(const std::string& key)
{
  return DataHelper::GetLocalizationText(key);
}

}  // namespace vessa
