#!/bin/bash
# tools/roam.sh GAME FIRST-SEED LAST-SEED STEPS [--spoil | --withhold | --refuse]
# Lets the random player play each seed, JOBS at a time, and tells the faults and which windows nobody saw. With
# an option three seeds in four set out along a walk. Fails on a fault, and without an option also when less than nine in
# ten of the windows were seen.
cd "$(dirname "$0")/.." || exit 1
[ $# -ge 4 ] || { sed -n '2,5s/^# //p' "$0"; exit 2; }
export game=$1 steps=$4 spoil=$5 logs=build/roams${5#-}
# The driver leaks; the rest halves the sanitizer's share.
export ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=32:max_malloc_fill_size=0:malloc_context_size=12
rm -rf $logs && mkdir -p $logs

play() {
  local seed=$1 first=() walks
  mapfile -t walks < <(grep -l '^server start' tests/walks/*.walk)
  [ "$spoil" ] && ((seed % 4)) && first=(--first "${walks[(seed - seed / 4) % ${#walks[@]}]}")
  "$game" --headless --roam "$seed" --steps "$steps" $spoil "${first[@]}" > "$logs/$seed.log" 2>&1 && return
  echo "seed $seed ${first[1]}: $(grep -a -m1 -E 'runtime error|ERROR: |Assertion|FAULT' "$logs/$seed.log" | cut -c1-200)"
  return 1
}
export -f play
seq "$2" "$3" | xargs -P "${JOBS:-$(nproc)}" -I{} bash -c 'play {}' 2> /dev/null
faulty=$?

named() { grep -ah "^$1:" $logs/*.log | tr ' ' '\n' | grep -v -e : -e '^$' | sort -u; }
reachable() { grep -vxFf <(sed 's/ *#.*//' tests/walks/unreachable.txt); }
seen=$(named Seen | reachable)
unseen=$(comm -13 <(named Seen) <(named Unseen) | reachable)
count=$(wc -w <<< "$seen")
all=$((count + $(wc -w <<< "$unseen")))
echo "Seen: $count of $all windows. The logs are in $logs. Unseen:" $unseen
[ $faulty = 0 ] && { [ "$spoil" ] || ((10 * count >= 9 * all)); }
