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
  local installed missing apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600)
  if ! command -v dpkg-query > /dev/null; then
    echo "This is no Debian system: the libraries of tools/setup.sh must be there already." >&2
    return
  fi
  installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${packages[@]}" 2> /dev/null || true)
  missing=$(printf 'installed %s\n' "${packages[@]}" | grep -vxF -f <(echo "$installed") | cut -d' ' -f2 || true)
  [ -n "$missing" ] || return 0

  if [ "$(id -u)" != 0 ]; then
    if ! sudo -n true 2> /dev/null; then
      echo "Some packages are missing, and only root may install them. Run this once, then try again:" >&2
      echo "  sudo apt-get install" $missing >&2
      exit 1
    fi
    apt=(sudo -n "${apt[@]}")
  fi
  echo "Installing" $missing
  mkdir -p build
  # A package list that can't be reached may not be one that we need: the installation decides.
  if ! { "${apt[@]}" update || true; "${apt[@]}" install -y --no-install-recommends $missing; } \
       < /dev/null > build/install.log 2>&1; then
    tail -n 20 build/install.log >&2
    echo "The packages could not be installed: see build/install.log" >&2
    exit 1
  fi
}

# build FOLDER [CMake options…]: one moving line in a terminal, elsewhere only what went wrong.
build() {
  local folder=$1 quiet=--quiet
  shift
  [ ! -t 1 ] || quiet=
  install_missing
  echo "Building $folder"
  mkdir -p "$folder"
  if ! cmake -S . -B "$folder" -G Ninja "$@" > "$folder/configure.log" 2>&1; then
    cat "$folder/configure.log" >&2
    exit 1
  fi
  ninja -C "$folder" $quiet
}
