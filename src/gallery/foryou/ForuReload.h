#pragma once

#include <functional>

#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// Loads other pictures "for you" when the player asks for them. While they are loading, the list is moved
// down a little, and a loading sign is shown above it.
class ForuReload : public Component {
public:
  enum class Source : std::int32_t { top, tap_here };

  // Shows the loading sign and calls "load". Does nothing until the previous reload has ended.
  void Begin(GalleryScrollView& list, Source source, std::function<void()> load);
  void Finish();
  void Stop();  // cancels the animation; called before the page shows another list

private:
  void SetTopPadding(float extra);

  Ref<SceneObject> m_obj_PullDownLoading;
  Ref<GalleryScrollView> m_list;  // the list that is being reloaded; null: none
  float m_padding_Top = 0;        // normal top padding of that list
  Sequence m_topMoveTween;

  REFLECT_FIELDS(ForuReload, m_obj_PullDownLoading)
};

}  // namespace vessa
