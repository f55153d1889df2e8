/*
 * Tells which kinds of pointer events an object wants, and passes each event on to the handler
 * from the layout and then to the listeners in code. The kinds are worked out anew on every call,
 * so a listener added or removed later counts from the next call on.
 */
#include "engine/ui/PointerTrigger.h"

namespace engine {

int PointerTrigger::Takes() const {
  // Pairs share a kind: whoever wants only `enter` takes Hover, and so `exit` as well.
  struct Use {
    int kind;
    const Listeners& listeners;
    const Handler& handler;
  } uses[] = {{Hover, enter, onEnter}, {Hover, exit, onExit},         {Press, down, onDown},
              {Press, up, onUp},       {Click, click, onClick},       {Drag, beginDrag, onBeginDrag},
              {Drag, drag, onDrag},    {Drag, endDrag, onEndDrag},    {Drop, drop, onDrop},
              {Wheel, wheel, onWheel}, {Selection, select, onSelect}, {Selection, deselect, onDeselect}};
  int kinds = 0;
  for (auto& use : uses)
    if (use.handler || use.listeners.HasListeners()) kinds |= use.kind;
  return kinds;
}

void PointerTrigger::Raise(const Listeners& listeners, const Handler& handler, const PointerEvent& event) {
  Raise(listeners, handler, event, object());
}
void PointerTrigger::Raise(const Listeners& listeners, const Handler& handler, const PointerEvent& event,
                           const Argument& argument) {
  handler(argument);
  listeners.Raise(event);
}

}  // namespace engine
