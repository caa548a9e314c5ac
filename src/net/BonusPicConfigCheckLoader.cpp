#include "net/BonusPicConfigCheckLoader.h"

#include <span>
#include <unordered_set>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/events/Common.h"
#include "net/AskUntilAnswered.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"

namespace vessa {

namespace {

using Names = std::vector<std::string>;

constexpr std::size_t maxPicConfigCount = 1500;

bool IsMissing(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  const auto* const files = NetAssetDataProxy::Get();
  return !picture || (!picture->GetIsLocal() && !(files && files->GetPicAssetConfig(picName)));
}

// Requests missing picture records in batches. Its routine runs only while there are names to check or to
// request.
class ConfigLoader : public Tracked {
public:
  ConfigLoader(std::string tag, MultiPicFromType reason) : m_tag(std::move(tag)), m_reason(reason)
  {
    GameResponse::Common::onAfterEnterTomorrow.Subscribe(this, &ConfigLoader::OnNewDay);
  }

  void Add(const Names& picNames)
  {
    m_waiting.insert(m_waiting.end(), picNames.begin(), picNames.end());
    if (m_routine.IsDone() && !m_waiting.empty())
      m_routine = Load(this).Start(this);
  }
  bool IsThereNone(const std::string& picName) const
  {
    return m_refused.contains(picName) && !DataHelper::GetGenericPicData(picName);
  }

private:
  // Requests the pictures again that the server didn't know yesterday.
  void OnNewDay()
  {
    const Names refused(m_refused.begin(), m_refused.end());
    for (const std::string& picName : refused)
      m_known.erase(picName);
    m_refused.clear();
    Add(refused);
  }
  static Routine Load(ConfigLoader* self);
  void Check(std::span<const std::string> picNames);
  Names TakeBatch();

  std::string m_tag;
  MultiPicFromType m_reason;
  Names m_waiting;  // names that Check() hasn't looked at yet
  // names that had no record when they were checked; the first m_sent have been requested
  Names m_missing;
  std::size_t m_sent = 0;
  std::unordered_set<std::string> m_known;  // names in m_missing that mustn't be added again
  // requested names; those still without a record are unknown to the server
  std::unordered_set<std::string> m_refused;
  Routine m_routine;
};

// Sends one batch after the other. A failed batch is repeated before the next one is sent.
Routine ConfigLoader::Load(ConfigLoader* self)
{
  constexpr std::size_t checksInFrame = 1000;
  co_yield Until{[] { return GlobalData::OfThisRun().dataInitFinished; }};
  while (!self->m_waiting.empty() || self->m_sent < self->m_missing.size()) {
    const Names waiting = std::exchange(self->m_waiting, {});
    for (std::size_t i = 0; i < waiting.size(); i += checksInFrame) {
      self->Check(std::span(waiting).subspan(i, std::min(checksInFrame, waiting.size() - i)));
      co_yield Frames{1};
    }
    const Names batch = self->TakeBatch();
    if (batch.empty())
      continue;
    const Routine request = AskUntilAnswered(self->m_tag, 60, [self, batch](auto onAnswer) {
      NetConfigDataLoadHelper::LoadMultiPicture(
          self, batch, self->m_reason,
          [onAnswer](NetLoadResponseType result, const FinishLoadPictureConfigArgs*) { onAnswer(result); });
    });
    co_yield request;
    self->m_refused.insert(batch.begin(), batch.end());
    Log::Info(self->m_tag + "请求成功");
  }
}

void ConfigLoader::Check(std::span<const std::string> picNames)
{
  for (const std::string& picName : picNames) {
    if (!SafeName(picName).empty() && !m_known.contains(picName) && IsMissing(picName)) {
      m_known.insert(picName);
      m_missing.push_back(picName);
    }
  }
}

Names ConfigLoader::TakeBatch()
{
  const std::size_t from = m_sent;
  m_sent = std::min(from + maxPicConfigCount, m_missing.size());
  if (m_sent > from)
    Log::Info(Format("{0}开始请求,total:{1} form:{2} to:{3}", m_tag, m_missing.size(), from, m_sent));
  return {m_missing.begin() + from, m_missing.begin() + m_sent};
}

struct WorksLoader : ConfigLoader {
  WorksLoader() : ConfigLoader("PicConfigCheckLoader_", MultiPicFromType::SyncPic) {}
};
struct PrizesLoader : ConfigLoader {
  PrizesLoader() : ConfigLoader("BonusPicConfigCheckLoader_", MultiPicFromType::Sign) {}
};
PerRun<WorksLoader> works;
PerRun<PrizesLoader> prizes;

}  // namespace

void PicConfigCheckLoader::TryToCheckLoadConfig(const std::vector<std::string>& picNames)
{
  works->Add(picNames);
}

void BonusPicConfigCheckLoader::CheckToLoadBonusConfig(const std::vector<std::string>& picNames)
{
  prizes->Add(picNames);
}

bool BonusPicConfigCheckLoader::IsThereNone(const std::string& picName)
{
  return prizes->IsThereNone(picName);
}

}  // namespace vessa
