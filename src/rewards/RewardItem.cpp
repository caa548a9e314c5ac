#include "rewards/RewardItem.h"

#include "engine/scene/SceneObject.h"

namespace vessa {

std::string RewardItem::GetIconName(PropType type, ShowState state)
{
  // names of the icons in the order of PropType
  static constexpr const char* names[] = {"hint", "token", "bucket", "picture", "nutrients"};
  const bool isValentine = state == ShowState::ValentineSign && type != PropType::Npk;
  return std::string(isValentine ? "valentine/" : "reward/") + names[int(type)];
}

void RewardItem::Refresh(const RewardData& data)
{
  m_data = data;
  GetObject().SetActive(true);
  m_imgIcon->SetSprite(GetIconName(data.ItemType, data.ShowState));
  m_t2dNum->SetText(std::to_string(data.ItemNum));
  (m_num ? *m_num : m_t2dNum->GetObject()).SetActive(data.CanShowNum);
}

}  // namespace vessa
