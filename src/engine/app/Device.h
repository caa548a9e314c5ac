#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Event.h"

// Facts about the machine, and functions of its desktop. Sizes are in bytes; -1 means unknown.
namespace engine::Device {

std::int64_t TotalStorage();  // size in bytes of the disk with the data folder
std::int64_t FreeStorage();
std::int64_t TotalMemory();
std::int64_t FreeMemory();

// Returns whether the internet connection is a mobile one, which can cost the user money.
bool IsOverMobileLine();
// Replaces the result of IsOverMobileLine() in tests, until the end of the run.
void SetOverMobileLine(bool isMobile);

// Creates and returns the folder for the saved files of a program, such as "/home/anna/.local/share/vessa/".
std::string DataFolder(const std::string& program);
std::string PicturesFolder();  // the user's folder for pictures; "" if the user has no home folder
std::string Language();    // language code such as "de"; "en" if neither the settings nor the system name one
std::string Country();     // country code such as "DE"; "" if neither the settings nor the system name one
std::string SystemName();  // name of the operating system, such as "Debian GNU/Linux 12 (bookworm)"
std::string Model();

// Opens an address in the user's standard program for it, such as a browser or a mail program. The path of a
// folder opens a file manager. Runs without a window only log the address.
void OpenAddress(const std::string& address);
extern Event<std::string> onNothingOpens;  // raised a moment later if no program can open the address
// Shows a message box and waits until the user closes it. Does nothing without a display. Only for programs
// that do nothing else, since all child processes that they start afterwards end with them.
void ShowMessage(const std::string& title, const std::string& text);

// Read and write the text of the system's clipboard. Runs without a window have a clipboard of their own.
std::string GetClipboard();
void SetClipboard(const std::string& text);

// Graphics card, its vendor and the version of OpenGL, as the driver names them. "" if nothing is drawn.
std::string GraphicsName();
std::string GraphicsVendor();
std::string GraphicsVersion();

}  // namespace engine::Device
