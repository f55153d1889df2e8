#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "ServiceBook.xml": what can be bought besides items: refills, a new name, help with a capture.
struct ServiceBookData : BaseBook {
  struct Service : BaseBookItem {
    int value = 0;
    RawText visible;
    MEMBERS_OF(Service, BaseBookItem, value, visible)
  };

  RawList<Service> lstService;
  MEMBERS(ServiceBookData, (lstService, "services/service"))
};

}  // namespace stelmaran
