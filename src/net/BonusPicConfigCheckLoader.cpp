#include "net/BonusPicConfigCheckLoader.h"

namespace vessa {

void PicConfigCheckLoader::TryToCheckLoadConfig(const std::vector<std::string>&) {}

void BonusPicConfigCheckLoader::CheckToLoadBonusConfig(const std::vector<std::string>&) {}

}  // namespace vessa
