#include "season/SeasonUIFlowerComp.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "engine/animation/StatePlayer.h"
#include "engine/base/Format.h"
#include "engine/scene/Group.h"
#include "engine/scene/Templates.h"
#include "framework/events/Data.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"

namespace vessa {

static constexpr float mixing = 0.25f;  // seconds to blend from one animation to the next

void SeasonUIFlowerComp::OnCreated()
{
  Subscribe(m_btnArrowLeft->onClick, &SeasonUIFlowerComp::OnClickLeft);
  Subscribe(m_btnArrowRight->onClick, &SeasonUIFlowerComp::OnClickRight);
}

void SeasonUIFlowerComp::OnEnabled()
{
  SubscribeWhileShown(GameResponse::Data::OnSeasonFlowerDataChange, &SeasonUIFlowerComp::Refresh);
}

// Enlarges the flowers on tall screens.
void SeasonUIFlowerComp::FitScreen()
{
  constexpr float usual = 1920.0f / 1080, largest = 1.18f, potHeight = 205;
  const Rect screen = GetObject().GetRect();
  const float size = 1.06f * std::clamp(screen.height / screen.width / usual, 1.0f, largest);
  m_flowerRoot->SetScale(size);
  m_sowRoot->SetPosition({0, size * potHeight});
}

void SeasonUIFlowerComp::Begin()
{
  Clear();
  FitScreen();
  Refresh();
  SelectFirst();
  ShowCurrent();
}

void SeasonUIFlowerComp::OnDisabled()
{
  Clear();
}

void SeasonUIFlowerComp::Clear()
{
  m_fading.Kill();
  m_switching.Kill();
  m_sowing.Kill();
  if (GetCurrent())
    m_lastId = GetCurrentId();
  m_flowers.clear();
  m_flowerRoot->GetOrAdd<Group>().SetAlpha(1);
  for (SceneObject* const root : {m_flowerRoot.Get(), m_sowRoot.Get()}) {
    for (const auto& child : root->GetChildren())
      child->Destroy();
  }
}

const SeasonUIFlowerComp::Flower* SeasonUIFlowerComp::GetCurrent() const
{
  return m_selected < int(m_flowers.size()) ? &m_flowers[m_selected] : nullptr;
}

int SeasonUIFlowerComp::GetCurrentId() const
{
  return GetCurrent() ? GetCurrent()->id : 0;
}

bool SeasonUIFlowerComp::IsUnsown(const Flower& flower)
{
  const SeasonFlowerSaveData* const data = SeasonProxy::Get()->GetFlowerData(flower.id);
  return flower.level == 0 && data && data->Level > 0;
}

int SeasonUIFlowerComp::GetUnsownId() const
{
  if (GetCurrent() && IsUnsown(*GetCurrent()))
    return GetCurrentId();
  const auto unsown = std::ranges::find_if(m_flowers, &IsUnsown);
  return unsown == m_flowers.end() ? 0 : unsown->id;
}

int SeasonUIFlowerComp::FindIndex(int flowerId) const
{
  const auto found = std::ranges::find(m_flowers, flowerId, &Flower::id);
  return found == m_flowers.end() ? -1 : int(found - m_flowers.begin());
}

int SeasonUIFlowerComp::GetSideOfUnsown() const
{
  const int unsown = FindIndex(GetUnsownId());
  return unsown < 0 || unsown == m_selected ? 0 : unsown < m_selected ? -1 : 1;
}

void SeasonUIFlowerComp::OnClickArrow(int side)
{
  SwitchFlowerByIndex(side == GetSideOfUnsown() ? FindIndex(GetUnsownId()) : m_selected + side);
}

// Updates the list of flowers. Flowers that are already shown keep their displayed level.
void SeasonUIFlowerComp::Refresh()
{
  const int current = GetCurrentId();
  const bool isFirst = m_flowers.empty();
  std::vector<Flower> flowers;
  for (const SeasonFlowerSaveData& data : SeasonFlowers::GetSeasonFlowerCanShowUIDataList()) {
    const auto known = std::ranges::find(m_flowers, data.Id, &Flower::id);
    if (known == m_flowers.end())
      flowers.push_back({data.Id, isFirst ? data.Level : 0});
    else
      flowers.push_back(*known);
  }
  std::ranges::stable_partition(
      flowers, [](const Flower& flower) { return !SeasonProxy::IsFlowerSpecial(flower.id); });
  m_flowers = std::move(flowers);
  m_selected = std::max(FindIndex(current), 0);
  if (!isFirst)
    ShowCurrent();
}

// Selects the flower that was shown last if it is still growing, otherwise the first one that is. After the
// notice, selects one that can be watered.
void SeasonUIFlowerComp::SelectFirst()
{
  const SeasonProxy& proxy = *SeasonProxy::Get();
  const auto select = [&](auto fits) {
    const auto found = std::ranges::find_if(m_flowers, fits);
    if (found != m_flowers.end())
      m_selected = int(found - m_flowers.begin());
  };
  select([&](const Flower& flower) { return !proxy.IsFlowerFinished(flower.id); });
  select([&](const Flower& flower) { return flower.id == m_lastId && !proxy.IsFlowerFinished(m_lastId); });
  if (SeasonMgr::Instance()->CanShowNoticeGuide)
    select([&](const Flower& flower) { return proxy.IsFlowerUpgradeCostEnough(flower.id); });
}

SceneObject* SeasonUIFlowerComp::GetPot(Flower& flower)
{
  if (!flower.pot)
    flower.pot = Templates::Make("ui/" + SeasonMgr::GetSeasonFlowerConfig(flower.id)->ResPath, *m_flowerRoot);
  return flower.pot.Get();
}

static Skeleton* GetSkeleton(const SceneObject* pot)
{
  SkeletonGraphic* const figure = pot ? pot->Get<SkeletonGraphic>() : nullptr;
  return figure ? figure->GetSkeleton() : nullptr;
}

void SeasonUIFlowerComp::PlayIdle(const Flower& flower)
{
  Skeleton* const skeleton = GetSkeleton(flower.pot.Get());
  const std::string idle = Format("Level{0}_Idle", flower.level);
  if (skeleton && skeleton->GetAnimation(0) != idle)
    skeleton->Play(0, idle, true, mixing);
}

void SeasonUIFlowerComp::ShowCurrent()
{
  m_switching.Complete();
  ShowEmptyPot();
  for (Flower& flower : m_flowers) {
    if (flower.id == GetCurrentId() && GetPot(flower))
      PlayIdle(flower);
    if (flower.pot) {
      flower.pot->SetActive(flower.id == GetCurrentId());
      flower.pot->SetPosition({});
    }
  }
  RefreshInfo();
  GameResponse::Data::OnSeasonFlowerSwitch.Raise();
}

// Shows an empty pot until the player has a flower.
void SeasonUIFlowerComp::ShowEmptyPot()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  const bool isWanted = m_flowers.empty() && season && !season->Flowers.empty();
  const auto* const row = isWanted ? SeasonMgr::GetSeasonFlowerConfig(season->Flowers.front()) : nullptr;
  if (m_emptyPot && !isWanted)
    m_emptyPot->Destroy();
  else if (!m_emptyPot && row)
    m_emptyPot = Templates::Make("ui/" + row->ResPath, *m_flowerRoot);
}

