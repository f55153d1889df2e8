#include "net/link/LinkClient.h"

#include <asio.hpp>
#include <asio/ssl.hpp>
#include <mutex>
#include <thread>

#include "engine/system/WallClock.h"
#include "net/link/LinkFrames.h"

namespace stelmaran {

using asio::use_awaitable;
using asio::ip::tcp;

struct LinkClient::Arrival {
  enum { Connected, Failed, Lost, Message } what;
  ServerObject message;
  std::string reason;
};

namespace {

constexpr size_t maxWaiting = 160 << 20;  // bytes that the game hasn't asked for yet
constexpr size_t maxUnsent = 4 << 20;

// One thread serves every line, so ending one never waits for a slow name server.
struct SocketThread {
  asio::io_context io{1};
  asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
  std::thread thread;

  SocketThread() {
    OPENSSL_init_ssl(0, nullptr);  // first, so that it is cleaned up after the last line
    thread = std::thread([this] { io.run(); });
  }
  ~SocketThread() {
    io.stop();
    thread.join();
  }
  static asio::io_context& Io() {
    static SocketThread one;
    return one.io;
  }
};

}  // namespace

// One connection. Its public side is called by the game, the rest runs on the socket thread; it keeps itself
// alive until its last operation has ended.
class LinkClient::Line : public std::enable_shared_from_this<Line> {
 public:
  explicit Line(const Configuration& configuration) : configuration(configuration) {
    SSL_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
  }

  void Open() {
    begun = true;
    asio::co_spawn(io, [self = shared_from_this()] { return self->Run(); }, asio::detached);
    asio::co_spawn(io, [self = shared_from_this()] { return self->Watch(); }, asio::detached);
  }
  void Close() {
    asio::post(io, [self = shared_from_this()] { self->End("closed"); });
  }
  void Write(std::string frame) {
    asio::post(io, [self = shared_from_this(), frame = std::move(frame)] { self->Queue(frame); });
  }
  std::vector<Arrival> TakeArrivals() {
    std::lock_guard lock(mutex);
    waiting = 0;
    return std::exchange(arrivals, {});
  }

  // For the stepped clock
  void Hold(const std::string& frame) { held += frame; }
  bool HasErrand() const { return !begun || !held.empty(); }
  // The server answers in order, so its sign of life comes after everything else.
  void RoundTrip() {
    if (!begun) Open();
    Await([this, frames = std::exchange(held, {})] {
      if (open) AskForSignOfLife(frames);
    });
  }
  // Until the server has hung up, too.
  void Leave() {
    left = true;
    if (!begun) return;
    RoundTrip();
    Await([this] {
      std::error_code failed;
      socket.shutdown(tcp::socket::shutdown_send, failed);
      if (failed) End(failed.message());
    });
  }

  bool left = false;

  std::atomic<size_t> frameLimit = LinkFrameReader::reply;
  std::atomic<bool> inMidMessage = false;

 private:
  asio::awaitable<void> Run() {
    try {
      auto found = co_await resolver.async_resolve(configuration.host, std::to_string(configuration.port),
                                                   use_awaitable);
      auto isHere = [](const auto& entry) { return entry.endpoint().address().is_loopback(); };
      if (!configuration.useSSL && !std::all_of(found.begin(), found.end(), isHere))
        throw std::runtime_error("refused to talk in the clear to another machine");
      co_await asio::async_connect(socket, found, use_awaitable);
      socket.set_option(tcp::no_delay(true));
      if (configuration.useSSL) co_await Encrypt();
      if (over) co_return;  // closed between two of these steps
      open = true;
      Put({Arrival::Connected});
      if (awaited) AskForSignOfLife();

      LinkFrameReader reader([this](const ServerObject& message) { Hear(message); },
                             [this] { HearSignOfLife(); });
      std::string chunk(64 << 10, 0);
      for (size_t size = 0; reader.Read({chunk.data(), size}, frameLimit);) {
        inMidMessage = reader.HasPart();
        size = configuration.useSSL ? co_await tls.async_read_some(asio::buffer(chunk), use_awaitable)
                                    : co_await socket.async_read_some(asio::buffer(chunk), use_awaitable);
        heard = Now();
      }
      End("received what makes no message");
    } catch (const std::exception& error) {
      End(error.what());
    }
  }

