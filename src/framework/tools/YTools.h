#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa::YTools {

void Init();  // the calling thread is the main thread; until then the one that started the program
bool IsMainThread();

std::string GetBytesReadable(std::int64_t bytes);                // "1.5 KB"
std::optional<DateTime> GetUTCDate(std::string_view timeStamp);  // of whole seconds since 1970
bool IsValidJsonString(std::string_view text);                   // an object or a list, as a whole
std::string MD5Counter(std::string_view bytes);                  // 32 lower-case digits; empty for no bytes

}  // namespace vessa::YTools
