#include "loading/DataDecodeAgent.h"

#include "engine/files/Bundle.h"
#include "loading/ImageData.h"

namespace vessa {

std::shared_ptr<const Bundle> DataDecodeAgent::OpenBundle(std::string_view file, bool isEncoded)
{
  if (!isEncoded)
    return Bundle::Read(std::string(file));
  auto decoded = AssetbundleDataParser::DecodeBundleBytes(file);
  return decoded ? Bundle::Read(std::move(*decoded)) : nullptr;
}

}  // namespace vessa
