#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the number of frames per second in the Text of its object. For developers only.
class FPS : public Component {
public:
  void OnFrame() override;

private:
  float m_timeInterval = 0.5f;
  float m_fpsTimer = 0;
  int m_framesCount = 0;

  REFLECT_FIELDS(FPS, m_timeInterval)
};

inline void FPS::OnFrame()
{
  m_fpsTimer += Clock::RealFrameTime();
  ++m_framesCount;
  if (m_fpsTimer < m_timeInterval)
    return;
  const float fps = float(std::exchange(m_framesCount, 0)) / std::max(std::exchange(m_fpsTimer, 0), 0.0001f);
  if (Text* const text = GetObject().Get<Text>())
    text->SetText(Format("FPS: {0:0.0}", fps));
}

}  // namespace vessa
