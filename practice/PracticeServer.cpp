/*
 * Runs the practice world behind two link ports and one HTTP port, all on the loopback address. A
 * single thread runs the io_context, and with it the connections, HTTP requests and due tasks, so
 * the world needs no locks. Other threads come in through Do, which posts a task there and waits
 * for it. Tasks the world schedules wait in an agenda, run by timers or, when the clock is
 * stepped, by CatchUp.
 */
#include "practice/PracticeServer.h"

#include <asio.hpp>
#include <asio/ssl.hpp>
#include <future>
#include <thread>

#include "engine/system/WallClock.h"
#include "net/ServerConstants.h"
#include "net/link/LinkFrames.h"
#include "practice/Answers.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/HttpSide.h"
#include "practice/Scenes.h"
#include "practice/Spoiler.h"
#include "practice/Till.h"

using namespace stelmaran::ServerConstants;

namespace practice {

using asio::use_awaitable;
using asio::ip::tcp;
using engine::WallClock;
using stelmaran::LinkFrameReader;
using stelmaran::LinkMessage;

namespace {

using Context = std::shared_ptr<asio::ssl::context>;

// Lives as long as its Serve coroutine or a write that is under way holds a pointer to it.
class Connection : public Session, public std::enable_shared_from_this<Connection> {
 public:
  Connection(World& world, tcp::socket socket, Context context, std::optional<Spoiler>& spoiler)
      : Session(world), spoiler(spoiler), context(context), tls(std::move(socket), *context) {}

  // Static, with the pointer taken by value, so that the coroutine's frame keeps the connection
  // alive; a member coroutine would hold no more than a bare this.
  static asio::awaitable<void> Serve(std::shared_ptr<Connection> self, bool encrypted) {
    self->encrypted = encrypted;
    self->world.sessions.push_back(self.get());
    try {
      if (encrypted) co_await self->tls.async_handshake(asio::ssl::stream_base::server, use_awaitable);
      self->socket.set_option(tcp::no_delay(true));
      LinkFrameReader reader([&](const ServerObject& message) { self->Receive(message); },
                             [&] { self->ShowSignOfLife(); });
      std::string chunk(64 << 10, 0);
      // The first pass hands the reader nothing, as no bytes have come yet. A closed connection
      // makes the read throw, which leads to the catch below.
      for (size_t size = 0; reader.Read({chunk.data(), size});)
        size = encrypted ? co_await self->tls.async_read_some(asio::buffer(chunk), use_awaitable)
                         : co_await self->socket.async_read_some(asio::buffer(chunk), use_awaitable);
    } catch (const std::exception&) {  // the client went away
    }
    self->Hangup();
    // While the world is silent the session stays listed, though its socket is closed. It looks
    // again every 50 milliseconds.
    for (asio::steady_timer rest(self->socket.get_executor()); self->world.silent;) {  // it doesn't notice
      rest.expires_after(std::chrono::milliseconds(50));
      co_await rest.async_wait(use_awaitable);
    }
    self->world.Forget(*self);
  }

  // Only one write may run at a time, and its buffer must not change meanwhile. So new bytes
  // gather in unsent, and when the write is done, Flush sends all of them together.
  void SendBytes(std::string bytes) override {
    unsent += spoiler ? Spoiled(bytes) : bytes;
    if (leaving.empty()) Flush();
  }
  void Hangup() override {
    std::error_code ignored;
    // Closing also ends a pending read, so Serve gets out of its loop. Closing twice does no harm,
    // as the error is ignored.
    socket.close(ignored);
  }

 private:
  void ShowSignOfLife() {
    if (!world.silent) SendBytes(stelmaran::LinkFrame({}));
  }
  void Receive(const ServerObject& message) {
    auto params = message.GetObject("params");
    // Login is answered right here and reaches neither onRequest nor Handle.
    if (LinkMessage(message.GetInt("type")) == LinkMessage::Login)
      return Write({{"type", LinkMessage::Login},
                    {"params", ServerObject{{SERVER_TIME, Date()}, {SERVER_ID, instance}}}});
    if (world.onRequest) world.onRequest(params);
    Handle(message.GetText("cmd"), params, message.GetInt("room"));
  }
  std::string Spoiled(std::string frame) {
    LinkFrameReader reader([&](ServerObject message) {
      if (!message.Has("params")) return;
      frame = stelmaran::LinkFrame(message.Put("params", spoiler->Spoil(message.GetObject("params"))));
    });
    // Reads from a copy, because the callback assigns to frame while the reader is still at work.
    reader.Read(std::string(frame));
    return frame;
  }
  void Flush() {
    // With nothing unsent, leaving becomes empty, which tells SendBytes that it may start a write
    // again.
    leaving = std::exchange(unsent, {});
    if (leaving.empty()) return;
    auto sent = [self = shared_from_this()](std::error_code error, size_t) {
      // After an error leaving stays filled, so no further write begins on this connection.
      if (!error) self->Flush();
    };
    if (encrypted)
      asio::async_write(tls, asio::buffer(leaving), sent);
    else
      asio::async_write(socket, asio::buffer(leaving), sent);
  }

