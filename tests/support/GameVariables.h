#pragma once
#include "data/VariableBook.h"
#include "data/records/BaseBookItem.h"
#include "data/records/RecordReader.h"

// The game's variables as a test writes them down: SetGameVariables("<energyMax>100</energyMax>").
inline void SetGameVariables(const std::string& variables) {
  using namespace stelmaran;
  XMLBook::instance().variableBook =
      RecordReader::Read<VariableBookData>("<data><variables>" + variables + "</variables></data>");
  engine::Routines::Start(&XMLBook::instance(), VariableBook::Init({}));  // its first step converts
}
