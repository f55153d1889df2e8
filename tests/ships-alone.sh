#!/bin/sh
# What ships leaves the practice server at home.
set -e
build=$(mktemp -d)
trap 'rm -r "$build"' EXIT
cmake -S . -B "$build" -G Ninja -DSAMPLES=OFF > /dev/null
ninja -C "$build" -t query stelmaran > "$build/parts"
grep -q engine.dir "$build/parts"
! grep practice.dir "$build/parts"
