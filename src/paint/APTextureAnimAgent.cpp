#include "paint/APTextureAnimAgent.h"

#include <algorithm>
#include <cmath>

#include "data/AssetbundleCache.h"
#include "data/PathDefine.h"
#include "engine/Clock.h"
#include "engine/Json.h"
#include "engine/Pool.h"
#include "engine/SceneObject.h"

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
  if (picNameID.empty() || (picNameID == m_PicNameID && isColor == m_IsColored))
    return;
  StopAndRelease();
  m_PicNameID = picNameID;
  m_IsColored = isColor;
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
  m_APFrameAnimData = {};
  const auto json = bundle ? bundle->bundle->ReadBytes("frames.json") : std::nullopt;
  if (!json || !FromJson(*json, m_APFrameAnimData) || m_APFrameAnimData.GetRound() < 2)
    return Finish(false);
  m_CurrentBundleCache = std::move(bundle);
  m_still = GetObject().Get<TextureImage>()->GetTexture();
  m_AnimTimer = 0;
  m_TotalPlayFrame = 0;
  m_StartAnim = true;
  Decode(1);
}

void APTextureAnimAgent::Decode(int frame)
{
  constexpr int longestSide = 1024;
  const std::string path = m_APFrameAnimData.textures[m_APFrameAnimData.GetFrame(frame)];
  Pool::Run(
      this,
      [bundle = m_CurrentBundleCache->bundle, path] {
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

// One frame of the animation at most in each frame of the game. A late one holds it up.
void APTextureAnimAgent::OnFrame()
{
  if (!m_StartAnim)
    return;
  const float interval = 1 / std::max(float(m_APFrameAnimData.fps), 0.001f);
  m_AnimTimer = std::min(m_AnimTimer + Clock::FrameTime(), 2 * interval);
  if (m_AnimTimer < interval || !m_next)
    return;
  m_AnimTimer -= interval;
  GetObject().Get<TextureImage>()->SetTexture(std::exchange(m_next, nullptr));
  if (++m_TotalPlayFrame == m_APFrameAnimData.GetRound())
    Finish(true);
  else
    Decode(m_TotalPlayFrame + 1);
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
    DataManager::AbortFADataAssetbundleLoading(m_PicNameID, m_IsColored);
  ++m_number;
  m_StartAnim = false;
  m_onFinish = nullptr;
  m_PicNameID.clear();
  m_CurrentBundleCache = nullptr;
  m_still = m_next = nullptr;
}

// Whoever comes back sees the still picture.
void APTextureAnimAgent::OnDisabled()
{
  if (m_still)
    GetObject().Get<TextureImage>()->SetTexture(m_still);
  StopAndRelease();
}

}  // namespace vessa
