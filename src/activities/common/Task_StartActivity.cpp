#include "activities/common/Task_StartActivity.h"

#include "activities/common/CommonActivityDataProxy.h"
#include "engine/drawing/Resources.h"
#include "framework/tools/ZephTools.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "packages/ResourceManager.h"

namespace vessa {

// Base class of the steps that prepare an event.
class Task_StartActivity::Step : public TaskProcedure {
protected:
  CommonActivityType GetType() const { return static_cast<Task_StartActivity*>(m_ctrl)->m_type; }
  std::string GetPackage() const { return ZephTools::GetEnumName(GetType()); }
  const ActivityKind& GetKind() const { return *ActivityKinds::GetKind(GetType()); }
};

// Loads the event's asset package.
class Task_StartActivity::Task_Segement_InitAb : public Step {
  void OnEnter() override
  {
    GamePackageLoader::Instance()->InitLoader(this, GetPackage(), [this](bool isReady) {
      if (isReady)
        ChangeToNextState();
      else
        Abort("its package isn't there");
    });
  }
};

// Reads the event's config table and prepares the player's record.
class Task_StartActivity::Task_Segement_MergeData : public Step {
  void OnEnter() override
  {
    ActivityMemoryData& data = *CommonActivityDataProxy::Get()->FindData(GetType());
    const std::string& table = GetKind().table;
    const auto bytes =
        table.empty() ? std::optional<std::string>("") : Resources::ReadBytes("tables/" + table + ".json");
    data.isAvailable = bytes && data.MergeGameConfig(*bytes);
    if (!data.isAvailable) {
      Abort("its table can't be used");
      return;
    }
    data.BeginRecord();
    data.OnRecordRead();
    BonusPicConfigCheckLoader::CheckToLoadBonusConfig(data.GetRewardPictures());
    ChangeToNextState();
  }
};

// Loads the templates of the event's entrances.
class Task_StartActivity::Task_Segement_LoadEntrances : public Step {
  void OnEnter() override
  {
    const ActivityKind& kind = GetKind();
    Load({kind.entrance, kind.card, kind.gardenEntrance});
  }
  void Load(std::vector<std::string> templates)
  {
    while (!templates.empty() && templates.back().empty())
      templates.pop_back();
    if (templates.empty()) {
      ChangeToNextState();
      return;
    }
    const std::string next = templates.back();
    templates.pop_back();
    Game::ResourceManager::Instance()->LoadAsync<Template>(
        this, next, GetPackage(), [this, templates](const auto&) { Load(templates); });
  }
};

void Task_StartActivity::AddLoadingSteps()
{
  AddStep(std::make_shared<Task_Segement_InitAb>(), 8);
  AddStep(std::make_shared<Task_Segement_MergeData>(), 1);
  AddStep(std::make_shared<Task_Segement_LoadEntrances>(), 1);
}

}  // namespace vessa
