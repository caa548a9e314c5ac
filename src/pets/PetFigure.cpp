#include "pets/PetFigure.h"

#include <map>

#include "engine/base/Random.h"
#include "pets/PetClothes.h"

namespace vessa {

static constexpr float mixSeconds = 0.2f;

void PetFigure::Dress(const std::vector<int>& clothes)
{
  std::vector<std::string> skins;
  m_holdsItem = false;
  for (const int id : clothes) {
    const SinglePetClothData* const cloth = DataHelper::GetPetClothDataById(id);
    if (!cloth)
      continue;
    skins.push_back(cloth->row->Skin);
    m_holdsItem |= cloth->row->IsHoldingItem;
  }
  m_figure->GetSkeleton()->SetSkins(skins);
}

// Returns the variant of the animation in which the pet holds an item, if it holds one and the variant
// exists.
std::string PetFigure::GetVariant(const std::string& name) const
{
  static const std::map<std::string, std::string> withItem{{"idle", "idle_item"},
                                                           {"idle_02", "idle_02_item"},
                                                           {"hint_01", "hint_item"},
                                                           {"birth", "birth_item"},
                                                           {"birth_shakehand", "birth_shakehand_item"}};
  const auto found = withItem.find(name);
  return m_holdsItem && found != withItem.end() ? found->second : name;
}

void PetFigure::PlayAnim(const std::string& name, bool loops)
{
  Skeleton& skeleton = *m_figure->GetSkeleton();
  skeleton.Play(0, GetVariant(name), loops, mixSeconds);
  if (!loops)
    skeleton.Queue(0, GetVariant("idle"), true, 0, mixSeconds);
  if (m_breathes && skeleton.GetAnimation(1).empty())
    skeleton.Play(1, "breath", true);
}

void PetFigure::PlayRandomIdleAnim()
{
  static constexpr const char* names[] = {"idle_02", "birth_shakehand"};
  m_lastRandom = m_lastRandom < 0 ? Random::Range(0, 2) : 1 - m_lastRandom;
  PlayAnim(names[m_lastRandom], false);
}

void PetFigure::SetResting(bool isResting)
{
  m_figure->GetSkeleton()->SetTimeScale(isResting ? 0 : 1);
}

}  // namespace vessa
