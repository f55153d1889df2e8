#pragma once
#include "core/CoroutineTimer.h"
#include "session/ProjectContext.h"

namespace stelmaran {

// Duels between two players and the rooms of brawls, also across the instances of the server.
class ProjectDuels : public virtual ProjectContext {
 public:
  void OnDuelTarget(const ServerObject& push);
  void OnDuelSource(const ServerObject& push);

  void DoDuelSend(int charID, bool online);
  void DoDuelAccept(int charID);
  void DoDuelDecline(int charID, bool showOverlay = true);
  void DoDuelCancel(int charID);
  void DoDuelGetServerInstance(int charID);  // and change to it; gives up after ten seconds

  void OnBrawlBegin(const ServerObject& push);  // which has cost its fee
  void DoBrawlJoin(int index, bool invited);
  void DoBrawlRejoin();
  bool busy() const;  // in a fight, or about to be

 private:
  void DoDuelServerChangeConfirm(int charID);
  void CancelDuelGetServerInstance();
  void OnDuelGetServerInstance(const DALCEvent& event);
  void ShowPlayerOffline();
  void ShowRoom(const ServerObject& reply);

  CoroutineTimer::Handle duelTimer = 0;
  int soughtCharID = 0;  // while it runs
};

}  // namespace stelmaran
