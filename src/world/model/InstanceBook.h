/*
 * Keeps one catalogue of places for the whole program; it is empty before Init, and during a
 * reload it holds just the rows read so far.
 */
#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "world/model/InstanceRef.h"

namespace stelmaran {

// All places to walk in.
class InstanceBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const InstanceRef* Lookup(int id) { return instances.Find(id); }
  static const InstanceRef* GetFirstInstanceByType(int type);
  static inline Catalogue<InstanceRef> instances;
};

}  // namespace stelmaran
