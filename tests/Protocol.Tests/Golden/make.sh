#!/usr/bin/env bash
# Encodes every text file beside this script with protoc, a foreign encoder: NAME-any.txt holds a record of the type NAME.
# usage: make.sh PROTOC   (the package Grpc.Tools, which the benchmarks use, brings one)
set -euo pipefail
[ $# -eq 1 ] || { sed -n '2,3s/^# //p' "$0" >&2; exit 1; }
cd "$(dirname "$0")"
schema=../../../src/Protocol/schema
mapfile -t files < <(cd "$schema" && find . -name '*.proto' | sed 's|^\./||' | sort)
for text in *.txt; do
  type=${text%.txt}
  "$1" -I "$schema" --encode="${type%%-*}" "${files[@]}" < "$text" > "$type.bin"
done
