#pragma once

namespace practice {
class World;
}

bool HasPracticeServer();
bool ServerSpoils();
bool ServerWithholds();  // what a reply has changed and nobody heard
bool ServerRefusesGear();
bool ServerRefusesCoins();
// Of the server that the walk has started.
int PracticePort(int instance = 1);
void InPracticeWorld(const std::function<void(practice::World&)>& task);
// Between two frames: the server does what is due, and on a stepped clock it hears and answers the client.
void KeepServerInStep();
void ClosePracticeServer();  // before the program ends, while all that it uses is there