  // Refers to the server's own optional, so Spoil also affects connections that are already open.
  std::optional<Spoiler>& spoiler;
  Context context;
  asio::ssl::stream<tcp::socket> tls;
  // The bare socket beneath the TLS stream, used directly when nothing is encrypted. It must be
  // declared after tls.
  tcp::socket& socket = tls.next_layer();
  bool encrypted = false;
  std::string unsent, leaving;
};

asio::awaitable<void> ServeHttp(tcp::socket socket, const HttpSide& side) {
  try {
    std::string request;
    // Throws when the headers don't end within 64 KiB, and the connection closes without a
    // response. One connection serves one request.
    co_await asio::async_read_until(socket, asio::dynamic_buffer(request, 64 << 10), "\r\n\r\n",
                                    use_awaitable);
    std::string response = side.Respond(request);
    co_await asio::async_write(socket, asio::buffer(response), use_awaitable);
    socket.shutdown(tcp::socket::shutdown_send);
    co_await socket.async_read_some(asio::buffer(request), use_awaitable);  // until the client has closed
  } catch (const std::exception&) {
  }
}

}  // namespace

struct PracticeServer::Inside {
  // The second link asks for port 0 and gets a free one from the system, so side takes the real
  // ports from the acceptors, which must be declared before it.
  explicit Inside(const Settings& settings)
      : world(settings.data.empty() ? settings.data : settings.data / "players.db", settings.root,
              settings.seed),
        link(io, {asio::ip::address_v4::loopback(), uint16_t(settings.port)}),
        secondLink(io, {asio::ip::address_v4::loopback(), 0}),
        http(io, {asio::ip::address_v4::loopback(), uint16_t(settings.http)}),
        side(settings.root, link.local_endpoint().port(), secondLink.local_endpoint().port(),
             http.local_endpoint().port()),
        encrypted(!settings.certificate.empty()) {
    if (encrypted) {
      context->use_certificate_chain(asio::buffer(settings.certificate));
      context->use_private_key(asio::buffer(settings.key), asio::ssl::context::pem);
    }
    side.onPost = [this](auto& path, auto fields) {
      Till::OnPost(world, path, std::move(fields));
      stirred = true;
    };
    world.after = [this](auto delay, auto task) { Schedule(delay, std::move(task)); };
    asio::co_spawn(io, AcceptLinks(link, "1"), asio::detached);
    asio::co_spawn(io, AcceptLinks(secondLink, "2"), asio::detached);
    asio::co_spawn(io, AcceptRequests(), asio::detached);
    // Comes last: the coroutines spawned above begin only with run(), when everything is built.
    thread = std::thread([this] { io.run(); });
  }
  ~Inside() {
    // The thread must have ended before the members it uses are destroyed.
    io.stop();
    thread.join();
  }

  void Schedule(std::chrono::milliseconds delay, std::function<void()> task) {
    agenda.emplace(WallClock::Elapsed() + delay, std::move(task));
    nextDue = agenda.begin()->first;
    // Stepped time doesn't pass by itself, so a timer would be of no use; CatchUp runs the task.
    if (WallClock::IsStepped()) return;
    auto timer = std::make_shared<asio::steady_timer>(io, delay);
    // The handler holds the timer, which would be cancelled if it were destroyed at the end of
    // this function.
    timer->async_wait([this, timer](std::error_code) { RunDue(); });
  }
  void RunDue() {
    while (!agenda.empty() && agenda.begin()->first <= WallClock::Elapsed())
      agenda.extract(agenda.begin()).mapped()();
    nextDue = agenda.empty() ? WallClock::Duration::max() : agenda.begin()->first;
  }

  asio::awaitable<void> AcceptLinks(tcp::acceptor& port, std::string instance) {
    while (true) {
      auto connection =
          std::make_shared<Connection>(world, co_await port.async_accept(use_awaitable), context, spoiler);
      connection->instance = instance;
      asio::co_spawn(io, Connection::Serve(connection, encrypted), asio::detached);
    }
  }
  asio::awaitable<void> AcceptRequests() {
    while (true)
      asio::co_spawn(io, ServeHttp(co_await http.async_accept(use_awaitable), side), asio::detached);
  }

  // Declared before io and so destroyed after it, since the coroutines and handlers that io still
  // holds refer to the world and the spoiler.
  World world;
  std::optional<Spoiler> spoiler;
  asio::io_context io{1};
  Context context = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_server);
  tcp::acceptor link, secondLink, http;
  HttpSide side;
  bool encrypted;
  std::multimap<WallClock::Duration, std::function<void()>> agenda;
  // Atomic, because CatchUp reads it on the caller's thread.
  std::atomic<WallClock::Duration> nextDue = WallClock::Duration::max();
  std::atomic<bool> stirred = false;  // something has happened that no client asked for
  std::thread thread;
};

PracticeServer::PracticeServer(const Settings& settings) {
  if (!settings.data.empty()) std::filesystem::create_directories(settings.data);
  inside = std::make_unique<Inside>(settings);
}
// Stands here because the unique_ptr needs the whole of Inside to delete it.
PracticeServer::~PracticeServer() = default;

int PracticeServer::Port(int instance) const {
  return (instance == 2 ? inside->secondLink : inside->link).local_endpoint().port();
}
int PracticeServer::HttpPort() const { return inside->http.local_endpoint().port(); }

// The caller waits, so the task may refer to its local variables. Called on the io thread itself,
// this would wait forever.
void PracticeServer::Do(const std::function<void(World&)>& task) {
  std::promise<void> done;
  asio::post(inside->io, [&] {
    task(inside->world);
    done.set_value();
  });
  done.get_future().wait();
  inside->stirred = true;
}

void PracticeServer::Spoil(unsigned seed) {
  Do([&](World&) { inside->spoiler.emplace(seed); });
}

// Tells whether something has stirred since the last call, and resets that. Tasks run here count
// too, because they go through Do.
bool PracticeServer::CatchUp() {
  if (inside->nextDue.load() <= WallClock::Elapsed()) Do([this](World&) { inside->RunDue(); });
  return inside->stirred.exchange(false);
}

}  // namespace practice