  asio::awaitable<void> Encrypt() {
    context.set_default_verify_paths();
    tls.set_verify_mode(asio::ssl::verify_peer);
    tls.set_verify_callback(asio::ssl::host_name_verification(configuration.host));
    SSL_set_tlsext_host_name(tls.native_handle(), configuration.host.c_str());
    co_await tls.async_handshake(tls.client, use_awaitable);
  }

  // Asks for a sign of life from time to time. The line's end cancels the wait, and with it this routine.
  asio::awaitable<void> Watch() {
    const auto patience = configuration.patience;
    for (auto due = heard = Now(); Now() < heard + 2 * patience;) {
      if (Now() >= due) {
        if (open) AskForSignOfLife();
        due = Now() + patience;
      }
      timer.expires_at(std::min(due, heard + 2 * patience));
      co_await timer.async_wait(use_awaitable);
      // This machine has stood still, and the answer may be lying unread: that wait doesn't count.
      if (Now() - timer.expiry() > patience / 4) heard = Now();
    }
    End("heard nothing any more");
  }
  static std::chrono::steady_clock::time_point Now() { return std::chrono::steady_clock::now(); }

  // Begins something on the socket thread, and blocks the game until an answer or the line's end has come.
  void Await(const std::function<void()>& begin) {
    std::promise<void> answered;
    auto answer = answered.get_future();
    asio::post(io, [self = shared_from_this(), begin, answered = std::move(answered)]() mutable {
      self->awaited = std::move(answered);
      self->over ? self->EndRoundTrip() : begin();
    });
    answer.wait();
  }
  void AskForSignOfLife(const std::string& after = "") {
    ++signsOwed;
    Queue(after + LinkFrame({}));
  }
  void HearSignOfLife() {
    if (signsOwed > 0 && --signsOwed == 0) EndRoundTrip();
  }
  void EndRoundTrip() {
    if (awaited) std::exchange(awaited, {})->set_value();
  }
  void Hear(const ServerObject& message) {
    if (!over && Put({Arrival::Message, message}) > maxWaiting) End("heard more than the game can take");
  }

  void Queue(std::string_view frame) {
    unsent += frame;
    if (unsent.size() > maxUnsent) return End("the server takes nothing any more");
    if (leaving.empty()) Flush();
  }
  void Flush() {
    leaving = std::exchange(unsent, {});
    if (leaving.empty() || over) return;
    auto sent = [self = shared_from_this()](std::error_code error, size_t) {
      if (error) return self->End(error.message());
      self->Flush();
    };
    if (configuration.useSSL)
      asio::async_write(tls, asio::buffer(leaving), sent);
    else
      asio::async_write(socket, asio::buffer(leaving), sent);
  }

  size_t Put(Arrival arrival) {
    std::lock_guard lock(mutex);
    waiting += arrival.message.Encoded().size() + sizeof(Arrival);
    arrivals.push_back(std::move(arrival));
    return waiting;
  }
  void End(const std::string& reason) {
    if (std::exchange(over, true)) return;
    Put({open ? Arrival::Lost : Arrival::Failed, {}, reason});
    std::error_code ignored;
    socket.close(ignored);
    timer.cancel();
    EndRoundTrip();
  }

  const Configuration configuration;
  asio::io_context& io = SocketThread::Io();
  asio::ssl::context context{asio::ssl::context::tls_client};
  asio::ssl::stream<tcp::socket> tls{io, context};
  tcp::socket& socket = tls.next_layer();
  tcp::resolver resolver{io};
  asio::steady_timer timer{io};
  bool open = false, over = false;
  std::chrono::steady_clock::time_point heard;  // the last byte
  int signsOwed = 0;
  std::string unsent, leaving;
  std::optional<std::promise<void>> awaited;

  bool begun = false;  // these two are the game's
  std::string held;

