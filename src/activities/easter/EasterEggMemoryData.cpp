#include "activities/easter/EasterEggMemoryData.h"

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "engine/base/PerRun.h"
#include "framework/events/EasterEgg.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static PerRun<TotalEasterGameRecord> withoutEaster;

static TotalEasterGameRecord& GetTotal()
{
  EasterActivityData* const data = NetDataHelper::GeEasterActivityData();
  return data ? data->gameRecord : *withoutEaster;
}

void EasterEggMemoryData::LoadGame(int sceneIndex)
{
  constexpr int sceneCount = 4;
  const int scene = (sceneIndex % sceneCount + sceneCount) % sceneCount;
  UIManager* const windows = UIManager::Instance();
  windows->PrepareWindow<EasterEggGamePanel>(
      [=] { windows->ShowWindow<EasterEggGamePanel>(std::make_shared<UIWindowContextData>("", scene)); },
      EggPicture::GetPictures(scene));
}

EasterGameRecord& EasterEggMemoryData::GetRecord(int sceneIndex)
{
  EasterGameRecord* const record = GetTotal().GetRecord(sceneIndex);
  return record ? *record : GetTotal().UseNewRecord(sceneIndex);
}

void EasterEggMemoryData::ResetGame(int sceneIndex)
{
  GetTotal().UseNewRecord(sceneIndex);
  Store();
}

void EasterEggMemoryData::Store()
{
  if (NetDataHelper::GeEasterActivityData())
    EasterActivityDataProxy::Get()->Store();
}

bool EasterEggMemoryData::CheckNeedRemoveAd(SelectType type, int index)
{
  return NetDataHelper::GeEasterActivityData() && EggDecorations::Load()->IsBehindVideo(type, index) &&
         !GetTotal().IsOpenedByVideo(type, index);
}

void EasterEggMemoryData::MarkRemoveAd(SelectType type, int index)
{
  GetTotal().MarkRemoveAd(type, index);
  Store();
  GameResponse::EasterEgg::onHaveRemoveAdListChange.Raise();
}

}  // namespace vessa
