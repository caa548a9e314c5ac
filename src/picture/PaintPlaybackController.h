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

// Replays how a picture was painted: paints its rooms into a texture in the same order as the player did.
class PaintPlaybackController : public SceneSingleton<PaintPlaybackController> {
public:
  enum class State : std::int32_t { None, ProcessTex, Ready, Playing, FinishPlaying };
  using Answer = std::function<void(bool success)>;

  // Loads the picture for a replay. If the picture is still open after painting, its data is used again, and
  // PaintController frees the painted textures. onFinish gets false if loading fails or if the previous
  // replay wasn't ended by BreakAndResetPlayback().
  void StartPreprocess(const std::string& picNameID, Answer onFinish);
  // Plays the saved steps. isFinished: rooms that are missing in the record are painted at the end. Does
  // nothing, and never calls onFinish, unless the state is Ready.
  void Play(bool isFinished, std::function<void()> onFinish);
  void PlayToEnd();              // has no effect while a video is recorded
  void BreakAndResetPlayback();  // stops without calling any callback

  // Runs a routine that paints the steps at its own speed. Used to record videos.
  void PlayBy(Routine routine);
  std::vector<StepInfo> GetSteps(bool isFinished) const;
  void PaintStep(const StepInfo& step);
  void Render();  // draws the whole picture now; otherwise changes are drawn at the end of the frame
  Pixels Read() const { return m_target->Read(); }

  bool IsWaitingForScene() const;
  // Seconds for which a video shows the finished animated picture at its end; 0 for a still picture.
  float GetLivingTime() const;

  State CurrentState() const { return m_state; }
  const std::string& CurrentPicNameID() const { return m_picNameID; }
  int CountRooms() const;  // number of rooms in the picture; 0 until it is loaded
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
  void Draw(const Rect& part);  // draws a part of the picture, in fractions of its size
  void TakeScene();
  void GiveBackScene();

  State m_state = State::None;
  std::string m_picNameID;
  int m_number = 0;  // number of the current replay; results for earlier ones are ignored
  std::unique_ptr<TextureProcessTask> m_task;
  PaintTextureDataPtr m_data;
  enum class Scene : std::uint8_t { None, OfPainting, Own };
  // scene of an animated picture: none, borrowed from PaintController, or loaded for the replay
  Scene m_scene = Scene::None;
  std::set<int> m_paintedRooms;
  PaintProcessor m_processor;
  Material m_material{"picture"};
  std::shared_ptr<RenderTarget> m_target;
  Routine m_routine;
  bool m_canHurry = false;  // whether PlayToEnd() has an effect; false while a video is recorded
};

// Access to PaintPlaybackController for screens. Without a controller, the functions do nothing.
namespace PaintPlaybackHelper {

void Preprocess(const std::string& picNameID, PaintPlaybackController::Answer onFinish);
void Play(const std::string& picNameID, bool isFinished, std::function<void()> onFinish);
void PlayToEnd();
bool IsPreparing();
int CountRooms();  // number of rooms in the current replay
std::shared_ptr<Texture> GetPlaybackTexture();
void BreakAndResetPlayback();

}  // namespace PaintPlaybackHelper

}  // namespace vessa
