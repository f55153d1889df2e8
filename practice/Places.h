#pragma once
#include <string>

namespace practice {

// Places are drawn as text in "InstanceBook.xml": a letter of <ground> is a tile of 96 × 96, which the art's
// manifest knows too, and `at` and `blocks` of an object count in such tiles, from the upper left to its
// lower left corner. The game wants masks of small tiles and the numbers of these: this turns one into the
// other. Throws a std::runtime_error when a part of a place can't be reached.
std::string ExpandPlaces(const std::string& book);

}  // namespace practice
