#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class SelectType : std::int32_t;

// What the player does to his egg. Stickers are told by their place in the table.
namespace GameResponse::EasterEgg {

HUB_EVENT Event<> onEasterEggGame_AnimationEnd_Enter;
HUB_EVENT Event<SelectType, bool> onEasterEggGameClickNavigate;  // true: the game itself has opened this tab
HUB_EVENT Event<SelectType, int> onEaterEggGame_select;          // a touch that has put it on or taken it off
HUB_EVENT Event<SelectType, int> onEasterEggGameClickLock;       // it is still behind a video
HUB_EVENT Event<int> onEasterEggGame_stickerDrag_begin;
HUB_EVENT Event<int> onEasterEggGame_stickerDrag_end;  // it lies on the egg now
HUB_EVENT Event<int> onPlayClickToPutSticker;
HUB_EVENT Event<> onHaveRemoveAdListChange;  // a video has opened something

}  // namespace GameResponse::EasterEgg

}  // namespace vessa
