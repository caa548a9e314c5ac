#include "paint/APTextureAnimAgent.h"

#include <algorithm>
#include <cmath>

#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Pool.h"
#include "engine/scene/SceneObject.h"
#include "loading/AssetbundleCache.h"

namespace vessa {

int APFrameAnimData::GetRound() const
{
  const int count = int(textures.size());
  return animType == AnimType::Loop ? count : 2 * (count - 1);
}

int APFrameAnimData::GetFrame(int played) const
{
  const int last = int(textures.size()) - 1;
  const int at = GetRound() == 0 ? 0 : played % GetRound();
  return animType == AnimType::Loop ? at : last - std::abs(at - last);
}

void APTextureAnimAgent::LoadAndPlayAnim(const std::string& picNameID, bool isColor,
                                         std::function<void(bool)> onFinish)
{
  if (picNameID.empty() || (picNameID == m_picNameID && isColor == m_isColored))
    return;
  StopAndRelease();
  m_picNameID = picNameID;
  m_isColored = isColor;
  m_onFinish = std::move(onFinish);
  m_isLoading = true;
  DataManager::LoadAssetbundle(this, isColor ? AssetbundleType::FAData_Color : AssetbundleType::FAData_Line,
                               picNameID, LoadPriority::Independent3, AssetbundleLoadType::CheckUpdate,
                               [this, number = ++m_number](HeldAssetbundle bundle, LoadResultType) {
                                 if (number == m_number)
                                   Play(std::move(bundle));
                               });
}

void APTextureAnimAgent::Play(HeldAssetbundle bundle)
{
  m_isLoading = false;
  m_apFrameAnimData = {};
  const auto json = bundle ? bundle->bundle->ReadBytes("frames.json") : std::nullopt;
  if (!json || !FromJson(*json, m_apFrameAnimData) || m_apFrameAnimData.GetRound() < 2)
    return Finish(false);
  m_currentBundleCache = std::move(bundle);
  m_still = GetObject().Get<TextureImage>()->GetTexture();
  m_animTimer = 0;
  m_totalPlayFrame = 0;
  m_startAnim = true;
  Decode(1);
}

void APTextureAnimAgent::Decode(int frame)
{
  constexpr int longestSide = 1024;
  const std::string path = m_apFrameAnimData.textures[m_apFrameAnimData.GetFrame(frame)];
  Pool::Run(
      this,
      [bundle = m_currentBundleCache->bundle, path] {
        return DecodeImage(bundle->ReadBytes(path).value_or(""), PixelFormat::Rgba8, longestSide);
      },
      [this, number = m_number](std::optional<Pixels> pixels) {
        if (number != m_number)
          return;
        if (!pixels)
          return Finish(false);
        m_next = std::make_shared<Texture>(std::move(*pixels), TextureOptions{.keepPixels = false});
        m_next->UploadSoon();
      });
}

// Shows at most one frame of the animation in each game frame. The animation pauses while a frame is still
// being decoded.
void APTextureAnimAgent::OnFrame()
{
  if (!m_startAnim)
    return;
  const float interval = 1 / std::max(float(m_apFrameAnimData.fps), 0.001f);
  m_animTimer = std::min(m_animTimer + Clock::FrameTime(), 2 * interval);
  if (m_animTimer < interval || !m_next)
    return;
  m_animTimer -= interval;
  GetObject().Get<TextureImage>()->SetTexture(std::exchange(m_next, nullptr));
  if (++m_totalPlayFrame == m_apFrameAnimData.GetRound())
    Finish(true);
  else
    Decode(m_totalPlayFrame + 1);
}

void APTextureAnimAgent::Finish(bool hasPlayed)
{
  const auto onFinish = std::exchange(m_onFinish, nullptr);
  if (m_still)
    GetObject().Get<TextureImage>()->SetTexture(m_still);
  StopAndRelease();
  if (onFinish)
    onFinish(hasPlayed);
}

void APTextureAnimAgent::StopAndRelease()
{
  if (std::exchange(m_isLoading, false))
    DataManager::AbortFADataAssetbundleLoading(m_picNameID, m_isColored);
  ++m_number;
  m_startAnim = false;
  m_onFinish = nullptr;
  m_picNameID.clear();
  m_currentBundleCache = nullptr;
  m_still = m_next = nullptr;
}

// Restores the still image, so that the element shows it when it is enabled again.
void APTextureAnimAgent::OnDisabled()
{
  if (m_still)
    GetObject().Get<TextureImage>()->SetTexture(m_still);
  StopAndRelease();
}

}  // namespace vessa
