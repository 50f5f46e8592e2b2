#!/usr/bin/env bash
# Runs all tests, which are built, side by side. Says which fail; the last line sums them up.
set -uo pipefail
cd "$(dirname "$0")/.." || exit 1
results=$(mktemp -d)
trap 'rm -rf "$results"' EXIT

# run PROJECT PART OPTIONS: leaves a file with the numbers of the tests, or an empty one when their program breaks off.
run() {
    local result="$results/$1$2" started=$SECONDS
    touch "$result"
    "tests/$1.Tests/bin/Release/net10.0/Pimm.$1.Tests" -noColor -noLogo -reporter quiet -result-xml "$result" "${@:3}" 2>&1
    echo "$1$2: $(count total "$result") tests in $((SECONDS - started)) s"
}

# count WHAT FILES: adds up what the files say, such as passed="12".
count() { sed -n "s/.*<assembly [^>]* $1=\"\([0-9]*\)\".*/\1/p" "${@:2}" | awk '{ sum += $1 } END { print sum + 0 }'; }

for project in Content Engine LocalServer Room Shared; do
    run $project "" &
done

# A process holds one game at a time, so the game's tests are dealt out like cards to several: neighbours take alike long. They have half of
# the cores, and all other tests the rest: clients and servers that wait too long for each other hang up.
hands=$((($(getconf _NPROCESSORS_ONLN) + 1) / 2))
methods=$(tests/Game.Tests/bin/Release/net10.0/Pimm.Game.Tests -list methods -noColor -noLogo | grep '^Pimm')
for ((hand = 0; hand < hands; hand++)); do
    # Split on purpose: these are options.
    # shellcheck disable=SC2046
    run Game " $((hand + 1))" $(awk -v hand=$hand -v hands=$hands 'NR % hands == hand { print "-method", $0 }' <<<"$methods") &
done
wait

broken=$(grep -L '<assembly ' "$results"/* | wc -l)
failed=$(($(count failed "$results"/*) + $(count errors "$results"/*) + broken))
echo
echo "$(count passed "$results"/*) passed, $failed failed, $(count skipped "$results"/*) skipped"
[ "$failed" = 0 ]
