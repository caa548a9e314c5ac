#include "rewards/ShowRewardItem.h"

#include "app/Entrances.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/BezierLine.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

namespace {

struct Kind {
  const char* sprite;
  const char* entrance;  // template of the entrance to which the reward flies
  bool hasSounds;
};
// Sprites and entrances in the order of RewardItemType.
constexpr Kind kinds[] = {
    {"reward/hammer", "BreakBlockEntrance", false}, {"reward/egg", "SubmitEggEntrance", false},
    {"reward/die", "SeasonEntrance", true},         {"reward/shovel", "SeasonEntrance", true},
    {"reward/packets", "SeasonEntrance", true},     {"reward/nutrients", "SeasonEntrance", true}};

const Kind& GetKind(ShowRewardItem::RewardItemType type)
{
  return kinds[std::size_t(type)];
}

}  // namespace

void ShowRewardItem::SetData(const RewardData& data)
{
  m_type = data.Type;
  m_imgIcon->SetSprite(GetKind(m_type).sprite);
  m_t2dNum->SetText(std::to_string(data.Num));
  m_fly->SetScale(0.7f);
  m_fly->Get<Group>()->SetAlpha(0);
}

void ShowRewardItem::PlayAnim(float delay, bool canFly, std::function<void()> onEnd)
{
  constexpr float time = 0.41f;
  Tween()
      .Insert(delay, engine::ScaleTo(*m_fly, 1, time).With(Ease::OutBack))
      .Insert(delay, FadeTo(*m_fly->Get<Group>(), 1, time))
      .InsertCall(delay + 0.65f, [=, this] {
        SceneObject* const entrance = canFly ? Entrances::Find(GetKind(m_type).entrance) : nullptr;
        if (entrance)
          PlayFlyAnim(*entrance, onEnd);
        else
          PlayFadeOutAnim(onEnd);
      });
}

void ShowRewardItem::PlayFadeOutAnim(std::function<void()> onEnd)
{
  constexpr float rest = 0.15f, time = 0.41f;
  Tween()
      .Insert(rest, engine::ScaleTo(*m_fly, 0, time))
      .Insert(rest, FadeTo(*m_fly->Get<Group>(), 0, time))
      .AppendCall(std::move(onEnd));
}

// Lets the entrance (the button to which the reward flies) bounce. The animation belongs to the entrance, so
// it continues if the ShowRewardItem is destroyed.
static void Bounce(SceneObject& entrance)
{
  constexpr float time = 0.13f;
  Sequence(&entrance)
      .Append(engine::ScaleTo(entrance, 1.04f, time))
      .Append(engine::ScaleTo(entrance, 1, time));
}

void ShowRewardItem::PlayFlyAnim(SceneObject& entrance, std::function<void()> onEnd)
{
  const float height = GameUtil::GetScreenSize().y, speed = 0.8f * height, rise = 0.2f * height;
  const Vec3 from = m_fly->GetWorldPosition(), to = entrance.GetWorldPosition();
  const float time = std::max((to - from).Length() / speed, 0.2f);
  const bool hasSounds = GetKind(m_type).hasSounds;
  m_num->SetActive(false);
  if (hasSounds)
    GameSoundHelp::PlaySound2D("UI_Booster_Hint_Fly");
  BezierLine::DoBezierMoveByTime(*m_fly, 15, time, from, to, 0, rise).SetEase(Ease::InOutSine);
  Tween()
      .Insert(time / 2, engine::ScaleTo(*m_fly, 0.3f, time / 2))
      .Insert(time - 0.16f, FadeTo(*m_fly->Get<Group>(), 0, 0.16f))
      .InsertCall(time,
                  [hasSounds, entrance = Ref<SceneObject>(&entrance)] {
                    if (hasSounds)
                      GameSoundHelp::PlaySound2D("UI_Booster_Hint_Receive_01");
                    if (entrance)
                      Bounce(*entrance);
                  })
      .AppendInterval(1)
      .AppendCall(std::move(onEnd));
}

}  // namespace vessa
