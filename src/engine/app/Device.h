#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Event.h"

// The machine that the program runs on. Sizes are in bytes, -1 where they can't be told.
namespace engine::Device {

std::int64_t TotalStorage();  // of the disk with the data folder
std::int64_t FreeStorage();
std::int64_t TotalMemory();
std::int64_t FreeMemory();

// Whether the way to the internet is a mobile line, which can cost its user money.
bool IsOverMobileLine();
void SetOverMobileLine(bool isMobile);  // for tests, until the end of the run

std::string DataFolder(const std::string& program);  // where the system wants its files, for this user
std::string PicturesFolder();  // where this user keeps pictures; empty where he has no folders
std::string Language();        // as "de"; "en" where the system says nothing
std::string Country();         // as "DE"; empty where the system says nothing
std::string SystemName();      // as "Debian GNU/Linux 12 (bookworm)"
std::string Model();

// In the program that the system has for it: a browser, a mail program; for the path of a folder, where its
// files are shown. Runs without a window only log it.
void OpenAddress(const std::string& address);
extern Event<std::string> onNothingOpens;  // some moments later: there is no program for this address
// In a box of the system, until the user closes it; without a display there is none. For programs that do
// nothing else: whatever they start from then on ends with them.
void ShowMessage(const std::string& title, const std::string& text);

// What was copied last, in any program. Runs without a window have one of their own.
std::string GetClipboard();
void SetClipboard(const std::string& text);

// The graphics chip and its interface, as the driver calls them; empty without drawing.
std::string GraphicsName();
std::string GraphicsVendor();
std::string GraphicsVersion();

}  // namespace engine::Device
