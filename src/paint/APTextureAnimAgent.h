#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/TextureImage.h"
#include "loading/DataManager.h"

namespace vessa {

// Contents of the file "frames.json" in the bundle of an animated thumbnail. The frames are images in the
// same bundle.
struct APFrameAnimData {
  enum class AnimType : std::int32_t { Loop, PingPong };
  int fps = 10;
  AnimType animType = AnimType::PingPong;
  std::vector<std::string> textures;  // paths of the frames in the bundle

  int GetFrame(int played) const;  // index of the image to show after this number of steps
  int GetRound() const;            // number of steps until the animation repeats
};
REFLECT_ENUM(APFrameAnimData::AnimType, Loop, PingPong)
REFLECT(APFrameAnimData, fps, animType, textures)

// Plays the animated thumbnail of a picture once, on the TextureImage of the same object. Decodes one frame
// at a time, on a background thread, to save memory.
class APTextureAnimAgent : public Component {
public:
  // Calls onFinish after one round, or if the animation can't be loaded. StopAndRelease() and disabling the
  // element cancel that call. Does nothing if the same animation is already loading or playing.
  void LoadAndPlayAnim(const std::string& picNameID, bool isColor,
                       std::function<void(bool hasPlayed)> onFinish);
  void StopAndRelease();  // the UI element keeps showing its last frame
  bool IsMoving() const { return m_startAnim; }
  bool IsBusy() const { return m_isLoading || m_startAnim; }

  void OnFrame() override;
  void OnDisabled() override;

private:
  void Play(HeldAssetbundle bundle);
  void Decode(int frame);
  void Finish(bool hasPlayed);

  std::string m_picNameID;
  bool m_isColored = false;
  int m_number = 0;  // number of the last load; results of earlier loads are ignored
  bool m_isLoading = false;
  std::function<void(bool)> m_onFinish;
  HeldAssetbundle m_currentBundleCache;
  APFrameAnimData m_apFrameAnimData;
  std::shared_ptr<Texture> m_still;  // image that the element shows again after the animation
  std::shared_ptr<Texture> m_next;
  bool m_startAnim = false;
  float m_animTimer = 0;
  int m_totalPlayFrame = 0;

  REFLECT_FIELDS(APTextureAnimAgent)
};

}  // namespace vessa
