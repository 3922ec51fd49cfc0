# Sourced by ./play, ./serve and scripts/players.

# On a terminal, in place of what it said before; nowhere else.
say() { [ ! -t 2 ] || printf '\r\033[K%s' "$1" >&2; }

# build PROJECT : tells how far it is, and what went wrong
build() {
  local log status=0
  log=$(mktemp)
  [ -d artifacts/content ] || echo "The first start builds the program and makes its heroes, stages and sounds. That takes about two minutes." >&2
  say "Building ..."
  # Those who only play need no advice on the code, which takes a third of the time, and no compiler that stays in memory.
  dotnet build "$1" -c Release -p:RunAnalyzers=false -p:UseSharedCompilation=false -v minimal -nologo --tl:off 2>&1 | tee "$log" | while read -r line; do
    case $line in
      *" -> "*) say "Building: ${line%% -> *}" ;;
      *"Content: "*) say "Making heroes, stages and sounds: ${line##*Content: }" ;;
    esac
  done || status=$?
  say ""
  [ "$status" -eq 0 ] || cat "$log" >&2
  rm -f "$log"
  return "$status"
}
