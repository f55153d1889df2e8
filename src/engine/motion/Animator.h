#pragma once
#include <map>

#include "engine/motion/AnimatorController.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays clips on its object and those below. A clip's events call the operations of that name of the
// components on the same object; whatever such a handler does to its animator (stop, play another clip,
// destroy) counts at once.
class Animator : public Component {
 public:
  Animator();
  ~Animator() override;
  float speed = 1;  // 0 holds the pose, also one that Play just asked for

  // False when there is no such clip. Starting in the middle jumps over the events before.
  bool Play(std::string_view clip, float normalisedTime = 0);
  const Clip* clip() const { return playing.get(); }  // none before the first
  float normalisedTime() const { return playing && playing->length > 0 ? time / playing->length : 0; }

  // What the controller's changes and speeds ask for. A trigger is a bool that the change it causes takes
  // back.
  void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
  void SetTrigger(std::string_view name);
  void SetFloat(std::string_view name, float value);
  float GetFloat(std::string_view name, float otherwise = 0) const;
  bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }

  const AnimatorControllerRef& controller() const { return control; }
  void SetController(AnimatorControllerRef controller);  // starts its first clip

  void ReadElement(const pugi::xml_node& element) override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

 private:
  struct Parameter {
    float value = 0;
    bool trigger = false;
  };
  struct Binding;  // a track and what it moves

  void Start(ClipRef clip, float normalisedTime);
  void Step();
  void ShowPose();
  void FollowChanges();
  void Advance(float seconds);
  void Fire(const ClipEvent& event);
  void Bind();    // once for each clip, not for each frame
  void Unbind();  // everything back to where it was before the clip

  AnimatorControllerRef control;
  ClipRef playing;
  float time = 0, shown = -1;  // of the clip, and of the pose that is shown
  size_t nextEvent = 0;
  int64_t startedIn = 0;  // the frame
  int starts = 0;         // tells whether a handler played another clip
  std::map<std::string, Parameter, std::less<>> parameters;
  std::vector<Binding> bindings;
  bool bound = false;  // they are those of the clip that plays

  COMPONENT(Animator, Component, speed, (control, "controller"))
};

}  // namespace engine
