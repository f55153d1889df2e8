# Read by ./play and ./test: installs the Debian packages that are missing, and builds.

packages=(
  build-essential clang-19 libclang-rt-19-dev cmake ninja-build ccache mold pkg-config
  libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev libgles-dev libegl-dev libgl1-mesa-dri
  libfreetype-dev libharfbuzz-dev libicu-dev fonts-noto-core fonts-droid-fallback fonts-nanum
  libfmt-dev libpugixml-dev nlohmann-json3-dev zlib1g-dev
  libasio-dev libssl-dev libcurl4-openssl-dev libsqlite3-dev
  libgtest-dev libgmock-dev libbenchmark-dev libmsgpack-cxx-dev
)

install_missing() {
  local installed missing as_root=()
  if ! command -v dpkg-query > /dev/null; then
    echo "This is no Debian system: the libraries of tools/setup.sh must be there already." >&2
    return
  fi
  installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${packages[@]}" 2> /dev/null || true)
  missing=$(printf 'installed %s\n' "${packages[@]}" | grep -vxF -f <(echo "$installed") | cut -d' ' -f2 || true)
  [ -n "$missing" ] || return 0

  [ "$(id -u)" = 0 ] || as_root=(sudo -p 'Installing packages needs your password: ')
  echo "Installing" $missing
  mkdir -p build
  # In one go, since sudo may ask for the password each time. A package list that can't be reached may not be one that
  # we need: the installation decides.
  if ! "${as_root[@]}" sh -c '
      apt="env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600"
      $apt update
      $apt install -y --no-install-recommends "$@"' sh $missing < /dev/null > build/install.log 2>&1; then
    tail -n 20 build/install.log >&2
    echo "The packages could not be installed. Once root has done it, try again:" >&2
    echo "  apt-get install --no-install-recommends" $missing >&2
    exit 1
  fi
}

# await LOCK: of those who came at once, one goes on.
await() { flock -n "$1" || { echo "Waiting for another build" && flock "$1"; }; }

# build FOLDER [CMake options…]: one moving line in a terminal, elsewhere only what went wrong.
build() (
  folder=$1 quiet=--quiet fresh=
  shift
  [ ! -t 1 ] || quiet=
  # What vanishes under our eyes, beside another build, has no links any more.
  if [ -n "$(find build ! -user "$(id -u)" ! -type l ! -writable -links +0 -print -quit 2> /dev/null)" ]; then
    echo "Another user has built here. To take over: sudo chown -R $(id -un) build" >&2
    exit 1
  fi
  mkdir -p "$folder"
  # One installs at a time, and one builds in each folder.
  exec 8> build/lock 9> "$folder/lock"
  await 8
  install_missing 8>&- 9>&-
  flock -u 8
  echo "Building $folder"
  await 9

  # A compiler that the shell prefers wouldn't know our flags.
  if command -v clang++-19 > /dev/null; then unset CXX; fi
  # All is built anew, mostly out of the compiler cache, when the checkout has moved or a library was updated: the new
  # headers bring old times along, by which what was made of the former ones would stay.
  state=$(pwd -P; dpkg-query -W '*-dev' 2> /dev/null || true)
  [ "$state" = "$(cat "$folder/state" 2> /dev/null)" ] || fresh=--fresh
  if ! cmake $fresh -S . -B "$folder" -G Ninja "$@" > "$folder/configure.log" 2>&1; then
    cat "$folder/configure.log" >&2
    exit 1
  fi
  echo "$state" > "$folder/state"
  ninja -C "$folder" $quiet
)
