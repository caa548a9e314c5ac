#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa::YTools {

// Marks the calling thread as the main thread. Before that, the thread that started the program counts as the
// main thread.
void Init();
bool IsMainThread();

std::string GetBytesReadable(std::int64_t bytes);                // for example "1.5 KB"
std::optional<DateTime> GetUTCDate(std::string_view timeStamp);  // timeStamp: seconds since 1970 UTC
bool IsValidJsonString(std::string_view text);  // true if the whole text is a JSON object or list
// Returns the hash as 32 lower-case hexadecimal digits, or an empty text if there are no bytes.
std::string MD5Counter(std::string_view bytes);

}  // namespace vessa::YTools
