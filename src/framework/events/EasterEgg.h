#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class SelectType : std::int32_t;

// Events of the Easter egg that the player decorates. SelectType is the kind of decoration (colour, sticker,
// face or pattern), and the int arguments are its index in the table of that kind.
namespace GameResponse::EasterEgg {

HUB_EVENT Event<> onEasterEggGame_AnimationEnd_Enter;
// A tab was opened. The bool is true if the game opened the tab, not the player.
HUB_EVENT Event<SelectType, bool> onEasterEggGameClickNavigate;
// The player has selected or deselected a colour, a face or a pattern.
HUB_EVENT Event<SelectType, int> onEaterEggGame_select;
// The player has touched a decoration that must first be unlocked by a video.
HUB_EVENT Event<SelectType, int> onEasterEggGameClickLock;
HUB_EVENT Event<int> onEasterEggGame_stickerDrag_begin;
// The player has dropped the sticker on the egg.
HUB_EVENT Event<int> onEasterEggGame_stickerDrag_end;
HUB_EVENT Event<int> onPlayClickToPutSticker;
// The player has unlocked a decoration by a video.
HUB_EVENT Event<> onHaveRemoveAdListChange;

}  // namespace GameResponse::EasterEgg

}  // namespace vessa
