#pragma once

// Puts stand-ins in the place of a phone's services: an account that is Mara's, a store whose money is
// pretend, the publisher's service that brings its receipts to the practice server, videos and an offerwall.
// Before the start.
void UsePretendPhone();
