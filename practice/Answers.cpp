#include "practice/Answers.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr std::string_view requestAreas = "ServerExtension";

using Table = std::map<std::pair<std::string, int>, Answer>;
Table& All() {
  static Table table;
  return table;
}

std::vector<Answer>& Gates() {
  static std::vector<Answer> gates;
  return gates;
}

void Add(const std::string& area, std::initializer_list<std::pair<int, Answer>> answers) {
  for (const auto& [action, answer] : answers) All()[{area, action}] = answer;
}

}  // namespace

Reply Refuse(int error) { return ServerObject{{ERROR_CODE, error}}; }

Answers::Answers(int area, std::initializer_list<std::pair<int, Answer>> answers) {
  Add(std::to_string(area), answers);
}
Answers::Answers(std::string_view command, std::initializer_list<std::pair<int, Answer>> answers) {
  Add(std::string(command), answers);
}

Answers::Gate::Gate(Answer check) { Gates().push_back(std::move(check)); }

Reply Answers::To(Session& session, std::string_view command, const ServerObject& request) {
  for (const auto& check : Gates())
    if (auto refusal = command == requestAreas ? check(session, request) : Reply()) return refusal;
  auto area = command == requestAreas ? std::to_string(request.GetInt(DALC_ID)) : std::string(command);
  if (area != command && session.world.RefusesNow(area, request.GetInt(ACTION_TYPE)))
    return Refuse(Refusal::NOT_ALLOWED);
  auto found = All().find({area, request.GetInt(ACTION_TYPE)});
  if (found == All().end()) {
    engine::Log::Warning(
        fmt::format("practice server: area {}, action {} has no answer", area, request.GetInt(ACTION_TYPE)));
    return Refuse(Refusal::NOT_ALLOWED);
  }
  try {
    return found->second(session, request);
  } catch (const std::exception& error) {
    engine::Log::Error(
        fmt::format("practice server: area {}, action {}: {}", area, found->first.second, error.what()));
    return Refuse(Refusal::NOT_ALLOWED);
  }
}

Reply Answers::To(Session& session, int area, int action, ServerObject keys) {
  return To(session, requestAreas, keys.Put(DALC_ID, area).Put(ACTION_TYPE, action));
}

}  // namespace practice