void SeasonUIFlowerComp::ShowAsStored()
{
  m_goUpgradeEffect->SetActive(false);
  for (Flower& flower : m_flowers) {
    const SeasonFlowerSaveData* const data = SeasonProxy::Get()->GetFlowerData(flower.id);
    if (data && !IsUnsown(flower))
      flower.level = data->Level;
  }
  ShowCurrent();
}

void SeasonUIFlowerComp::FadePots(bool isShown)
{
  m_fading.Kill();
  m_fading = Tween();
  m_fading.Join(FadeTo(m_flowerRoot->GetOrAdd<Group>(), isShown ? 1 : 0, 0.2f));
}

// Slides to another flower. The new one comes from the side of the touched arrow, even from the last flower
// to the first.
void SeasonUIFlowerComp::SwitchFlowerByIndex(int index)
{
  constexpr float time = 0.5f;
  const int count = int(m_flowers.size());
  if (count < 2 || index == m_selected)
    return;
  // The seed bag hangs above the flower that moves away, so its animation is finished at once.
  m_sowing.Complete();
  m_switching.Complete();
  const float way = (index > m_selected ? 1 : -1) * GetObject().GetRect().width;
  const Ref<SceneObject> old = m_flowers[m_selected].pot;
  m_selected = (index + count) % count;
  Flower& flower = m_flowers[m_selected];
  SceneObject* const pot = GetPot(flower);
  RefreshInfo();
  GameResponse::Data::OnSeasonFlowerSwitch.Raise();
  StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::clk_switch_flower);
  if (!pot || !old)
    return;
  PlayIdle(flower);
  pot->SetActive(true);
  pot->SetPosition({way, 0});
  m_switching = Tween();
  m_switching.Join(MoveTo(*pot, {0, 0}, time).With(Ease::InOutSine))
      .Join(MoveTo(*old, {-way, 0}, time).With(Ease::InOutSine))
      .OnComplete([old] {
        if (old)
          old->SetActive(false);
      });
}

void SeasonUIFlowerComp::SwitchFlowerById(int flowerId)
{
  if (FindIndex(flowerId) >= 0)
    SwitchFlowerByIndex(FindIndex(flowerId));
}

