#include "gallery/lists/LivingThumbnail.h"

#include <limits>
#include <set>

#include "data/DataHelper.h"
#include "data/PicData.h"
#include "engine/base/PerRun.h"
#include "engine/scene/SceneObject.h"
#include "framework/events/Opening.h"
#include "paint/CacheExtension.h"

namespace vessa {

namespace {

// The thumbnail animations that have played since the game was started, and the current one.
struct Greetings {
  std::set<std::string> done;       // ids of the animations that have played, as returned by GetGreeting()
  Ref<APTextureAnimAgent> current;  // thumbnail that was animated last, or still is
};
PerRun<Greetings> greetings;

// Seconds between two checks for movement. The animation plays after two checks without movement.
constexpr float span = 0.5f;
constexpr int quietSpans = 2;

}  // namespace

void LivingThumbnail::SetPicture(const PicDataPtr& picture, Ref<IPictureWindowAgent> window)
{
  m_picture = picture && picture->GetHasAPFA() ? picture : nullptr;
  m_quietSpans = 0;
  if (!m_timer && m_picture) {
    m_timer = &GetObject().GetOrAdd<FullViewTimer>();
    Subscribe(m_timer->onSeen, &LivingThumbnail::OnSeen);
  }
  if (m_timer && m_picture)
    m_timer->Start(window, {{.seconds = span, .goesOn = true}});
  else if (m_timer)
    m_timer->Stop();
}

std::string LivingThumbnail::GetGreeting() const
{
  const std::string name = m_picture->GetPicNameID();
  if (DataHelper::IsPictureHasFinished(name))
    return name + " in colour";
  return DataHelper::IsPictureHasPainted(name) ? "" : name;
}

void LivingThumbnail::OnSeen()
{
  m_quietSpans = GetObject().HasMovedSince(m_moves) ? 0 : m_quietSpans + 1;
  TextureImage* const image = GetObject().Get<TextureImage>();
  const std::string greeting = m_picture ? GetGreeting() : "";
  if (greeting.empty() || greetings->done.contains(greeting))
    // Keeps checking, because the picture may be painted while its thumbnail stays in the list.
    m_quietSpans = 0;
  if (m_quietSpans < quietSpans || (greetings->current && greetings->current->IsBusy()) ||
      !image->GetTexture())
    return;
  const std::string name = m_picture->GetPicNameID();
  m_quietSpans = 0;
  greetings->current = CacheExtension::LoadAndPlayAPAnimation(
      image, name, greeting != name, [self = Ref<LivingThumbnail>(this), greeting](bool hasPlayed) {
        if (hasPlayed)
          greetings->done.insert(greeting);
        // If frames of the animation are missing, it is tried again when the list has moved and stopped.
        else if (self)
          self->m_quietSpans = std::numeric_limits<int>::min();
      });
}

}  // namespace vessa
