#include "sample/ZephTestWindow.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Templates.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

static Color ColorOf(const ZephTestKite& kite)
{
  Color color;
  FromText(kite.color, color);
  return color;
}

void ZephTestWindow::OnInit()
{
  FromJson(Resources::ReadBytes("tables/zephyrKites.json").value_or("[]"), m_table);
  for (const ZephTestKite& kite : m_table) {
    if (SceneObject* const choice = Templates::Make("ui/ZephTestKite", *m_kites))
      choice->Find("sail")->Get<Image>()->SetColor(ColorOf(kite));
  }
  if (!m_table.empty())
    Choose(0);
}

void ZephTestWindow::Choose(int kite)
{
  m_kite->SetColor(ColorOf(m_table[kite]));
  m_kiteName->SetText(m_table[kite].name);
}

void ZephTestWindow::OnClickButton(SceneObject& button)
{
  const auto& choices = m_kites->GetChildren();
  const auto choice = std::ranges::find(choices, &button, &std::unique_ptr<SceneObject>::get);
  if (choice == choices.end())
    return Close();
  Choose(int(choice - choices.begin()));
  m_kite->GetSkeleton()->Play(0, "loop", false, 0.1f);
  m_kite->GetSkeleton()->Queue(0, "fly", true, 0, 0.3f);
  GameSoundHelp::PlaySound2D("windChimes");
}

}  // namespace vessa
