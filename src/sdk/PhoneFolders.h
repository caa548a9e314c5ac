#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

// Where pictures and videos go that leave the game. They lie among the player's own: no file there is
// replaced.
namespace vessa::PhoneFolders {

std::string Album();
std::string Shared();  // from where the player sends them on

std::string MakeFileName(const std::string& wanted);  // none leads out of a folder

// The path for a new file. One of the same name and content is as good as new; beside any other it gets a
// number.
std::string FindPlace(const std::string& folder, const std::string& name, const std::string& bytes);

// The answer comes in a later frame and tells whether it is there. What makes no bytes has failed.
using Done = std::function<void(bool isSaved)>;
void Add(Ref<const Tracked> owner, const std::string& folder, const std::string& name,
         std::function<std::string()> make, Done done);

}  // namespace vessa::PhoneFolders
