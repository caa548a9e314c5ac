#include "paint/PaintTextureIssueChecker.h"

#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string GetPath()
{
  return PathDefine::GetDebugSaveFilePath("audfl.ut");
}

void PaintTextureIssueChecker::OnInit()
{
  GameResponse::Data::onSaveGameDataCheckPoint.Subscribe(this,
                                                         &PaintTextureIssueChecker::OnSaveGameDataCheckPoint);
  if (!FromJson(Files::Read(GetPath()), m_alreadyUploadDebugFileList))
    m_alreadyUploadDebugFileList.clear();
  Files::DeleteFolder("DebugUploadFile");
  SDKManager* const phone = SDKManager::Instance();
  phone->onApplicationReceiveMemoryWarning.Subscribe(this, &PaintTextureIssueChecker::OnMemoryWarning);
  phone->onApplicationReceiveTrimMemory.Subscribe(this, &PaintTextureIssueChecker::OnTrimMemory);
}

void PaintTextureIssueChecker::OnStartPaint()
{
  constexpr char paintID[] = "_PaintTextureIssueChecker_PaintID";
  GamePrefs::SetInt(paintID, GamePrefs::GetInt(paintID) + 1);
}

void PaintTextureIssueChecker::OnSaveGameDataCheckPoint()
{
  Files::Save(GetPath(), ToJson(m_alreadyUploadDebugFileList));
}

static void LogMemory(const char* signal, const char* type)
{
  JsonValue info;
  info.Set("Type", type);
  info.Set("TriggerDate", TimeManager::Instance()->GetTime().ToString("yyyy-MM-dd HH:mm:ssZ"));
  Log::Info("Trigger " + std::string(signal) + ", " + info.ToText());
}

void PaintTextureIssueChecker::OnMemoryWarning()
{
  LogMemory("memory warning", "MemoryWarning");
}

void PaintTextureIssueChecker::OnTrimMemory()
{
  LogMemory("trim memory", "TrimMemory");
}

}  // namespace vessa
