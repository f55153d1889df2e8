#pragma once
#include "data/XMLBook.h"

namespace stelmaran {

// The raw records of the documents, at once. Throws a DataError that names the document.
Books ReadAll(std::vector<XMLBook::Document> documents);

}  // namespace stelmaran
