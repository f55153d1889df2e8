#pragma once

namespace stelmaran {
class Character;
}

// The veteran of the sample accounts is the hero who plays, with two sets of gear. No server is there.
stelmaran::Character& PlayVeteran();
