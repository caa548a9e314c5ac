#include "engine/input/KeyNames.h"

#include <SDL.h>

#include <cctype>
#include <utility>

namespace engine {

static const char* FindKeypadName(SDL_Keycode code)
{
  switch (code) {
    case SDLK_KP_0:
      return "Insert";
    case SDLK_KP_1:
      return "End";
    case SDLK_KP_2:
      return "Down";
    case SDLK_KP_3:
      return "PageDown";
    case SDLK_KP_4:
      return "Left";
    case SDLK_KP_6:
      return "Right";
    case SDLK_KP_7:
      return "Home";
    case SDLK_KP_8:
      return "Up";
    case SDLK_KP_9:
      return "PageUp";
    case SDLK_KP_PERIOD:
      return "Delete";
  }
  return nullptr;
}

static std::string NameKey(const SDL_Keysym& key)
{
  const bool hasNumbers = bool(key.mod & KMOD_NUM) != bool(key.mod & KMOD_SHIFT);
  if (const char* const name = hasNumbers ? nullptr : FindKeypadName(key.sym))
    return name;
  constexpr SDL_Keycode lastLatin = 0x24F;
  const bool isForeign = key.sym > lastLatin && !(key.sym & SDLK_SCANCODE_MASK);
  return isForeign ? SDL_GetScancodeName(key.scancode)
                   : SDL_GetKeyName(key.sym == SDLK_AC_BACK ? SDLK_ESCAPE : key.sym);
}

std::string KeyNames::Press(const SDL_Keysym& key)
{
  std::string& name = m_pressed[key.scancode];
  if (name.empty())
    name = NameKey(key);
  return name;
}

std::string KeyNames::Lift(const SDL_Keysym& key)
{
  const auto pressed = m_pressed.extract(key.scancode);
  return pressed ? pressed.mapped() : NameKey(key);
}

bool WritesText(const SDL_Keysym& key, std::string_view text)
{
  if (!(key.mod & (KMOD_CTRL | KMOD_ALT | KMOD_GUI)))
    return true;
  const bool isOwnLetter = text.size() == 1 && std::tolower((unsigned char)text[0]) == key.sym;
  return key.mod & (KMOD_RALT | KMOD_MODE) && !isOwnLetter;
}

}  // namespace engine
