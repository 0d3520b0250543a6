#!/usr/bin/env bash
# Plays the game and makes the picture on the front page, screenshots.jpg.
set -euo pipefail
cd "$(dirname "$0")"
. ../setup.sh
install_packages
build debug glintmere screenshots

shots=$(mktemp -d)
trap 'rm -r "$shots"' EXIT
"$root/build/debug/glintmere" --drive - --size 540x960 <<END
{"do":"wait","seconds":4}
{"do":"tutorials","on":false}
{"do":"tap","on":"BtnOk"}
{"do":"wait","seconds":2}
{"do":"player","levels":14,"coins":2450,"gems":38,"lives":5,"boosters":3}
{"do":"goto","screen":"Homescreen"}
{"do":"until","is":"screen:Homescreen"}
{"do":"wait","seconds":8}
{"do":"screenshot","file":"$shots/popup.png"}
{"do":"tap","on":"BtnClose"}
{"do":"wait","seconds":5}
{"do":"screenshot","file":"$shots/home.png"}
{"do":"tap","on":"BtnPlay"}
{"do":"wait","seconds":2}
{"do":"tap","on":"BtnOk"}
{"do":"until","is":"screen:M3"}
{"do":"until","is":"stable"}
{"do":"wait","seconds":2}
{"do":"screenshot","file":"$shots/level.png"}
END
"$root/build/debug/tools/screenshots" screenshots.jpg "$shots"/{home,level,popup}.png
