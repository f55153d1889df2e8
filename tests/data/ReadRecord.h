#pragma once
#include "data/records/BaseBookItem.h"
#include "data/records/RecordReader.h"

// The records of a document that a test writes down.
template <class T>
std::shared_ptr<const T> ReadRecord(std::string xml) {
  return stelmaran::RecordReader::Read<T>(std::move(xml));
}
