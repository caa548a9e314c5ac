#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"

namespace vessa {

// Shows a finished picture and, in the same place, a replay of how it was painted.
class FinishPicturePanel : public Component {
public:
  void SetPicture(std::shared_ptr<Texture> picture);
  // Fades out the finished picture, then starts the replay. onFinish is called at the end, also if the replay
  // is skipped or can't be played, but not if another replay or BreakAndResetPlayback() ends this one.
  void Replay(const std::string& picName, bool isFinished, std::function<void()> onFinish);
  void SkipReplay();  // can be called at any time, even while the replay is loading
  // Loads the replay and shows the unpainted picture. After that, onReady can start the replay or record it.
  // onReady gets false if loading fails, and isn't called if another replay is prepared meanwhile.
  void PrepareReplay(const std::string& picName, std::function<void(bool success)> onReady);
  void ShowHighPicture();  // shows the finished picture instead of the replay
  void ClearTexture();
  Button& GetButton() const { return *m_btn; }
  std::shared_ptr<Texture> GetPicture() const { return m_img_highPic->GetTexture(); }

protected:
  TextureImage& GetHighPicture() const { return *m_img_highPic; }

private:
  void ShowPlayBackTexture(std::shared_ptr<Texture> texture, std::function<void()> onFinish);
  void EndReplay();

  Ref<TextureImage> m_img_highPic, m_img_replayPic;
  Ref<Button> m_btn;
  Sequence m_fade;
  std::function<void()> m_onReplayEnd;
  bool m_isSkipped = false;

  REFLECT_FIELDS(FinishPicturePanel, m_img_highPic, m_img_replayPic, m_btn)
};

}  // namespace vessa
