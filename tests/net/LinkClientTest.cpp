/*
 * Runs a LinkClient against a PracticeServer inside the test process and follows the line from
 * connecting and logging in to its loss. A test puts tasks to the server through Do or ToPlayer,
 * and Player then keeps calling ProcessEvents until the expected event has been written down.
 * Events pile up in one string in the order they came, so a test can ask for a word or compare the
 * whole story. The later tests set up certificates and OpenSSL settings for the whole process,
 * which is why the order of their steps matters.
 */
#include "net/link/LinkClient.h"

#include <gmock/gmock.h>

#include <openssl/conf.h>

#include <fstream>
#include <thread>

#include "net/areas/GameDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/GearSets.h"
#include "practice/PracticeServer.h"
#include "practice/World.h"
#include "tests/net/Certificate.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace std::literals;
using enum ServerExtension::Area;
using practice::PracticeServer;

namespace {

// Writes down what a client raises.
struct Player : engine::Mortal {
  Player() {
    // Each word ends in a space, so comparing heard with "connected " as a whole also proves that
    // nothing else was raised.
    client.connection.Add(this, [this](bool success) { heard += success ? "connected " : "refused "; });
    client.connectionLost.Add(this, [this] { heard += "lost "; });
    client.login.Add(this,
                     [this](const ServerObject& data) { heard += "login " + data.GetText(SERVER_ID) + " "; });
    // Keeps the latest message only. Until the first one arrives it has no "cmd", which the tests
    // use as the sign that nothing has come yet.
    client.extensionResponse.Add(this, [this](const ServerObject& message) { last = message; });
  }
  // On a busy machine the server may be silent for long.
  void Connect(int port) {
    // Ten minutes is far above the ten seconds of Until, so in tests that connect this way a loss
    // has to have another cause than patience.
    client.Connect({.host = "localhost", .port = port, .useSSL = false, .patience = 10min});
  }
  // Goes through frames until that was heard, or ten seconds have passed.
  bool Hears(const std::string& word) {
    // Looks through all that was heard so far. A word from an earlier step therefore counts at
    // once, and a test that waits for the same word twice must clear heard in between.
    return Until([&] { return heard.find(word) != std::string::npos; });
  }
  bool Until(const std::function<bool()>& done) {
    // Asks first and sleeps afterwards, so a condition that already holds costs no time and
    // handles no events. The sleeps alone make up ten seconds in 10000 rounds, and a slow machine
    // takes longer.
    for (int i = 0; i < 10000 && !done(); ++i) {
      std::this_thread::sleep_for(1ms);
      client.ProcessEvents();
    }
    // The condition is asked once more after the loop, so it must bear being asked again and must
    // not change what it looks at.
    return done();
  }

