#pragma once

// Of the server that the walk has started.
int PracticePort();
// Between two frames: the server does what is due, and on a stepped clock it hears and answers the client.
void KeepServerInStep();
void ClosePracticeServer();  // before the program ends, while all that it uses is there
