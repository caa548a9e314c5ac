#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "data/PictureSaveData.h"
#include "engine/drawing/RenderTarget.h"
#include "framework/SceneSingleton.h"
#include "paint/PaintProcessor.h"
#include "paint/TextureProcessTask.h"

namespace vessa {

// Paints a picture once more, in the order in which the player has done it, into a texture for screens.
class PaintPlaybackController : public SceneSingleton<PaintPlaybackController> {
public:
  enum class State : std::int32_t { None, ProcessTex, Ready, Playing, FinishPlaying };
  using Answer = std::function<void(bool success)>;

  // Takes over the picture if it is open and finished, whereupon the painting gives up its own textures;
  // otherwise it is read anew.
  void StartPreprocess(const std::string& picNameID, Answer onFinish);
  // All of a finished picture, even if its record has lost something; else as far as it was painted.
  void Play(bool isFinished, std::function<void()> onFinish);
  void PlayToEnd();              // but for a recording
  void BreakAndResetPlayback();  // without any answer

  // For who records it, and paints at his own pace.
  void PlayBy(Routine routine);
  std::vector<StepInfo> GetSteps(bool isFinished) const;
  void PaintStep(const StepInfo& step);
  void Render();  // now, all of it; otherwise changes show late in the frame
  Pixels Read() const { return m_target->Read(); }

  bool IsWaitingForScene() const;
  float GetLivingTime() const;  // for which a film stays with the finished picture; 0: it is no living one

  State CurrentState() const { return m_state; }
  const std::string& CurrentPicNameID() const { return m_picNameID; }
  int CountRooms() const;  // of the picture; 0 until it is ready
  std::shared_ptr<Texture> GetPlaybackTexture() const { return m_target ? m_target->GetTexture() : nullptr; }

  void OnLateFrame() override;

protected:
  void OnInit() override {}
  bool ShouldKeepAcrossSceneLoads() const override { return false; }

private:
  void ReadPicture(Answer onFinish);
  void TakePicture(PaintTextureDataPtr data, Answer onFinish);
  Routine Prepare(Answer onFinish);
  Routine DoPlay(std::vector<StepInfo> steps, std::function<void()> onFinish);
  void Draw(const Rect& part);  // of 0..1
  void TakeScene();
  void GiveBackScene();

  State m_state = State::None;
  std::string m_picNameID;
  int m_number = 0;  // of the present replay: what was read for an earlier one is late
  std::unique_ptr<TextureProcessTask> m_task;
  PaintTextureDataPtr m_data;
  enum class Scene : std::uint8_t { None, OfPainting, Own };
  Scene m_scene = Scene::None;  // of a living picture
  std::set<int> m_paintedRooms;
  PaintProcessor m_processor;
  Material m_material{"picture"};
  std::shared_ptr<RenderTarget> m_target;
  Routine m_routine;
  bool m_canHurry = false;  // a recording waits for pictures that are drawn and written
};

// What screens call. Without a controller nothing happens.
namespace PaintPlaybackHelper {

void Preprocess(const std::string& picNameID, PaintPlaybackController::Answer onFinish);
void Play(const std::string& picNameID, bool isFinished, std::function<void()> onFinish);
void PlayToEnd();
bool IsPreparing();
int CountRooms();  // of the picture that is replayed
std::shared_ptr<Texture> GetPlaybackTexture();
void BreakAndResetPlayback();

}  // namespace PaintPlaybackHelper

}  // namespace vessa
