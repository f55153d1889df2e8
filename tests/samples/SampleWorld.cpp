/*
 * Fills the game's books from the practice documents and makes one of the practice folk the
 * playing hero. Each step calls the one it depends on: a sample from OfSampleHero plays the hero
 * before it opens, and playing the hero loads the world. Loading and playing both do nothing when
 * they find their work done. The books and the project are shared by the whole process, so one
 * sample sees what another left there.
 */
#include "tests/samples/SampleWorld.h"

#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "data/AppInfo.h"
#include "data/ReadBooks.h"
#include "data/TimeSlice.h"
#include "items/model/equipment/EquipmentBook.h"
#include "practice/Folk.h"
#include "practice/GameData.h"
#include "session/Project.h"
#include "startup/BookConversions.h"
#include "startup/GameData.h"

using namespace stelmaran;

void LoadSampleWorld() {
  // An empty equipment book is the sign that no world is loaded yet; the empty function passed on
  // leaves the documents as they are.
  if (!EquipmentBook::size()) LoadChangedSampleWorld({});
}

void LoadChangedSampleWorld(const std::function<void(const std::string& name, std::string& text)>& change) {
  std::vector<XMLBook::Document> documents;
  for (auto& [name, text] : practice::GameData("practice/world/books")) {
    if (change) change(name, text);
    documents.push_back({name, text, false});
  }
  auto& books = XMLBook::instance();
  // The cast assigns only the Books part of the singleton and leaves the rest of it alone.
  static_cast<Books&>(books) = ReadAll(std::move(documents));
  // All at once, however busy the machine is. Sounds stay those that the program came with.
  auto usual = std::exchange(bookTimeSlice, std::chrono::hours(1));
  // Without a platform there would be no payments.
  int platform = std::exchange(AppInfo::platform, AppInfo::PLATFORM_DESKTOP);
  for (const auto& book : bookConversions)
    if (book.Init != MusicBook::Init && book.Init != SoundBook::Init)
      engine::Routines::Start(&books, book.Init({}));
  bookTimeSlice = usual;
  AppInfo::platform = platform;
}

void PlaySampleHero() {
  LoadSampleWorld();
  auto& project = GameData::instance().PROJECT;
  if (!project) project = std::make_unique<Project>();
  // A hero who already plays is kept as he is, so the gold and credits below are set only on a new
  // one.
  if (project->character) return;
  project->character = Character::fromServerObject(practice::Folk().front());
  project->character->gold = 1250;
  project->character->credits = 80;
}

stelmaran::Sample OfSampleHero(const std::string& name, stelmaran::Sample::Open open) {
  return {name, [open](stelmaran::WindowGenerator& windows) {
            PlaySampleHero();
            open(windows);
          }};
}