  LinkClient client;
  std::string heard;
  ServerObject last;
};

// Does something with the one player, as soon as the server has noticed him.
void ToPlayer(PracticeServer& server, const std::function<void(practice::Session&)>& task) {
  // The connection can be up for the client before the server has a session for it, so the
  // question is put again until there is one. The loop reads done right after Do and so relies on
  // the task having run by then.
  for (bool done = false; !done;)
    server.Do([&](practice::World& world) {
      // The assignment inside the condition ends the loop in the same round that runs the task, so
      // the task runs exactly once.
      if ((done = !world.sessions.empty())) task(*world.sessions[0]);
    });
}

TEST(LinkClientTest, ConnectsLogsInAsksAndIsAnswered) {
  PracticeServer server({});
  Player player;
  // Sending before any Connect must be harmless. The messages checked below come from the second
  // Send.
  player.client.Send("ServerExtension", {});  // nobody to send it to
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  player.client.Login("", "", "Server", {});
  ASSERT_TRUE(player.Hears("login 1"));
  // Area 0 has no action 99. The answer must repeat the number and add an error code, so that
  // whoever asked can tell which request failed.
  player.client.Send("ServerExtension", {{DALC_ID, 0}, {ACTION_TYPE, 99}});
  ASSERT_TRUE(player.Until([&] { return player.last.Has("cmd"); }));
  EXPECT_EQ(player.last.GetText("cmd"), "ServerExtension");
  EXPECT_EQ(player.last.GetObject("params").GetInt(ACTION_TYPE), 99);
  EXPECT_TRUE(player.last.GetObject("params").Has(ERROR_CODE)) << "an unknown action is refused, not ignored";
}

TEST(LinkClientTest, KnowsARoomBeforeThePushThatUsesIt) {
  PracticeServer server({});
  Player player;
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  std::string name;
  player.client.extensionResponse.Add(&player, [&](const ServerObject& message) {
    // The result of GetRoom is used without a check for null, so the room has to be known by the
    // time the listener is called, not merely soon after.
    name = player.client.GetRoom(message.GetObject("params").GetInt(ROOM_ID))->name;
  });
  ToPlayer(server, [](auto& session) {
    // JoinRoom is an argument of Push and so runs first: the news of the room goes out ahead of
    // the push that carries its number.
    session.Push(GAME_DALC, GameDALC::ENTER_INSTANCE, {{ROOM_ID, session.JoinRoom("town")}});
  });
  ASSERT_TRUE(player.Until([&] { return !name.empty(); }));
  EXPECT_EQ(name, "town");
  // A number that nobody joined gives null, not an empty room.
  EXPECT_EQ(player.client.GetRoom(99), nullptr);
}

TEST(LinkClientTest, AListenerMayThrowOrEndTheClient) {
  PracticeServer server({});
  Player player;
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  std::vector<int> actions;
  player.client.extensionResponse.Add(&player, [&](const ServerObject& message) {
    actions.push_back(message.GetObject("params").GetInt(ACTION_TYPE));
    // Neither Until nor the test catches this, so it would end the test if the client let it out
    // of ProcessEvents. The second action must still arrive after it.
    if (actions.size() == 1) throw std::runtime_error("a broken window");
    // Hangs up from within a listener, that is while the client is still busy raising this very
    // message. The third push may already be waiting then and must not be raised any more.
    if (actions.size() == 2) player.client.Disconnect();
  });
  ToPlayer(server, [](auto& session) {
    for (int action : {1, 2, 3}) session.Push(0, action);
  });
  EXPECT_TRUE(player.Until([&] { return actions.size() == 2; }));
  server.Do([](auto&) {});
  // Waiting for two actions ends before a third could show itself, so a few more rounds give it
  // the chance to appear wrongly.
  for (int i = 0; i < 20; ++i) player.client.ProcessEvents();
  EXPECT_THAT(actions, testing::ElementsAre(1, 2));
  EXPECT_EQ(player.heard, "connected ") << "who disconnects hears of no loss";
}

TEST(LinkClientTest, ABadPeerEndsInALostConnection) {
  auto frame = LinkFrame({{"type", LinkMessage::Extension}, {"cmd", "x"}});
  // 129 MiB of spaces pack into a small frame, so it is not the length on the wire that gives this
  // message away but what it unpacks to.
  auto vast = ServerObject::Value::Bytes(std::string(129 << 20, ' '));
  // A frame starts with four bytes, the lowest first: the length, with the top bit marking a
  // packed body. "\x01\x00\x00\x02" thus announces 0x02000001 bytes, one more than 32 MiB, and
  // "\x03\x00\x00\x80" three packed ones. Garbage of 'g' reads as a length of 0x67676767, about
  // 1.7 billion. The s after the literals keeps the zero bytes, at which a plain C string would
  // end.
  const std::pair<const char*, std::string> peers[] = {
      {"closes the line", ""},
      {"sends garbage", std::string(1000, 'g')},
      {"sends a frame above the limit", "\x01\x00\x00\x02"s},
      {"sends what is no object", "\x03\x00\x00\x00xyz"s},
      {"sends a damaged zlib stream", "\x03\x00\x00\x80xyz"s},
      {"sends a message that unpacks to more than the limit",
       LinkFrame({{"type", LinkMessage::Extension}, {"cmd", vast}})},
      {"sends half a frame and no more", frame.substr(0, frame.size() / 2)}};
  for (const auto& [what, bytes] : peers) {
    // A new server and a new player for each peer, so that "connected" and "lost" cannot stem from
    // the one before.
    PracticeServer server({});
    Player player;
    // Half a frame is no error in itself, only a wait for the rest. That case ends through
    // patience, which must therefore be well below the ten seconds of Hears.
    player.client.Connect({.host = "localhost", .port = server.Port(), .useSSL = false, .patience = 1s});
    ASSERT_TRUE(player.Hears("connected")) << what;
    ToPlayer(server, [&bytes = bytes](auto& session) {
      // Silent from here on, so that no other sign of life from the server keeps the line up.
      session.world.silent = true;
      session.SendBytes(bytes);
      if (bytes.empty()) session.Hangup();
    });
    EXPECT_TRUE(player.Hears("lost")) << what;
    // Being cut off is not enough: nothing of the bad message may have reached a listener either.
    EXPECT_FALSE(player.last.Has("cmd")) << what;
    EXPECT_FALSE(player.client.IsConnected());
  }
}

TEST(LinkClientTest, TheRecordOfAHeroWithManyFriendsArrives) {
  PracticeServer server({});
  Player player;
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  std::vector<ServerObject> friends;
  for (std::mt19937 luck; friends.size() < 500;) {  // whose gear is packed to a few megabytes
    std::vector<int> gear(8 << 10);
    // Random numbers hardly repeat, so packing cannot shrink the record to nothing as it would
    // with zeros. The generator starts from its default seed and gives the same 500 times 8192
    // pieces in every run.
    for (int& piece : gear) piece = int(luck() % 1000);
    friends.push_back({{"gear", gear}});
  }
  ToPlayer(server, [&](auto& session) {
    session.Push(GAME_DALC, GameDALC::ENTER_DUNGEON, {{"friends", friends}});
  });
  ASSERT_TRUE(player.Until([&] { return player.last.Has("cmd"); }));
  EXPECT_EQ(player.last.GetObject("params").GetObjects("friends").size(), friends.size());
}

TEST(LinkClientTest, TheRecordOfAHeroInAFullGuildArrives) {
  PracticeServer server({});
  Player player;
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  ServerObject hero{{CHARACTER_ID, 1}, {CHARACTER_LEVEL, 60}};
  std::vector sets(400, practice::GearSets::Unlock(hero, 1, {"For the winter raids"}));
  practice::GearSets::Store(hero, sets);
  ServerObject record{{GUILD_MEMBERS, std::vector(200, hero)}};
  // Makes sure that the test keeps its point: the record must be larger than the 32 MiB above
  // which a frame is refused, so that it has to be packed to get through.
  ASSERT_GT(record.Encoded().size(), 32u << 20);
  ToPlayer(server, [&](auto& session) { session.Push(GAME_DALC, GameDALC::ENTER_DUNGEON, record); });
  ASSERT_TRUE(player.Until([&] { return player.last.Has("cmd"); }));
  EXPECT_EQ(player.last.GetObject("params").GetObjects(GUILD_MEMBERS).size(), 200);
}

TEST(LinkClientTest, AQuietLineStaysUpUntilTheServerFallsSilent) {
  PracticeServer server({});
  Player player;
  player.client.Connect({.host = "localhost", .port = server.Port(), .useSSL = false, .patience = 400ms});
  // Two seconds are five times the patience. Without signs of life from the server the line would
  // be lost well within them.
  auto end = std::chrono::steady_clock::now() + 2s;
  player.Until([&] { return std::chrono::steady_clock::now() > end; });
  // Compares the whole story, so a loss followed by a new connection would show as well.
  EXPECT_EQ(player.heard, "connected ");
  server.Do([](practice::World& world) { world.silent = true; });
  EXPECT_TRUE(player.Hears("lost"));
}

TEST(LinkClientTest, ALineMayBeSilentForTwiceThePatience) {
  constexpr auto patience = 400ms;
  PracticeServer server({});
  Player player;
  player.client.Connect({.host = "localhost", .port = server.Port(), .useSSL = false, .patience = patience});
  ASSERT_TRUE(player.Hears("connected"));
  std::this_thread::sleep_for(patience / 2);  // the last byte comes between two requests for a sign of life
  // Taken before the last byte is sent, so the time measured can only be longer than the real
  // silence, never shorter.
  auto before = std::chrono::steady_clock::now();
  ToPlayer(server, [](auto& session) {
    // An empty message is enough as a sign of life. It goes out in the same task that silences the
    // server, so nothing can follow it.
    session.SendBytes(LinkFrame({}));
    session.world.silent = true;
  });
  EXPECT_TRUE(player.Hears("lost"));
  // With a patience of 400 ms the loss may not come before 800 ms have passed.
  EXPECT_GE(std::chrono::steady_clock::now() - before, 2 * patience);
}

TEST(LinkClientTest, AFloodEndsTheConnectionBeforeTheMemory) {
  PracticeServer server({});
  Player player;
  player.Connect(server.Port());
  ASSERT_TRUE(player.Hears("connected"));
  player.client.ExpectGameData(true);
  auto frame = LinkFrame(
      {{"type", LinkMessage::Extension}, {"spaces", std::string(8 << 20, ' ')}});  // packs to little
  ToPlayer(server, [&](auto& session) {
    // 24 messages of 8 MiB make 192 MiB once unpacked, though little goes over the wire.
    for (int i = 0; i < 24; ++i) session.SendBytes(frame);
  });
  // ProcessEvents is not called here, so the client has to give up the line without the help of
  // the game's own loop. ToPlayer has already seen the session, so an empty list means that it is
  // gone and not that it is yet to come.
  for (bool open = true; open;)  // the game is busy with a long frame
    server.Do([&](practice::World& world) { open = !world.sessions.empty(); });
  EXPECT_TRUE(player.Hears("lost"));
}

TEST(LinkClientTest, FindsTheServerAgainAfterItsRestart) {
  auto server = std::make_unique<PracticeServer>(PracticeServer::Settings{});
  // The port is kept because the second server must come up at the same place.
  int port = server->Port();
  Player player;
  player.Connect(port);
  ASSERT_TRUE(player.Hears("connected"));
  server.reset();
  ASSERT_TRUE(player.Hears("lost"));
  // Nobody listens now. The attempt must end in a refusal, and the same client must be able to try
  // again after it.
  player.Connect(port);
  ASSERT_TRUE(player.Hears("refused"));
  server = std::make_unique<PracticeServer>(PracticeServer::Settings{.port = port});
  // The "connected" of the first server is still in there and would satisfy the last question at
  // once.
  player.heard.clear();
  player.Connect(port);
  EXPECT_TRUE(player.Hears("connected"));
}

TEST(LinkClientTest, SpeaksInTheClearOnlyToThisMachine) {
  Player player;
  // The address belongs to a range reserved for documentation. Without TLS a host other than this
  // machine has to be refused.
  player.client.Connect({.host = "192.0.2.1", .port = 1, .useSSL = false});
  EXPECT_TRUE(player.Hears("refused"));
}

TEST(LinkClientTest, TrustsOnlyTheRightCertificate) {
  // Each of the two bad ones fails for a single reason: otherHost is in the trusted file but made
  // out to another name, while stranger has the right name but is not in the file.
  Certificate good("localhost"), otherHost("elsewhere.example"), stranger("localhost");
  // The process number in the name keeps test programs that run side by side from sharing a file.
  auto trusted = std::filesystem::temp_directory_path() / fmt::format("trusted-{}.pem", getpid());
  std::ofstream(trusted) << good.certificate << otherHost.certificate;
  // OpenSSL takes its default trusted certificates from this file. It holds for the whole process,
  // so it is unset at the end. The checks in between are EXPECT, which does not leave the test, so
  // that the clean-up is reached.
  setenv("SSL_CERT_FILE", trusted.c_str(), 1);
  for (auto [certificate, result] :
       {std::pair{&good, "connected"}, {&otherHost, "refused"}, {&stranger, "refused"}}) {
    PracticeServer server({.certificate = certificate->certificate, .key = certificate->key});
    Player player;
    // useSSL is left at its default here, which asks for TLS.
    player.client.Connect({.host = "localhost", .port = server.Port()});
    EXPECT_TRUE(player.Hears(result)) << certificate->certificate;
  }
  PracticeServer plain({});
  Player player;
  player.client.Connect({.host = "localhost", .port = plain.Port()});
  EXPECT_TRUE(player.Hears("refused")) << "no falling back to a plain line";
  unsetenv("SSL_CERT_FILE");
  std::filesystem::remove(trusted);
}

// For all that is set up afterwards, as the settings of an old or careless machine would.
void AllowEveryTLSUpTo(const std::string& newest) {
  auto file = std::filesystem::temp_directory_path() / fmt::format("tls-{}.cnf", getpid());
  // OpenSSL applies the section named by system_default to each context made later. Security level
  // 0 is needed because higher levels can rule out the old versions whatever MinProtocol says.
  std::ofstream(file) << "openssl_conf = all\n[all]\nssl_conf = ssl\n[ssl]\nsystem_default = usual\n[usual]\n"
                      << "CipherString = DEFAULT@SECLEVEL=0\nMinProtocol = TLSv1\nMaxProtocol = " << newest
                      << '\n';
  EXPECT_EQ(CONF_modules_load_file(file.c_str(), nullptr, 0), 1);
  // The settings have been read by now and stay in force without the file.
  std::filesystem::remove(file);
}

TEST(LinkClientTest, RefusesOldTLSEvenWhereTheMachineAllowsIt) {
  Certificate good("localhost");
  auto trusted = std::filesystem::temp_directory_path() / fmt::format("trusted-{}.pem", getpid());
  std::ofstream(trusted) << good.certificate;
  setenv("SSL_CERT_FILE", trusted.c_str(), 1);
  // The first round shows that a connection succeeds under these settings, so the refusal in the
  // second is due to the version alone.
  for (auto [ofServer, result] : {std::pair{"TLSv1.2", "connected"}, {"TLSv1.1", "refused"}}) {
    AllowEveryTLSUpTo(ofServer);
    PracticeServer server({.certificate = good.certificate, .key = good.key});
    // Has to stand between server and player: the server keeps the limit it was set up with, while
    // the client is allowed everything by the machine. If it still refuses TLS 1.1, that is its
    // own doing.
    AllowEveryTLSUpTo("TLSv1.3");
    Player player;
    player.client.Connect({.host = "localhost", .port = server.Port()});
    EXPECT_TRUE(player.Hears(result)) << ofServer;
  }
  unsetenv("SSL_CERT_FILE");
  std::filesystem::remove(trusted);
}

}  // namespace
