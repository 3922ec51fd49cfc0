# Sourced by ./play, ./test, scripts/players and .ci/run: finds the system libraries that drawing needs on Linux, installs what is missing
# where it may, and otherwise names it.

have_library() { ldconfig -p 2>/dev/null | grep -q "$1"; }

# need PACKAGE LIBRARY... : remembers the package when one of its libraries is missing
missing=()
need() {
  local package=$1 library
  shift
  for library in "$@"; do
    have_library "$library" || { missing+=("$package"); return; }
  done
}

install_missing() {
  [ ${#missing[@]} -gt 0 ] || return 0
  local run=()
  if ! command -v apt-get >/dev/null; then
    echo "These Debian packages, or your system's counterparts, are missing: ${missing[*]}" >&2
    return 0
  fi
  if [ "$(id -u)" -ne 0 ]; then
    if sudo -n true 2>/dev/null; then run=(sudo)
    else
      echo "Packages are missing. Install them with: sudo apt-get install ${missing[*]}" >&2
      return 0
    fi
  fi
  echo "Installing ${missing[*]}" >&2
  { "${run[@]}" apt-get update -qq && "${run[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"; } >/dev/null 2>&1 ||
    echo "That failed. Install them by hand: apt-get install ${missing[*]}" >&2
  missing=()
}

need_drawing() {
  [ "$(uname -s)" = Linux ] || return 0
  need libgl1 libGL.so.1
  need libegl1 libEGL.so.1
}

need_window() {
  [ "$(uname -s)" = Linux ] || return 0
  need libxi6 libXi.so.6
  need libxcursor1 libXcursor.so.1
  need libxrandr2 libXrandr.so.2
  need libxfixes3 libXfixes.so.3
  need libxss1 libXss.so.1
  need libasound2 libasound.so.2
}

need_sdk() {
  command -v dotnet >/dev/null && return 0
  echo "The .NET SDK 10 is missing: https://dotnet.microsoft.com/download" >&2
  exit 1
}
