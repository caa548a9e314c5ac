#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

// Folders for pictures and videos that the player saves or shares. They are next to the player's own files,
// so existing files are never replaced.
namespace vessa::PhoneFolders {

std::string Album();
std::string Shared();  // contains shared files, which the player can send with another program

// Makes a valid file name: replaces characters that could lead to another folder, and shortens long names.
std::string MakeFileName(const std::string& wanted);

// Returns a path for a new file. If the name is taken by a file with other content, a number is added.
std::string FindPlace(const std::string& folder, const std::string& name, const std::string& bytes);

// Add() saves a new file with the bytes that "make" returns. "done" is called in a later frame and gets
// whether the file was saved. Saving fails if there are no bytes.
using Done = std::function<void(bool isSaved)>;
void Add(Ref<const Tracked> owner, const std::string& folder, const std::string& name,
         std::function<std::string()> make, Done done);

}  // namespace vessa::PhoneFolders
