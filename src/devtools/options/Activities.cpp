/*
 * Adds debug options that open events, enter them and set the number of eggs. General activities
 * are opened by adding a config to the common proxy, while Easter has its own proxy and its own
 * checks. A request that can't be met throws an error with the reason, except in SetEggs().
 */
#include <stdexcept>

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

// Opens an event for five days, whatever the server says and however far the player is.
static void OpenActivity(const std::string& kind)
{
  // GetKind() tells whether the type is known at all, whereas EnterActivity() uses Find() to
  // require an activity that is already open.
  const auto type = ZephTools::ParseEnum<CommonActivityType>(kind);
  if (!ActivityKinds::GetKind(type))
    throw std::runtime_error("There is no activity '" + kind + "'");
  const DateTime now = TimeManager::Instance()->GetTime();
  // On 10 March, the activity runs from 1 to 15 March. The trigger asks for at least 0 active
  // days, so a new player meets it. A kind without a sample file gets empty settings, not an
  // error.
  CommonActivityDataProxy::Get()->AddConfig(
      {.type = type,
       .id = 1,
       .startDt = now.AddDays(-9),
       .endDt = now.AddDays(5),
       .trigger = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 0}])",
       .settings = Resources::ReadBytes(Format("sample/activities/{0}.json", kind)).value_or(""),
       .asset = "v1"});
}

// Opens the event's window like a touch on its entrance, even if the entrance isn't visible.
static void EnterActivity(const std::string& kind)
{
  const auto type = ZephTools::ParseEnum<CommonActivityType>(kind);
  if (!ActivityKinds::Find(type))
    throw std::runtime_error("The activity '" + kind + "' isn't open");
  ActivityKinds::Open(type);
}

static void BeginEaster()
{
  EasterActivityDataProxy* const easter = EasterActivityDataProxy::Get();
  if (!easter || !easter->IsDone())
    throw std::runtime_error("The player's Easter eggs aren't loaded yet");
  // The proxy must be loaded before this call, and the data is checked only afterwards, so that
  // the check sees the state for the current date.
  easter->MoveWeek(DataHelper::GetDate());
  if (!easter->GetData() || !easter->GetData()->IsOpne)
    throw std::runtime_error("The server has switched Easter off");
}

// Reads 0 while the egg event is closed; SetEggs() then does nothing.
static int CountEggs()
{
  const auto* const eggs = ActivityKinds::Find<EggActivityMemoryData>();
  return eggs ? eggs->save.token : 0;
}

static void SetEggs(int count)
{
  if (auto* const eggs = ActivityKinds::Find<EggActivityMemoryData>())
    eggs->SetTokenCount(count);
}

void AddActivityOptions()
{
  DebugOptions::Add(
      {{DebugCategory::Base, 25, "Activity", "打开活动", DebugOption::Text{{}, &OpenActivity}},
       {DebugCategory::Base, 25, "EnterActivity", "进入活动", DebugOption::Text{{}, &EnterActivity}},
       {DebugCategory::Base, 25, "Easter", "打开复活节", DebugOption::Button{&BeginEaster}},
       {DebugCategory::Prop, 28, "Submit_Eggs", "增加很多很多蛋",
        DebugOption::Number{0, 1'000'000, 100'000, &CountEggs, &SetEggs}}});
}

}  // namespace vessa
