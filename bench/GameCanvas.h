/*
 * Gives benchmarks a scene built from nothing, so that no run inherits objects from the one
 * before. Begin resets the scene first and then adds camera, canvas, language and hero, since a
 * later reset would take the new objects away.
 */
#pragma once
#include "data/language/Language.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "engine/system/Screen.h"
#include "engine/ui/StageCanvas.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/WindowGenerator.h"

// Begin doesn't set this back, so it adds up over all runs in a process.
inline int layoutsRead = 0;

// A fresh canvas with the game's windows, and a hero of the sample world.
inline stelmaran::WindowGenerator& Begin() {
  using namespace engine;
  Scene::Reset();
  Layout::load = [](std::string_view path) {
    ++layoutsRead;
    return Resources::Instance().Read(ResourceType::Layout, path);
  };
  Layout::UseTheme("ui/theme");
  Screen::SetSize({800, 480});
  Object::New("UICamera")->Add<Camera>();
  Object* canvas = Object::New("Canvas");
  canvas->Add<Canvas>();
  canvas->Add<StageCanvas>();
  stelmaran::Language::Init(*stelmaran::Language::LoadLangFromDLC(false));
  PlaySampleHero();
  return *canvas->Add<stelmaran::WindowGenerator>();
}
