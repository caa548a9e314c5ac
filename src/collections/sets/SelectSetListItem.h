#pragma once

#include "collections/CollectionCard.h"

namespace vessa {

struct NetSelectSetConfig;

// The card of a curated set in a list.
class SelectSetListItem : public CollectionCard {
public:
  static bool HasNewTag(const NetSelectSetConfig& config);

protected:
  std::optional<Info> GetInfo() const override;
  bool IsShowReported() const override;
  void ReportShow() const override;
  void Open() const override;

  REFLECT_FIELDS_FROM(SelectSetListItem, CollectionCard)
};

}  // namespace vessa
