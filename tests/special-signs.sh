#!/bin/bash
# Below a folder with spaces and other signs in its name all is built as elsewhere, without a complaint.
set -e
cmake=$PWD/cmake
cd "$(mktemp -d)"
trap 'rm -r "$PWD"' EXIT
export CCACHE_DIR=$PWD/cache
mkdir -p "a copy (c++)/src/game/model"
cd "a copy (c++)"
cp -r "$cmake" .
cat > CMakeLists.txt << 'END'
cmake_minimum_required(VERSION 3.25)
project(tiny LANGUAGES CXX)
include(cmake/Build.cmake)
add_library(libraries INTERFACE)
target_include_directories(libraries INTERFACE src)
add_precompiled(common Precompiled)
add_folder(game src/game EXCEPT model)
add_program(tiny src/main.cpp game)
END
touch src/Precompiled.{h,cpp}
echo 'int answer = 42;' > src/game/Game.cpp
echo '#error "This is another target"' > src/game/model/Model.cpp
echo 'extern int answer; int main() { return answer != 42; }' > src/main.cpp
cmake -S . -B build -G Ninja > log || { cat log; exit 1; }
[ -z "$(ninja -C build --quiet 2>&1 | tee /dev/stderr)" ]
build/tiny
