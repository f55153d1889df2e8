#pragma once
#include <pugixml.hpp>

#include "data/BaseBookItem.h"
#include "data/RecordReader.h"

// The records of a document that a test writes down.
template <class T>
T ReadRecord(std::string_view xml) {
  return *stelmaran::RecordReader::Read<T>(xml);
}
