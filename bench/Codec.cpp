// A large reply, a hero with 2,000 item stacks, decoded and read: ours against the same data in MessagePack.
#include <benchmark/benchmark.h>

#define MSGPACK_NO_BOOST
#include <msgpack.hpp>
#include <random>

#include "net/ServerConstants.h"
#include "net/link/LinkFrames.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// Both encodings are built from these two numbers, and the reading loops rely on them as well.
constexpr int stacks = 2000, plainKeys = 120;

// Callers add 200, so the plain keys run from cha200 to cha319 and stay clear of cha16, which
// holds the stacks in the MessagePack data.
std::string Key(int i) { return "cha" + std::to_string(i); }

// Every eighth plain key holds text and the others their number: 15 texts and 105 numbers. Stack
// 16, for example, has id 16, type 1 and quantity 112.
const std::string ours = [] {
  ServerObject hero;
  for (int i = 0; i < plainKeys; ++i)
    i % 8 ? hero.Put(Key(i + 200), i) : hero.Put(Key(i + 200), "Mara of the northern gate");
  std::vector<ServerObject> items;
  for (int i = 0; i < stacks; ++i) items.push_back({{ITEM_ID, i}, {ITEM_TYPE, i % 15}, {ITEM_QTY, i * 7}});
  return std::string(hero.Put(CHARACTER_INVENTORY, items).Encoded());
}();

// Must stay the same as the data above, field by field, or the two decoders are no longer compared
// on equal work.
const std::string theirs = [] {
  msgpack::sbuffer buffer;
  msgpack::packer packer(buffer);
  // MessagePack writes the number of entries ahead of them, so the one for the stacks is counted
  // in here: 121 in all.
  packer.pack_map(plainKeys + 1);
  for (int i = 0; i < plainKeys; ++i) {
    packer.pack(Key(i + 200));
    i % 8 ? packer.pack(i) : packer.pack("Mara of the northern gate");
  }
  packer.pack("cha16");
  packer.pack_array(stacks);
  for (int i = 0; i < stacks; ++i)
    packer.pack(std::map<std::string, int>{{"ite0", i}, {"ite1", i % 15}, {"ite2", i * 7}});
  return std::string(buffer.data(), buffer.size());
}();

void DecodeOurs(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(ServerObject::Decode(ours));
}
void DecodeMessagePack(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(msgpack::unpack(theirs.data(), theirs.size()));
}

// Every plain key once, and every stack.
void ReadOurs(benchmark::State& state) {
  // Decoded once, outside the loop, so that only the reading is timed. The sum is used so that the
  // compiler can't drop the reads.
  auto hero = *ServerObject::Decode(ours);
  for (auto _ : state) {
    int64_t sum = 0;
    for (int i = 0; i < plainKeys; ++i) sum += hero.GetInt(Key(i + 200));
    for (const auto& item : hero.GetObjects(CHARACTER_INVENTORY))
      sum += item.GetInt(ITEM_ID) + item.GetInt(ITEM_TYPE) + item.GetInt(ITEM_QTY);
    benchmark::DoNotOptimize(sum);
  }
}

// Looks through the fields in order and gives the first match, or null. It takes for granted that
// the object is a map with text for keys. The result points into the map and lives no longer than
// that does.
const msgpack::object* Find(const msgpack::object& map, std::string_view key) {
  for (const auto& field : map.via.map)
    if (std::string_view(field.key.via.str.ptr, field.key.via.str.size) == key) return &field.val;
  return nullptr;
}
// Missing keys, texts and negative numbers all count as 0.
int FindInt(const msgpack::object& map, std::string_view key) {
  auto found = Find(map, key);
  return found && found->type == msgpack::type::POSITIVE_INTEGER ? int(found->via.u64) : 0;
}
void ReadMessagePack(benchmark::State& state) {
  // The handle owns what was unpacked, so it has to outlive the loop.
  auto handle = msgpack::unpack(theirs.data(), theirs.size());
  for (auto _ : state) {
    int64_t sum = 0;
    // Each key is searched from the start, so key number i takes i + 1 comparisons, 7,260 for all
    // 120.
    for (int i = 0; i < plainKeys; ++i) sum += FindInt(handle.get(), Key(i + 200));
    for (const auto& item : Find(handle.get(), "cha16")->via.array)
      sum += FindInt(item, "ite0") + FindInt(item, "ite1") + FindInt(item, "ite2");
    benchmark::DoNotOptimize(sum);
  }
}

// A whole message from the bytes of the line, as the socket thread takes it.
void ReceiveFrame(benchmark::State& state) {
  // The frame is made once and the reader kept, so a pass costs only the reading of one complete
  // frame and the call with its message.
  auto frame = LinkFrame(*ServerObject::Decode(ours));
  LinkFrameReader reader([](const ServerObject& message) { benchmark::DoNotOptimize(message); });
  for (auto _ : state) reader.Read(frame);
}

// Damaged messages. With --benchmark_min_time=3600 a long search for one that does harm.
void DecodeDamaged(benchmark::State& state) {
  const ServerObject item{{ITEM_ID, 1}, {ITEM_LIST, std::vector<std::string>{"a", "b"}}},
      hero{{CHARACTER_NAME, "Mara"},
           {CHARACTER_INVENTORY, std::vector{item, item}},
           {CHARACTER_AD_ITEM, item}};
  // Seeded anew for each run, so that repeated runs try different damage.
  std::mt19937 random(std::random_device{}());
  for (auto _ : state) {
    std::string bytes(hero.Encoded());
    // One to four bytes are overwritten, since the count includes 0. The same byte may be hit
    // twice, or get the value it had.
    for (int i = random() % 4; i >= 0; --i) bytes[random() % bytes.size()] = char(random());
    auto object = ServerObject::Decode(bytes);
    if (!object) continue;
    // Whatever still decodes is read as lists of objects under each key, also where the key holds
    // something else, such as the name.
    for (const auto& key : object->Keys()) benchmark::DoNotOptimize(object->GetObjects(key));
  }
}

BENCHMARK(DecodeOurs);
BENCHMARK(DecodeMessagePack);
BENCHMARK(ReadOurs);
BENCHMARK(ReadMessagePack);
BENCHMARK(ReceiveFrame);
BENCHMARK(DecodeDamaged);

}  // namespace

BENCHMARK_MAIN();
