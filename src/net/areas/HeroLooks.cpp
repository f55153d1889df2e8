/*
 * Packs a hero's name, gender flag, hair and colors under the character keys, ready for more
 * parameters to be added.
 */
#include "net/areas/HeroLooks.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

ServerObject HeroLooks::toServerObject() const {
  return {{CHARACTER_NAME, name},
          {CHARACTER_GENDER, genderMale},
          {CHARACTER_HAIR, hairID},
          {CHARACTER_HAIR_COLOR, hairColorID},
          {CHARACTER_SKIN_COLOR, skinColorID}};
}

}  // namespace stelmaran
