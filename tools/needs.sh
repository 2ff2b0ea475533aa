# Sourced by run, test and the CI: installs Debian packages that are missing, saying what for.
# Usage: needs "what for" package ...
needs() {
    local why=$1 missing=() package
    shift
    for package in "$@"; do
        dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null | grep -q '^installed' || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    local root=()
    [ "$(id -u)" = 0 ] || root=(sudo)
    if [ ${#root[@]} -gt 0 ] && ! command -v sudo >/dev/null; then
        echo "Missing for $why: ${missing[*]}. Only an administrator can install that here; ask for: apt-get install ${missing[*]}" >&2
        return 1
    fi
    echo "Installing ${missing[*]}: $why"
    if [ -z "${NEEDS_UPDATED:-}" ]; then
        "${root[@]}" apt-get update -qq
        NEEDS_UPDATED=1
    fi
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# Nice to have: the app says what it lacks and carries on. What could not be installed once is not tried at every start.
wants() {
    local without=artifacts/without-$2
    [ ! -e "$without" ] || return 0
    needs "$@" && return
    mkdir -p artifacts
    touch "$without"
    echo "Going on without it. Delete $without to have it tried again."
}

needs_dotnet() {
    command -v dotnet >/dev/null && return
    echo "Ovra needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
    exit 1
}

# Compiles a program to machine code with all it stands on, unless nothing has changed since. Usage: compile_ahead project folder
compile_ahead() {
    local program=$2/$(basename "$1") list=$2.sources runtime=linux-x64 sources
    sources=$(find src "$1" ./*.props global.json -type f -not -path '*/bin/*' -not -path '*/obj/*' | sort)
    # A file that has gone or been renamed makes no other one newer.
    if [ -x "$program" ] && [ "$sources" = "$(cat "$list" 2>/dev/null)" ]; then
        [ -n "$(find $sources -newer "$program" -print -quit)" ] || return 0
    fi
    needs "linking the program" gcc libc6-dev
    [ "$(uname -m)" != aarch64 ] || runtime=linux-arm64
    echo "Building $(basename "$1"), which takes a minute or two ..."
    # Restored as for the tests, since a restore for one runtime alone would rewrite the lock files.
    dotnet restore "$1" -v quiet
    dotnet publish "$1" -c Release -r "$runtime" --no-restore -o "$2" -v quiet
    touch "$program"
    echo "$sources" > "$list"
}
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
