#!/bin/bash
# Compiles each source of the given folders by itself: the build puts about eight into one unit, where one may live on
# its neighbours' includes. Without a folder it takes those that the last commit has changed. It needs build/test.
#   tools/alone.sh src/session src/world/town
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

folders=("$@")
if ((!$#)); then
  git rev-parse --quiet --verify HEAD~1 > /dev/null || exit 0  # a checkout without its history
  mapfile -t folders < <(git diff --name-only HEAD~1 -- src practice | grep -E '\.(cpp|h)$' | xargs -r dirname | sort -u)
fi

compile() {
  local unit command source=$PWD/$1
  unit=$(grep -lF "#include \"$1\"" build/test/units/*.cpp) || return 0  # it stands alone already, or is gone
  command=$(grep -F "$unit" build/test/compile_commands.json | sed -n 's/\\"/"/g; s/^ *"command": "\(.*\) -c .*/\1/p')
  (cd build/test && eval "$command -fsyntax-only \"\$source\"") || { echo "$1 doesn't compile alone" >&2; return 1; }
}
export -f compile
for folder in "${folders[@]}"; do
  if [[ -d $folder ]]; then find "$folder" -maxdepth 1 -name '*.cpp'; fi
done | sort -u | xargs -r -P "$(nproc)" -I {} bash -c 'compile {}'
