#!/bin/bash
# fetch.sh FOLDER: downloads two Debian packages and unpacks their pictures and sounds there. Installs nothing.
set -euo pipefail
mkdir -p "$1"
cd "$1"
exec 9> lock
flock 9  # two builds may come at once

apt() { apt-get -qq -o APT::Sandbox::User=root "$@"; }
download() {  # PACKAGE=VERSION
  apt download "$1" 2> /dev/null && return
  # This system's package lists may be missing or old, and only root may renew them; so these are our own.
  local own=(-o Dir::State::Lists=./lists)
  mkdir -p lists/partial
  apt "${own[@]}" update || true  # the one that can't be reached may not be ours
  apt "${own[@]}" download "$1"
}

fetch() {  # PACKAGE VERSION, then pairs: a folder inside the package, and the name it gets here
  local package=$1 version=$2
  shift 2
  [ ! -e "$package.done" ] || return 0
  echo "Fetching the art of $package"
  mkdir "$temp/$package"
  (cd "$temp/$package" && download "$package=$version")
  dpkg-deb -x "$temp/$package"/*.deb "$temp/$package"
  while [ $# -gt 0 ]; do
    rm -rf "$2"
    mv "$temp/$package/$1" "$2"
    shift 2
  done
  touch "$package.done"
}

temp=$(mktemp -d -p .)
trap 'rm -rf "$temp"' EXIT
# The table of sprites fits this version of the sheets.
fetch crawl-tiles-data '2:0.28*' usr/share/crawl/dat/tiles tiles
mods=usr/share/games/flare/mods/fantasycore
fetch flare-game '*' $mods/music music $mods/soundfx sounds
