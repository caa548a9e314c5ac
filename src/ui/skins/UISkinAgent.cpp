#include "ui/skins/UISkinAgent.h"

#include <algorithm>

#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

void BaseSkinAgent::OnCreated()
{
  if (auto* const manager = UISkinManager::Instance())
    manager->AddAgent(this);
  InitComps();
}

void BaseSkinAgent::OnEnabled()
{
  if (const auto* const manager = UISkinManager::InstanceNotAutoCreate())
    TryChangeSkin(manager->GetCurrentSkinType(), false);
}

void BaseSkinAgent::OnDestroyed()
{
  if (auto* const manager = UISkinManager::InstanceNotAutoCreate())
    manager->RemoveAgent(this);
}

void BaseSkinAgent::TryChangeSkin(UISkinType skinType, bool tween)
{
  if (std::exchange(m_currentSkinType, skinType) != skinType)
    RefreshSkin(tween);
}

void BaseSkinAgent::ChangeSkin(UISkinType skinType)
{
  if (IsActive())
    TryChangeSkin(skinType, true);
}

template <class Info>
static const Info* Find(const std::vector<Info>& looks, UISkinType skinType)
{
  const auto found = std::ranges::find(looks, skinType, &Info::skinType);
  return found == looks.end() ? nullptr : &*found;
}

template <class Info>
static void AddOwnLook(std::vector<Info>& looks, Info own)
{
  if (!Find(looks, UISkinType::Normal))
    looks.push_back(std::move(own));
}

bool BaseSkinAgent_Color::TryGetSkinTypeColor(UISkinType skinType, Color& color) const
{
  const SkinInfo* const look = Find(m_SkinInfoList, skinType);
  color = look ? look->tintColor : Color();
  return look != nullptr;
}

void BaseSkinAgent_Color::InitComps()
{
  if (CanRefreshSkin())
    AddOwnLook(m_SkinInfoList, {UISkinType::Normal, GetCurrentColor()});
}

void BaseSkinAgent_Color::RefreshSkin(bool tween)
{
  Color target;
  if (!CanRefreshSkin() || !TryGetSkinTypeColor(m_currentSkinType, target))
    return;
  m_blend.Kill();
  if (!tween)
    return RefreshColor(target);
  const Color start = GetCurrentColor();
  m_blend = Tween(0, 1, 0.15f, [this, start, target](float share) {
              if (CanRefreshSkin())
                RefreshColor(Lerp(start, target, share));
            }).SetEase(Ease::Linear);
}

void UISkinAgent_Image::InitComps()
{
  if (const Image* const image = GetObject().Get<Image>())
    AddOwnLook(m_SkinInfoList, {UISkinType::Normal, image->GetSprite()});
}

void UISkinAgent_Image::RefreshSkin(bool)
{
  Image* const image = GetObject().Get<Image>();
  const SkinInfo_Image* const look = Find(m_SkinInfoList, m_currentSkinType);
  if (image && look)
    image->SetSprite(look->sprite);
}

void UISkinAgent_Active::InitComps()
{
  if (const Graphic* const graphic = GetObject().Get<Graphic>())
    AddOwnLook(m_SkinInfoList, {UISkinType::Normal, graphic->IsEnabled()});
}

void UISkinAgent_Active::RefreshSkin(bool)
{
  Graphic* const graphic = GetObject().Get<Graphic>();
  const SkinInfo_Active* const look = Find(m_SkinInfoList, m_currentSkinType);
  if (graphic && look)
    graphic->SetEnabled(look->active);
}

void UISkinAgent_Skin::RefreshSkin(bool)
{
  auto* const player = GetObject().Get<UISkeletalAnimPlayer>();
  const SkinInfo_Skin* const look = Find(m_SkinInfoList, m_currentSkinType);
  if (player && look)
    player->SetSkin(look->skinName);
}

}  // namespace vessa
