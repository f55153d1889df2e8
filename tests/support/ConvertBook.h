/*
 * Parses XML into one member of the shared XMLBook, runs its conversion routine for a few frames
 * and then calls XMLBook::Clear.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/XMLBook.h"
#include "data/records/RecordReader.h"
#include "engine/scene/Loop.h"

// Reads one document and converts it.
template <auto book>
void Convert(engine::Routine (*init)(stelmaran::XMLBook::Progress), const char* xml) {
  auto& books = stelmaran::XMLBook::instance();
  using Root = std::decay_t<decltype(*(books.*book))>;
  books.*book = stelmaran::RecordReader::Read<Root>(xml);
  float progress = 0;
  engine::Routines::Start(&books, init([&](float percent) { progress = percent; }));
  // Ends at the first nonzero report; a conversion silent for ten frames fails below.
  for (int frame = 0; frame < 10 && !progress; ++frame) engine::Loop::Frame(1 / 60.);
  EXPECT_GT(progress, 0);
  stelmaran::XMLBook::Clear();
}
