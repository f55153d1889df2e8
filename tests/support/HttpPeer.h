/*
 * Serves HTTP on a thread of its own: it accepts a connection, reads the request, writes the
 * answer and closes the socket as it leaves scope. The answer function runs on that thread, not on
 * the test's.
 */
#pragma once
#include <asio.hpp>
#include <thread>

// A web server on loopback for one test. What the answer function returns is sent as it is, then the
// connection ends.
class HttpPeer {
 public:
  using Answer = std::function<std::string(const std::string& request)>;

  // Port 0 lets the system choose a free port, which Url reads back.
  explicit HttpPeer(Answer answer)
      : acceptor(io, {asio::ip::address_v4::loopback(), 0}), thread([this, answer = std::move(answer)] {
          while (true) {
            asio::ip::tcp::socket socket(io);
            asio::error_code error;
            acceptor.accept(socket, error);
            if (error || stopping) return;
            if (auto request = Read(socket); !request.empty())
              asio::write(socket, asio::buffer(answer(request)), error);
          }
        }) {}
  ~HttpPeer() {
    stopping = true;
    asio::error_code error;
    // The thread blocks in accept, so stopping must be set before this connection lets it go on to
    // the check.
    asio::ip::tcp::socket(io).connect(acceptor.local_endpoint(), error);  // wakes it
    thread.join();
  }

  std::string Url(const std::string& path) const {
    return fmt::format("http://127.0.0.1:{}{}", acceptor.local_endpoint().port(), path);
  }

  static std::string Ok(const std::string& body, const std::string& headers = "") {
    return fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n{}\r\n{}", body.size(), headers, body);
  }

 private:
  static std::string Read(asio::ip::tcp::socket& socket) {
    std::string request;
    asio::error_code error;
    size_t head = asio::read_until(socket, asio::dynamic_buffer(request), "\r\n\r\n", error);
    size_t length = request.find("Content-Length: ");
    if (length != request.npos) {
      // Part of the body may have come with the head: with a head of 60 bytes, a length of 10 and
      // 64 bytes read, 6 are missing.
      size_t missing = head + std::stoul(request.substr(length + 16)) - request.size();
      asio::read(socket, asio::dynamic_buffer(request), asio::transfer_exactly(missing), error);
    }
    return request;
  }

  asio::io_context io;
  asio::ip::tcp::acceptor acceptor;
  std::atomic<bool> stopping = false;
  // Declared last, since it starts in the initializer list and uses the members above.
  std::thread thread;
};
