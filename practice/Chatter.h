#pragma once
#include "practice/Answers.h"

// How lines of the chat travel, and what the folk add to them. They take turns, and leave the world's luck
// alone.
namespace practice::Chatter {

ServerObject Line(const ServerObject& hero, const std::string& text);
// Each returns the line, and leaves out its speaker, who gets it as the reply.
ServerObject Say(World& world, const ServerObject& hero, int channel, const std::string& text);
ServerObject SayInGuild(World& world, const ServerObject& hero, int guild, const std::string& text);
ServerObject Whisper(World& world, const ServerObject& hero, int to, const std::string& text);
std::vector<ServerObject> GuildHistory(World& world, int guild);

std::string MuteName(int hero);  // of its record
int64_t MutedSeconds(World& world, int hero);
Answer UnlessMuted(Answer speak);

void Wake(World& world);  // the folk talk, come and go for as long as a player is there
// One of the folk has a word for that hero in a moment.
void AnswerInChannel(World& world, const ServerObject& hero);
void AnswerInGuild(World& world, const ServerObject& hero, int guild);
void AnswerWhisper(World& world, const ServerObject& hero, int folk);

}  // namespace practice::Chatter
