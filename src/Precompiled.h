// What most files of the game include; compiled once. A change in any of these compiles everything anew, as
// it nearly would without this file: only what a third of the game needs belongs here.
#include "Models.h"
// The headers below count on it.
#include "audio/AudioManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clock.h"
#include "engine/text/InputField.h"
#include "engine/ui/Image.h"
#include "engine/ui/list/List.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"
