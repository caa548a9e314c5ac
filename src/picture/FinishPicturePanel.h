#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"

namespace vessa {

// The finished picture, and its replay in the same place.
class FinishPicturePanel : public Component {
public:
  void SetPicture(std::shared_ptr<Texture> picture);
  // Plays from its start how the picture was painted, while the picture itself fades away. The answer comes
  // at the end, also when it can't be played.
  void Replay(const std::string& picName, bool isFinished, std::function<void()> onFinish);
  void SkipReplay();  // from its first moment on, also while it still has to be read
  // Shows its beginning, and leaves it to others how it goes on.
  void PrepareReplay(const std::string& picName, std::function<void(bool success)> onReady);
  void ShowHighPicture();  // instead of the replay, at once
  std::shared_ptr<Texture> GetShownTexture() const;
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
