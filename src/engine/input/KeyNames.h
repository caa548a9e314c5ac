#pragma once

#include <map>
#include <string>
#include <string_view>

struct SDL_Keysym;

namespace engine {

// What the game calls the keys of a keyboard: by the letter that they write, or by their place where that
// letter isn't Latin, so that Ctrl+V is the same key in Greece. Without NumLock the keypad has arrows.
class KeyNames {
public:
  std::string Press(const SDL_Keysym& key);
  std::string Lift(const SDL_Keysym& key);  // as it was pressed, whatever has changed since

private:
  std::map<int, std::string> m_pressed;  // by their places
};

// With Ctrl, Alt or the system's own key it is a command, whatever text the system makes of it. AltGr writes:
// it makes another letter of the key.
bool WritesText(const SDL_Keysym& key, std::string_view text);

}  // namespace engine