void SeasonUIFlowerComp::RefreshInfo()
{
  const Flower* const flower = GetCurrent();
  const auto* const row = flower ? SeasonMgr::GetSeasonFlowerConfig(flower->id) : nullptr;
  const bool isFinished = row && flower->level >= row->MaxLevel;
  const bool isGrowing = row && !isFinished && flower->level > 0;
  m_flowerName->SetText(row ? row->Name : "");
  m_goEmpty->SetActive(!isGrowing && !isFinished);
  m_goNormal->SetActive(isGrowing);
  m_goFinished->SetActive(isFinished);
  m_btnArrowLeft->GetObject().SetActive(m_flowers.size() > 1);
  m_btnArrowRight->GetObject().SetActive(m_flowers.size() > 1);
  m_dots->Show(int(m_flowers.size()), m_selected);
  ShowSeed();
  if (!isGrowing)
    return;
  const SeasonProxy& proxy = *SeasonProxy::Get();
  const SeasonFlowerSaveData* const data = proxy.GetFlowerData(flower->id);
  m_levelProgress->SetText("Phase {0} of 4", {std::to_string(flower->level)});
  ShowExp(flower->id, flower->level, data && data->Level == flower->level ? float(data->Exp) : 0);
  const auto reward = proxy.GetUpgradeFlowerReward(flower->id, flower->level + 1);
  m_rewardItem->GetObject().SetActive(reward.has_value());
  if (reward)
    m_rewardItem->Refresh({.ItemType = reward->type, .ItemNum = reward->count});
}

void SeasonUIFlowerComp::ShowExp(int flowerId, int level, float exp)
{
  const int needed = SeasonProxy::GetExpOfLevel(flowerId, level);
  m_expProgress->SetText(Format("{0}/{1}", int(exp), needed));
  m_expBar->SetFillAmount(std::clamp(exp / float(needed), 0.0f, 1.0f));
}

void SeasonUIFlowerComp::ShowSeed()
{
  if (m_sowing.IsActive())
    return;
  if (m_seedToSow)
    m_seedToSow->DestroyNow();
  const Flower* const flower = GetCurrent();
  if (!flower || !IsUnsown(*flower))
    return;
  m_seedToSow = Templates::Make("ui/SeedToSow", *m_sowRoot);
  const std::string& icon = SeasonMgr::GetSeasonFlowerConfig(flower->id)->SeedIcon;
  m_seedToSow->Find("seedIcon")->Get<Image>()->SetSprite(icon);
  Subscribe(m_seedToSow->Find("btnSow")->Get<Button>()->onClick, &SeasonUIFlowerComp::SowCurrentFlower);
}

// Lets the seeds fall from the bag, then the first leaves grow in the pot.
void SeasonUIFlowerComp::SowCurrentFlower()
{
  constexpr float seedsFall = 1.3f, rest = 1.3f;
  if (!m_seedToSow || m_sowing.IsActive())
    return;
  StatePlayer& bag = *m_seedToSow->Get<StatePlayer>();
  bag.SetLoops(false);
  bag.Play("sow");
  m_sowing = Tween();
  m_sowing.AppendInterval(seedsFall)
      .AppendCall([this, id = GetCurrentId()] {
        SeasonMgr::PlaySound("harvest_plant_grow");
        Grow(id, 1);
      })
      .AppendInterval(rest)
      .OnComplete([this] {
        m_sowing = {};
        RefreshInfo();
        onSown.Raise();
      });
}

void SeasonUIFlowerComp::Grow(int flowerId, int level)
{
  const auto flower = std::ranges::find(m_flowers, flowerId, &Flower::id);
  if (flower == m_flowers.end())
    return;
  flower->level = level;
  if (Skeleton* const skeleton = GetSkeleton(flower->pot.Get())) {
    skeleton->Play(0, Format("Level{0}_Born", level), false, mixing);
    skeleton->Queue(0, Format("Level{0}_Idle", level), true);
  }
}

Sequence SeasonUIFlowerComp::PlayWatering(const Watering& watering, Skeleton* can)
{
  constexpr float growthBegins = 1, poured = 1.8f, filling = 0.5f;
  m_sowing.Complete();
  m_switching.Complete();
  Flower* const flower = GetCurrent();
  if (!flower || flower->id != watering.flowerId)
    return {};
  flower->level = watering.oldLevel;
  RefreshInfo();
  const int id = watering.flowerId, level = watering.newLevel;
  Skeleton* const skeleton = GetSkeleton(flower->pot.Get());
  SeasonMgr::PlaySound("harvest_plant_water");
  if (can) {
    can->Play(0, "water", false);
    can->Queue(0, "Idle", true, 0, mixing);
  }
  if (skeleton)
    skeleton->Play(1, "Wet", false);
  Sequence show = Tween();
  if (watering.HasGrown()) {
    show.InsertCall(growthBegins, [this, id, level] {
      SeasonMgr::PlaySound("harvest_plant_grow");
      m_goUpgradeEffect->SetActive(false);
      m_goUpgradeEffect->SetActive(true);
      Grow(id, level);
    });
  }
  const auto fill = [this, id, old = watering.oldLevel](float exp) { ShowExp(id, old, exp); };
  show.Insert(poured,
              NumberTo(float(watering.oldExp), float(watering.oldExp + watering.used), filling, fill));
  const float grown = skeleton ? skeleton->GetData()->GetDuration(Format("Level{0}_Born", level)) : 0;
  if (watering.HasGrown())
    show.Insert(growthBegins, {.seconds = grown});
  return show.OnComplete([this] { ShowAsStored(); });
}

}  // namespace vessa
