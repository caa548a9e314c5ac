/*
 * Looks up one sound in the clips map, builds it and saves it, returning 0 on success, 1 on
 * failure and 2 for a wrong argument count.
 */
#include <exception>
#include <iostream>

#include "Clips.h"

// make_sound_FEATURE NAME FILE.flac: makes the sound NAME of clips/FEATURE.cpp
int main(int count, char** arguments)
{
  if (count != 3) {
    std::cerr << "make_sound NAME FILE.flac\n";
    return 2;
  }
  const std::string name = arguments[1];
  try {
    // An unknown name makes at() throw std::out_of_range, whose handler must precede that of its
    // base std::exception.
    clips.at(name)().Save(arguments[2]);
    return 0;
  } catch (const std::out_of_range&) {
    std::cerr << "There is no sound " << name << '\n';
  } catch (const std::exception& error) {
    std::cerr << name << ": " << error.what() << '\n';
  }
  return 1;
}
