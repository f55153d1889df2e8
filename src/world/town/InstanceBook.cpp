#include "world/town/InstanceBook.h"

#include "core/D.h"

namespace stelmaran {

engine::Routine InstanceBook::Init(XMLBook::Progress onUpdatedProgress) {
  instances.clear();
  for (const auto& raw : XMLBook::instance().instanceBook->lstInstance)
    if (raw.size <= 0 || !InstanceRef::getInstanceType(raw.type.value_or("")))
      D::LogError(fmt::format("InstanceBook - instance {} has no tile size or no known type", raw.id));
    else if (!instances.Add(raw.id, raw.id, raw))
      D::LogError(fmt::format("InstanceBook - Duplicated instance entry for id {}", raw.id));
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const InstanceRef* InstanceBook::GetFirstInstanceByType(int type) {
  auto found = std::ranges::find(instances, type, &InstanceRef::type);
  return found == instances.end() ? nullptr : &*found;
}

}  // namespace stelmaran
