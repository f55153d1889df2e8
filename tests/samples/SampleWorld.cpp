#include "tests/samples/SampleWorld.h"

#include "companions/MountBook.h"
#include "data/EquipmentBookData.h"
#include "data/MountBookData.h"
#include "data/RarityBook.h"
#include "data/RarityBookData.h"
#include "data/RecordReader.h"
#include "data/VariableBook.h"
#include "items/EquipmentBook.h"
#include "net/Project.h"
#include "practice/Folk.h"
#include "practice/GameData.h"
#include "startup/GameData.h"

using namespace stelmaran;

void LoadSampleWorld() {
  if (EquipmentBook::size()) return;
  auto documents = practice::GameData("practice/world/books");
  auto& books = XMLBook::instance();
  auto convert = [&](auto& book, const char* name, engine::Routine (*init)(XMLBook::Progress)) {
    using Root = std::remove_const_t<std::remove_reference_t<decltype(*book)>>;
    book = RecordReader::Read<Root>(documents.at(name));
    engine::Routines::Start(&books, init({}));
  };
  auto usual =
      std::exchange(bookTimeSlice, std::chrono::hours(1));  // all at once, however busy the machine is
  convert(books.rarityBook, "RarityBook.xml", RarityBook::Init);
  convert(books.equipmentBookData, "EquipmentBook.xml", EquipmentBook::Init);
  convert(books.mountBook, "MountBook.xml", MountBook::Init);
  convert(books.variableBook, "VariableBook.xml", VariableBook::Init);
  bookTimeSlice = usual;
}

void PlaySampleHero() {
  LoadSampleWorld();
  auto& project = GameData::instance().PROJECT;
  if (!project) project = std::make_unique<Project>();
  if (project->character) return;
  project->character = Character::fromServerObject(practice::Folk().front());
  project->character->gold = 1250;
  project->character->credits = 80;
}
