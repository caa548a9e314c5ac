#include "picture/GameStartLoadBackupAssetsController.h"

#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PostToMain.h"
#include "engine/files/Files.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"

namespace vessa {

// State of one LoadBackupTextures() call.
struct GameStartLoadBackupAssetsController::Load {
  struct One {
    bool isAsked = false, isLoading = false;
    float progress = 0;
    std::string* image = nullptr;
  };
  std::string picNameID;
  Images images;
  One line, color;
  Finish onFinish;
  Progress onProgress;

  One& Get(bool isColor) { return isColor ? color : line; }
};

GameStartLoadBackupAssetsController::GameStartLoadBackupAssetsController()
{
  Files::DeleteFolder("PicTex_Backup");
}

void GameStartLoadBackupAssetsController::LoadBackupTextures(const std::string& picNameID, bool loadLineTex,
                                                             bool loadColorTex, Finish onFinish,
                                                             Progress onProgress)
{
  Abort();
  if (!loadLineTex && !loadColorTex)
    return;
  const auto load = std::make_shared<Load>();
  load->picNameID = picNameID;
  load->line = {loadLineTex, loadLineTex, 0, &load->images.line};
  load->color = {loadColorTex, loadColorTex, 0, &load->images.color};
  load->onFinish = std::move(onFinish);
  load->onProgress = std::move(onProgress);
  m_load = load;
  Report(*load);
  for (const bool isColor : {false, true}) {
    if (load->Get(isColor).isAsked)
      LoadOne(load, isColor);
  }
}

void GameStartLoadBackupAssetsController::LoadOne(const std::shared_ptr<Load>& load, bool isColor)
{
  const std::string path = PathDefine::GetBackupImageDataTexturePath(load->picNameID, isColor);
  const auto take = [this, load, isColor](std::string image) {
    Load::One& one = load->Get(isColor);
    one.isLoading = false;
    one.progress = 1;
    *one.image = std::move(image);
    CheckFinish(load);
  };
  if (Files::Exists(path))
    return PostToMain(this, [take, path] { take(Files::Read(path)); });
  const auto onFinish = [load, path, isColor, take](const NetLoadRequest& request, int, int) {
    if (!request.error.empty())
      Log::Warning(
          Format("GameStartLoadBackupAssetsController: LoadTexture_{0}(): NetLoad error! picNameID = {1}, "
                 "error = {2}",
                 isColor ? "Color" : "Line", load->picNameID, request.error));
    if (request.bytes)
      Files::Save(path, *request.bytes);
    take(request.bytes ? *request.bytes : "");
  };
  const auto onProgress = [this, load, isColor](float progress) {
    load->Get(isColor).progress = progress;
    Report(*load);
  };
  NetLoader::Load(NetUrlDefine::GetBackupImageDataTextureUrl(load->picNameID, isColor), LoadPriority::Awaited,
                  {.owner = this, .onFinish = onFinish, .onProgress = onProgress});
}

void GameStartLoadBackupAssetsController::Report(const Load& load) const
{
  if (m_load.get() != &load)
    return;
  const int asked = load.line.isAsked + load.color.isAsked;
  load.onProgress((load.line.progress + load.color.progress) / float(asked));
}

void GameStartLoadBackupAssetsController::CheckFinish(const std::shared_ptr<Load>& load)
{
  if (m_load != load || load->line.isLoading || load->color.isLoading)
    return;
  m_load = nullptr;
  load->onFinish(std::move(load->images));
}

void GameStartLoadBackupAssetsController::Forget(const std::string& picNameID)
{
  for (const bool isColor : {false, true})
    Files::Delete(PathDefine::GetBackupImageDataTexturePath(picNameID, isColor));
}

void GameStartLoadBackupAssetsController::Abort()
{
  const auto load = std::exchange(m_load, nullptr);
  for (const bool isColor : {false, true}) {
    if (load && load->Get(isColor).isLoading)
      NetLoader::AbortNetLoadRequest(NetUrlDefine::GetBackupImageDataTextureUrl(load->picNameID, isColor));
  }
}

}  // namespace vessa
