#pragma once

#include <functional>

#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// The player asks for other pictures "for you": the list comes down a little, and a sign above it shows that
// they are on their way.
class ForuReload : public Component {
public:
  enum class Source : std::int32_t { top, tap_here };

  void Begin(GalleryScrollView& list, Source source, std::function<void()> load);
  void Finish();
  void Stop();  // the page shows something else

private:
  void SetTopPadding(float extra);

  Ref<SceneObject> m_obj_PullDownLoading;
  Ref<GalleryScrollView> m_list;  // that waits
  float m_padding_Top = 0;        // of the list at rest
  Sequence m_topMoveTween;

  REFLECT_FIELDS(ForuReload, m_obj_PullDownLoading)
};

}  // namespace vessa
