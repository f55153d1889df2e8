// A picture of every sample, to be seen side by side, and what it takes to draw each.
#include "core/Util.h"
#include "data/config/LaunchOption.h"
#include "tests/samples/driver/DrawingCost.h"
#include "tests/samples/driver/Run.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/Sample.h"

using namespace engine;
using namespace stelmaran;

namespace driver {

namespace {

LaunchOption onlyOption{"--only", "A,B", "for the sheet: the samples whose names contain one of these"};

// One part that occurs anywhere in the name is enough: "Market,Bag" takes in MarketWindow. Upper
// and lower case count as different.
bool IsWanted(const std::string& sample) {
  auto parts = Util::GetStringArrayFromStringProperty(onlyOption.ValueOr(""));
  return !onlyOption ||
         std::ranges::any_of(parts, [&](auto& part) { return sample.find(part) != sample.npos; });
}

Routine MakeSheet(std::filesystem::path folder) {
  int count = 0;
  for (auto& name : Sample::All() | std::views::keys | std::views::filter(IsWanted)) {
    // Set before the load, so that the name is in place when the scene comes up.
    Sample::chosen = name;
    Scene::Load("Sample");
    co_await RealSeconds(1);
    // A picture that can't be written throws and ends the whole sheet, while a finding is noted
    // further down and the next sample follows.
    co_await Shoot(folder / (name + ".png"));
    auto cost = DrawingCost::OfScreen();
    fmt::print("{}: {:.1f} layers, {} draw calls\n", name, cost.layers, cost.calls);
    co_await NoteFindings(name);
    ++count;
  }
  // A mistyped --only thus fails, instead of passing as a sheet without faults.
  if (count == 0) throw WalkPlayer::Failure("no sample has such a name");
  fmt::print("{} pictures in {}, with {} faults\n", count, folder.string(), WalkPlayer::FaultCount());
}

LaunchOption sheetOption{"--sheet", "FOLDER", "writes a picture of every sample, and inspects it",
                         [](auto& folder) { Run(MakeSheet(folder)); }};

}  // namespace

}  // namespace driver
