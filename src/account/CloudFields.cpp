#include "account/CloudFields.h"

#include <vector>

#include "engine/Application.h"

namespace vessa {

static PerRun<std::vector<CloudFields::Field>> fields;

void CloudFields::Add(Field field)
{
  fields->push_back(std::move(field));
}

void CloudFields::Upload(const std::string&) {}

}  // namespace vessa
