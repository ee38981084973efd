# The shell part that ./test and ./play share. They run it in the repository's folder.

# Installs the packages of tools/packages.txt, and more that are named, unless they are there. Having looked, it looks again only
# when the list or the system's packages have changed.
install_packages() {
    local wanted missing root=() looked folder
    for folder in . build out; do
        [ ! -e "$folder" ] || [ -w "$folder" ] || {
            echo "The game is built and keeps its data in $PWD, but you cannot write to $(realpath "$folder")." >&2
            echo "Copy the folder to a place of your own, or make this one yours: sudo chown -R $(id -un) '$PWD'" >&2
            return 1
        }
    done
    looked=build/packages$(IFS=- && echo "${*:+-$*}")
    [ ! "$looked" -nt tools/packages.txt ] || [ ! "$looked" -nt /var/lib/dpkg/status ] || return 0
    mapfile -t wanted < <(grep -v '^#' tools/packages.txt)
    wanted+=("$@")
    mapfile -t missing < <(comm -23 <(printf '%s\n' "${wanted[@]}" | sort -u) \
        <(dpkg-query -W -f='${db:Status-Abbrev} ${Package}\n' "${wanted[@]}" 2>/dev/null | sed -n 's/^ii *//p' | sort -u))
    if [ ${#missing[@]} -eq 0 ]; then
        mkdir -p build && touch "$looked"
        return 0
    fi
    command -v apt-get >/dev/null || {
        echo "This system has no apt-get. The game is built on Debian 12, with the packages in tools/packages.txt." >&2
        return 1
    }
    if [ "$(id -u)" -ne 0 ]; then
        sudo true || {
            echo "Packages are missing, and only root can install them. Ask whoever may to run this, then try again:" >&2
            echo "apt-get install --no-install-recommends ${missing[*]}" >&2
            return 1
        }
        root=(sudo)
    fi
    echo "Installing ${#missing[@]} packages${root:+ with sudo}, which may take some minutes: ${missing[*]}"
    mkdir -p build
    "${root[@]}" apt-get update -qq 2>build/packages.log &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq --no-install-recommends "${missing[@]}" 2>>build/packages.log || {
        tail -n 3 build/packages.log >&2
        echo "The packages could not be installed. Look whether there is a network and room on the disk, then try again." >&2
        return 1
    }
}

# Whether the folder was configured where it lies. One that was copied or renamed would go on building what lies at the old place.
is_configured() {
    [ -e "$1/build.ninja" ] && [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt")" -ef . ]
}

# is_built FOLDER MARK TARGET...: whether these targets stand in the folder, and since MARK nothing has changed of which they are
# made. That takes a moment; ninja and the script of the content would take more than a second to find the same.
is_built() {
    local folder=$1 mark=$2 changed
    shift 2
    is_configured "$folder" && [ "$mark" -nt /var/lib/dpkg/status ] && (cd "$folder" && ls content world/content "$@" >/dev/null 2>&1) &&
        changed=$(find . "$folder/CMakeCache.txt" \( -path ./build -o -path ./out -o -path ./.git \) -prune \
            -o -newercm "$mark" -print -quit 2>/dev/null) && [ -z "$changed" ]
}

# Without room, compilers complain about everything but the disk.
tell_full_disk() {
    [ "$(df --output=avail -m build | tail -1)" -ge 100 ] || echo "The disk is full. The game and its tools take about 4 GB." >&2
}

# build PRESET TARGET...: one at a time in each folder.
build() {
    local folder=build/$1 mark
    mark=$folder/built$(IFS=- && echo "${2:+-${*:2}}")
    ! is_built "$folder" "$mark" "${@:2}" || return 0
    mkdir -p build
    (
        flock -n 6 || {
            echo "Another build is running in $folder; this one waits for it."
            flock 6
        }
        is_built "$folder" "$mark" "${@:2}" || build_alone "$folder" "$mark" "$@"
    ) 6>"$folder.lock"
}

# build_alone FOLDER MARK PRESET TARGET...
build_alone() {
    local folder=$1 mark=$2 log anew=()
    shift 2
    is_configured "$folder" || anew=(--fresh)
    # Ninja would complain about each list that lacks a new file.
    if [ ${#anew[@]} -gt 0 ] || [ -n "$(cmake -P "$folder/CMakeFiles/VerifyGlobs.cmake" 2>&1)" ]; then
        log=$(cmake "${anew[@]}" --preset "$1" 2>&1) || {
            echo "$log"
            rm -f "$folder/CMakeCache.txt" "$folder/build.ninja"                     # the next run begins anew
            tell_full_disk
            return 1
        }
    fi
    shift
    touch "$mark.new" # What changes during the build may have come too late for it.
    if [ -t 1 ]; then
        NINJA_STATUS='[%p, %es] ' ninja -C "$folder" "$@" # On a terminal the progress stays on one line.
    else
        ninja -C "$folder" --quiet "$@"
    fi || {
        tell_full_disk
        return 1
    }
    mv "$mark.new" "$mark"
}
