#pragma once

#include <functional>
#include <string>

#include "engine/Ref.h"
#include "framework/Engine.h"

// Where pictures and videos go that leave the game. Each answer comes in a later frame and tells whether the
// file is there.
namespace vessa::PhoneFolders {

using Done = std::function<void(bool isSaved)>;

std::string Album();
void SavePicture(Ref<const Tracked> owner, const std::string& name, const std::string& bytes, Done done);
void CopyToAlbum(Ref<const Tracked> owner, const std::string& path, Done done);
void Share(Ref<const Tracked> owner, const std::string& path, Done done);

}  // namespace vessa::PhoneFolders
