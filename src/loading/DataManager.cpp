#include "loading/DataManager.h"

#include "data/PurifierManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace vessa {

void DataManager::OnInit()
{
  DataSets<LocalData>::Create();
  DataSets<LocalData>::Init();
}

void DataManager::OnFrame()
{
  DataSets<LocalData>::Tick(Clock::FrameTime());
}

void DataManager::LoadData(Progress onProgress)
{
  Run(DoLoadData(onProgress ? std::move(onProgress) : [](float) {}));
}

Routine DataManager::DoLoadData(Progress onProgress)
{
  Log::Info("------------------- 开始加载数据--------------------");
  const auto report = [&](LocalData next) {
    if (next == LocalData::Language)
      onProgress(0.82f);
    else if (next == LocalData::Assetbundle)
      onProgress(0.86f);
  };
  const Routine load = DataSets<LocalData>::Load(report);
  co_yield load;
  onProgress(0.89f);
  if (PurifierManager* const purifier = PurifierManager::Instance()) {
    const Routine clean = purifier->CleanWhenDataLoading(
        [&](float progress) { onProgress(0.89f + progress * 0.1f); }, [](std::int64_t) {});
    co_yield clean;
  }
  Files::TryAgain();
  onProgress(1);
  Log::Info("------------------- 数据加载完毕 --------------------");
  m_isDone = true;
}

}  // namespace vessa
