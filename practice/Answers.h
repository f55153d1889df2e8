#pragma once
#include "practice/Refusal.h"
#include "practice/World.h"

namespace practice {

// What goes back to the client: an object, "err0", or nothing at all.
using Reply = std::optional<ServerObject>;
using Answer = std::function<Reply(Session&, const ServerObject& request)>;

Reply Refuse(int error);  // an ErrorCode, a Refusal or a BrawlError

// The answers of one request area, or of one room protocol. Each file in areas/ adds its own:
//   const Answers friends(ServerExtension::FRIEND_DALC, {{FriendDALC::FRIEND_REMOVE, RemoveFriend}, ...});
// An action without an answer is refused, so the client never waits in vain.
class Answers {
 public:
  Answers(int area, std::initializer_list<std::pair<int, Answer>> answers);
  Answers(std::string_view command, std::initializer_list<std::pair<int, Answer>> answers);
  // Sees every request of the areas before its answer, and may refuse it.
  struct Gate {
    explicit Gate(Answer check);
  };
  static Reply To(Session& session, std::string_view command, const ServerObject& request);
  static Reply To(Session& session, int area, int action, ServerObject keys = {});  // of a request area
};

}  // namespace practice