  std::mutex mutex;
  std::vector<Arrival> arrivals;
  size_t waiting = 0;
};

LinkClient::~LinkClient() { Disconnect(); }

void LinkClient::Connect(const Configuration& configuration) {
  Disconnect();
  line = std::make_shared<Line>(configuration);
  engine::WallClock::IsStepped() ? steppedLines.push_back(line) : line->Open();
}

void LinkClient::Exchange(bool serverHasNews) {
  serverHasNews |=
      std::erase_if(steppedLines, [](auto& line) { return line.expired() || line.lock()->left; }) > 0;
  std::vector<std::shared_ptr<Line>> lines;
  for (auto& known : steppedLines)
    if (auto line = known.lock()) lines.push_back(line);
  if (!serverHasNews && std::ranges::none_of(lines, &Line::HasErrand)) return;
  for (auto& line : lines) line->RoundTrip();
  // What one has said may be news for those before it.
  for (size_t i = 1; i < lines.size(); ++i) lines[i - 1]->RoundTrip();
}

void LinkClient::Disconnect() {
  if (line) engine::WallClock::IsStepped() ? line->Leave() : line->Close();
  line = nullptr;
  connected = false;
  rooms.clear();
}

bool LinkClient::IsReceiving() const { return line && line->inMidMessage; }

void LinkClient::Login(const std::string& user, const std::string& password, const std::string& zone,
                       const ServerObject& params) {
  ExpectGameData(true);  // it may come with the reply
  Write({{"type", LinkMessage::Login},
         {"user", user},
         {"password", password},
         {"zone", zone},
         {"params", params}});
}

void LinkClient::Send(std::string_view command, const ServerObject& params, const Room* room) {
  ServerObject message{{"type", LinkMessage::Extension}, {"cmd", command}, {"params", params}};
  if (room) message.Put("room", room->id);
  Write(message);
}

void LinkClient::Write(const ServerObject& message) {
  assert(ServerObject::Decode(std::string(message.Encoded())) && "no peer accepts this message");
  if (!connected) return;
  engine::WallClock::IsStepped() ? line->Hold(LinkFrame(message)) : line->Write(LinkFrame(message));
}

const LinkClient::Room* LinkClient::GetRoom(int id) const {
  auto found = rooms.find(id);
  return found == rooms.end() ? nullptr : &found->second;
}

void LinkClient::ExpectGameData(bool expect) {
  if (line) line->frameLimit = expect ? LinkFrameReader::gameData : LinkFrameReader::reply;
}

void LinkClient::ProcessEvents() {
  if (!line) return;
  engine::Pulse alive(this);
  auto current = line;
  for (const Arrival& arrival : current->TakeArrivals()) {
    try {
      Deliver(arrival);
    } catch (const std::exception& error) {
      engine::Log::Write(engine::LogType::Exception,
                         fmt::format("A listener of the server link failed: {}", error.what()));
    }
    if (!alive || line != current) return;
  }
}

void LinkClient::Deliver(const Arrival& arrival) {
  const ServerObject& message = arrival.message;
  switch (arrival.what) {
    case Arrival::Connected:
      connected = true;
      return connection.Raise(true);
    case Arrival::Failed:
      engine::Log::Warning("No connection to the server: " + arrival.reason);
      return connection.Raise(false);
    case Arrival::Lost:
      connected = false;
      engine::Log::Warning("The server link ended: " + arrival.reason);
      return connectionLost.Raise();
    case Arrival::Message:
      break;
  }
  int room = message.GetInt("room");
  switch (LinkMessage(message.GetInt("type"))) {
    case LinkMessage::Extension:
      return extensionResponse.Raise(message);
    case LinkMessage::Login:
      ExpectGameData(false);
      return login.Raise(message.GetObject("params"));
    case LinkMessage::LoginError:
      return loginError.Raise(message.GetText("error"));
    case LinkMessage::JoinRoom:
      rooms[room] = {room, message.GetText("name")};
      return;
    case LinkMessage::LeaveRoom:
      rooms.erase(room);
      return;
  }
}

}  // namespace stelmaran
