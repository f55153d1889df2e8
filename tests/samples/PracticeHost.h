#pragma once

// Of the server that the walk has started.
int PracticePort();
