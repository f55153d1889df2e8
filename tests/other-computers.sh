#!/bin/bash
# What other computers bring along doesn't end the build: a compiler of the shell's own, two who begin at once, a
# checkout that moves, updated libraries and another user.
set -e
top=$PWD
cd "$(mktemp -d)"
trap "rm -rf '$PWD'" EXIT
chmod 755 .
mkdir -p first/{src,library,tools}
cd first
cp -r "$top/cmake" .
cp "$top/tools/setup.sh" tools
cat > CMakeLists.txt << 'END'
cmake_minimum_required(VERSION 3.25)
if(NOT CMAKE_CXX_COMPILER AND NOT DEFINED ENV{CXX})
  set(CMAKE_CXX_COMPILER clang++-19)
endif()
project(tiny LANGUAGES CXX)
if(EXISTS ${CMAKE_BINARY_DIR}/busy)
  message(FATAL_ERROR "Another one is at work here")
endif()
file(TOUCH ${CMAKE_BINARY_DIR}/busy)
execute_process(COMMAND sleep 0.5)
file(REMOVE ${CMAKE_BINARY_DIR}/busy)
include(cmake/Build.cmake)
add_library(libraries INTERFACE)
target_include_directories(libraries INTERFACE src)
target_include_directories(libraries SYSTEM INTERFACE library)
add_precompiled(common Precompiled)
add_program(tiny src/main.cpp)
END
echo '#include <library.h>' > src/Precompiled.h
touch src/Precompiled.cpp
echo 'int main() { return release; }' > src/main.cpp

release() {  # of the library, whose header is as old as the package
  echo "constexpr int release = $1;" > library/library.h
  touch -d 2020-01-01 library/library.h
  eval "dpkg-query() { echo 'library-dev $1'; }"
}
works() {
  local result=0
  build build/tiny > log 2>&1 || { cat log; exit 1; }
  build/tiny/tiny || result=$?
  [ $result = "$1" ]
}

. tools/setup.sh
install_missing() { :; }
export CCACHE_DIR=$PWD/cache
if command -v clang++-19 > /dev/null; then export CXX=false; fi
release 7
build build/tiny > /dev/null &
works 7
wait $!
release 10
works 10
mv ../first ../second
cd ../second
works 10

[ "$(id -u)" = 0 ] || exit 0  # only root can be another user, too
! setpriv --reuid 65534 --regid 65534 --clear-groups bash -c '. tools/setup.sh; build build/tiny' 2> log
grep -q "Another user has built here" log
