#pragma once

#include "framework/events/Hub.h"

namespace engine {
struct PointerEvent;
}

namespace vessa {

class MySliderScrollRectItem;
enum class EggItemStatus : std::int32_t;
enum class SelectType : std::int32_t;

struct easterEggGame_stickerDrag_beginArgs {
  EggItemStatus status{};
  const PointerEvent* eventData = nullptr;
  Vec2 localPosition;
  int id = 0;
  bool isLock = false;
};
struct easterEggGame_stickerDrag_onArgs {
  EggItemStatus status{};
  const PointerEvent* eventData = nullptr;
  Vec2 localPosition;
  bool isLock = false;
};
struct easterEggGame_stickerDrag_endArgs {
  Ref<MySliderScrollRectItem> item;
  EggItemStatus status{};
  const PointerEvent* eventData = nullptr;
  Vec2 localPosition;
  bool isLock = false;
};
struct easterEggGame_stickerRemoveArgs {
  int id = 0;
};
struct easterEggGame_stickerAddArgs {
  int id = 0;
  int insertIndex = 0;
  Ref<MySliderScrollRectItem> item;
};

namespace GameResponse::EasterEgg {

HUB_EVENT Event<> onEasterEggGame_AnimationEnd_Enter;
HUB_EVENT Event<> onEasterEggGame_AnimationBegin_Exit;
HUB_EVENT Event<int> onEasterEggGame_stickerPoint_down;
HUB_EVENT Event<easterEggGame_stickerDrag_beginArgs> onEasterEggGame_stickerDrag_begin;
HUB_EVENT Event<easterEggGame_stickerDrag_onArgs> onEasterEggGame_stickerDrag_on;
HUB_EVENT Event<easterEggGame_stickerDrag_endArgs> onEasterEggGame_stickerDrag_end;
HUB_EVENT Event<easterEggGame_stickerRemoveArgs> onEasterEggGame_stickerRemove;
HUB_EVENT Event<easterEggGame_stickerAddArgs> onEasterEggGame_stickerAdd;
HUB_EVENT Event<SelectType, int> onEaterEggGame_select;
HUB_EVENT Event<int> onEasterEggWaterMarkRemove;
HUB_EVENT Event<> onResetGameByPlayClick;
HUB_EVENT Event<> onHaveRemoveAdListChange;
HUB_EVENT Event<int> onEasterEggGameClickLockSticker;
HUB_EVENT Event<SelectType, bool> onEasterEggGameClickNavigate;
HUB_EVENT Event<int> onPlayClickToPutSticker;
HUB_EVENT Event<Vec3, int> displayStickerWithID;
HUB_EVENT Event<int> hideStickerWithID;
HUB_EVENT Event<int> onEasterEggGame_StickerPutTop;

}  // namespace GameResponse::EasterEgg

}  // namespace vessa
