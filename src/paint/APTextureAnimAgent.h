#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/DataManager.h"
#include "engine/widgets/TextureImage.h"

namespace vessa {

// The moving thumbnail of an animated picture, as its bundle has it: "frames.json", and the frames as images.
struct APFrameAnimData {
  enum class AnimType : std::int32_t { Loop, PingPong };
  int fps = 10;
  AnimType animType = AnimType::PingPong;
  std::vector<std::string> textures;  // their paths in the bundle

  int GetFrame(int played) const;  // so many after the start
  int GetRound() const;            // after so many it is where it began
};
REFLECT_ENUM(APFrameAnimData::AnimType, Loop, PingPong)
REFLECT(APFrameAnimData, fps, animType, textures)

// Stands beside an element that shows a thumbnail, and lets it move for one round. The frames stay packed:
// only the next one is decoded, beside the main thread.
class APTextureAnimAgent : public Component {
public:
  // The answer comes at the end of the round, or when there is nothing to play. Not after StopAndRelease.
  void LoadAndPlayAnim(const std::string& picNameID, bool isColor,
                       std::function<void(bool hasPlayed)> onFinish);
  void StopAndRelease();  // the element keeps what it shows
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
  int m_number = 0;  // of the last load: others come too late
  bool m_isLoading = false;
  std::function<void(bool)> m_onFinish;
  HeldAssetbundle m_currentBundleCache;
  APFrameAnimData m_apFrameAnimData;
  std::shared_ptr<Texture> m_still;  // the element's own picture
  std::shared_ptr<Texture> m_next;
  bool m_startAnim = false;
  float m_animTimer = 0;
  int m_totalPlayFrame = 0;

  REFLECT_FIELDS(APTextureAnimAgent)
};

}  // namespace vessa
