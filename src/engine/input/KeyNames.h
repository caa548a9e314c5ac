#pragma once

#include <map>
#include <string>
#include <string_view>

struct SDL_Keysym;

namespace engine {

// Translates the keys of a keyboard into the game's key names. A key is named after the letter that it types
// or, if that letter isn't Latin, after its position, so that Ctrl+V works on a Greek keyboard, too. Without
// NumLock, the keys of the keypad are called "Left", "Home" and so on.
class KeyNames {
public:
  std::string Press(const SDL_Keysym& key);
  // Returns the same name as Press(), even if NumLock or the layout has changed since.
  std::string Lift(const SDL_Keysym& key);

private:
  std::map<int, std::string> m_pressed;  // names of the held keys, by scancode
};

// Returns false for shortcuts: keys pressed with Ctrl, Alt or the system key. AltGr counts as typing if it
// makes the key produce another character.
bool WritesText(const SDL_Keysym& key, std::string_view text);

}  // namespace engine
