# Sourced by ./play, ./test and .ci/run: installs what is missing on a Debian machine and builds.
# All messages go to standard error, so that standard output belongs to the program.

packages=(
    g++ cmake ninja-build ccache mold pkg-config python3  # to build with
    libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri    # window, sound, drawing
    libdecor-0-plugin-1-cairo                             # the window's title bar on some Wayland desktops
    libbox2d-dev libsqlite3-dev libcurl4-openssl-dev libbrotli-dev libpng-dev zlib1g-dev nlohmann-json3-dev
    librsvg2-dev libfreetype-dev libharfbuzz-dev fonts-quicksand  # pictures and letters, made by the build
)

# install_missing [PACKAGE...]: what the program is built with, and these.
install_missing()
{
    local missing=() package
    for package in "${packages[@]}" "$@"; do
        [[ -e /var/lib/dpkg/info/$package.list || -e /var/lib/dpkg/info/$package:$(dpkg --print-architecture).list ]] ||
            missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    echo "Installing what Lumidor is built with: ${missing[*]}" >&2
    # A broken source that has none of these fails only the update.
    local install="apt-get update -qq; apt-get install -y -qq --no-install-recommends ${missing[*]}" root=
    ((EUID == 0)) || root=sudo
    $root env DEBIAN_FRONTEND=noninteractive sh -c "$install" >&2 && return
    echo "They are still missing. To install them by hand, run as root: $install" >&2
    return 1
}

# LUMIDOR_GAMES="ring_sort water_sort" builds only these games, in folders of their own and with few jobs, so
# that several people can work on one machine. LUMIDOR_JOBS sets the number of jobs.
read -ra games <<<"${LUMIDOR_GAMES:-}"
suffix=$(IFS=-; echo "${games[*]:+-${games[*]}}")
test_folder=build/test$suffix
release_folder=build/release$suffix
jobs=${LUMIDOR_JOBS:-$(if ((${#games[@]})); then echo 3; else nproc; fi)}

# Passes on ninja's lines, and tells now and then how far it is.
tell_progress()
{
    local line due=$((SECONDS + 15))
    while IFS= read -r line; do
        printf '%s\n' "$line"
        if ((SECONDS >= due)) && [[ $line =~ ^\[([0-9]+)/([0-9]+)\] ]]; then
            echo "${BASH_REMATCH[1]} of ${BASH_REMATCH[2]} steps are done." >&2
            due=$((SECONDS + 15))
        fi
    done
}

# build PRESET "TARGET...": a preset of CMakePresets.json, into build/PRESET with the games' suffix. Warnings are
# errors only where CMAKE_COMPILE_WARNING_AS_ERROR is set, as in CI: a newer compiler has new ones.
build()
(
    local folder=build/$1$suffix targets
    read -ra targets <<<"$2"
    mkdir -p "$folder"
    exec 9>"$folder/lock"
    flock 9
    local log=$folder/last-build.log
    local strict=${CMAKE_COMPILE_WARNING_AS_ERROR:-OFF}
    # CMake's files name the folder that they were made in: after a move or in a copy, they'd still build that one.
    [[ $(sed -n 's/^CMAKE_HOME_DIRECTORY:[^=]*=//p' "$folder/CMakeCache.txt" 2>/dev/null) -ef . ]] ||
        rm -rf "$folder"/{CMakeCache.txt,CMakeFiles,build.ninja}
    if [[ ! -e $folder/build.ninja ]] ||
        ! grep -q "^CMAKE_COMPILE_WARNING_AS_ERROR:.*=$strict\$" "$folder/CMakeCache.txt"; then
        cmake --preset "$1" -B "$folder" -DLUMIDOR_GAMES="${games[*]}" \
            -DCMAKE_COMPILE_WARNING_AS_ERROR="$strict" >"$log"
    fi
    local ninja=(ninja -C "$folder" -j "$jobs" -k 8 "${targets[@]}")
    if [[ -t 2 ]]; then
        "${ninja[@]}" >&2  # with its progress
    elif ! "${ninja[@]}" 2>&1 | tell_progress >"$log"; then
        grep -v -e '^\[' -e ' -MD -MT ' "$log" >&2  # the messages, without progress and command lines
        return 1
    fi
)
