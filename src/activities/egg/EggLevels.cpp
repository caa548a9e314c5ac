#include "activities/egg/EggLevels.h"

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"

namespace vessa {

void EggGlobaLevelListItemComp::OnCreated()
{
  Subscribe(m_card->Get<Button>()->onClick, &EggGlobaLevelListItemComp::OnClick);
}

std::string EggGlobaLevelListItemComp::GetMillionStr(int count)
{
  return Format("{0:0.##}", double(count) / 1e6);
}

std::vector<std::string> EggGlobaLevelListItemComp::GetMillionStrs(int count)
{
  return {DataHelper::LocalizeNumber(GetMillionStr(count)), std::to_string(count / 10'000)};
}

void EggGlobaLevelListItemComp::SetConfig(const EggGlobalLevelConfig& config, std::optional<int> targetBefore)
{
  m_config = config;
  m_targetBefore = targetBefore;
  m_level->SetText(config.id);
  m_all->SetText("Global Submission {0} Million", GetMillionStrs(config.targetGlobleToken));
  m_own->SetText("My Submission >{0}", {std::to_string(config.targetUserToken)});
  for (const RewardItem::RewardData& item : config.rewards.Read().ForPlayer().GetItems())
    Templates::Make("ui/NestPresent", *m_presents)->Get<RewardItem>()->Refresh(item);
}

void EggGlobaLevelListItemComp::Show(int global, int user, bool isGot, bool isNext)
{
  constexpr Color pale{0xd8 / 255.0f, 0xd2 / 255.0f, 0xde / 255.0f}, warm{1, 0xb5 / 255.0f, 0x8c / 255.0f};
  const bool isFinished = m_config.IsFinish(global, user);
  m_rope->SetFill(GetLevelProgress(global, m_targetBefore, m_config.targetGlobleToken));
  m_egg->SetColor(global >= m_config.targetGlobleToken ? warm : pale);
  for (SceneObject* const object : {m_glow.Get(), m_warm.Get(), m_redTip.Get()})
    object->SetActive(isFinished && !isGot);
  m_got->SetActive(isGot);
  m_presents->SetActive(!isGot);
  m_next->SetActive(isNext);
  m_badge->SetScale(isNext ? 0.8f : 0.58f);
  m_all->GetObject().Get<Text>()->SetStyleColor(isNext || (isFinished && !isGot) ? "text" : "quietText");
  m_all->GetObject().Get<Text>()->SetBestFit(22, isNext ? 42 : 30);
}

void EggUserLevelInfoComp::OnCreated()
{
  Subscribe(m_btn->onClick, &EggUserLevelInfoComp::OnClick);
}

void EggUserLevelInfoComp::SetConfig(const EggUserLevelConfig& config, std::optional<int> targetBefore)
{
  m_config = config;
  m_targetBefore = targetBefore;
  m_count->SetText(std::to_string(config.targetToken));
}

void EggUserLevelInfoComp::Show(int count, bool isGot, bool isNext)
{
  using enum SetStatus;
  m_rope->SetFill(GetLevelProgress(count, m_targetBefore, m_config.targetToken));
  const SetStatus status = isGot ? got : m_config.IsFinish(count) ? finish : inLock;
  if (m_status != status)
    PlaySkeletal(status);
  m_status = status;
  m_figure->GetObject().SetScale(isNext ? 1.0f : 0.68f);
  m_plate->SetScale(isNext ? 1.5f : 1);
  m_count->SetStyleColor(isNext ? "text" : "quietText");
}

// Shows the level's egg in this status. The animation between two statuses is played only if the status
// changes while the window is open.
void EggUserLevelInfoComp::PlaySkeletal(SetStatus status)
{
  const auto rest = [this, status] {
    if (status == SetStatus::finish)
      m_figure->PlayLooped("red_idle");
    else
      m_figure->PlayOnce(status == SetStatus::got ? "tick_static" : "gray_static");
  };
  m_figure->completeHandler.Clear();
  if (!m_status || status == SetStatus::inLock)
    return rest();
  m_figure->PlayOnce(status == SetStatus::finish ? "gray_to_red" : "red_to_tick");
  m_figure->completeHandler.Set(this, [this, rest] {
    m_figure->completeHandler.Clear();
    rest();
  });
}

}  // namespace vessa
