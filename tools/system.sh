# Sourced by the commands at the root: sees to the few system libraries and fonts that the .NET SDK does not bring.

drawing="libfontconfig1 libgl1 libegl1 libgl1-mesa-dri fonts-dejavu-core fonts-noto-cjk fonts-urw-base35"
screen="xvfb xauth libxcursor1 libxi6 libxrandr2 libxss1 libxkbcommon0"

# What this machine lacks, with the command that installs it.
lacks=

# need PACKAGE...: installs what is missing, or prints the command that does.
need() {
    [ "$(uname)" = Linux ] || return 0
    if ! command -v dpkg-query >/dev/null; then
        ldconfig -p 2>/dev/null | grep -q libfontconfig.so.1 || echo "fontconfig is missing; install it with your system's package manager." >&2
        return 0
    fi
    local missing=() package
    for package in "$@"; do
        [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    if [ "$(id -u)" -ne 0 ]; then
        lacks="Some system packages are missing. This installs them:
  sudo apt-get install -y --no-install-recommends ${missing[*]}"
        echo "$lacks" >&2
        return 0
    fi
    echo "Installing ${missing[*]} ..." >&2
    { apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}"; } >/dev/null 2>&1 ||
        echo "That failed; try: apt-get update && apt-get install -y --no-install-recommends ${missing[*]}" >&2
}

# on_screen COMMAND...: runs it on this machine's screen, or on a virtual one where there is none.
on_screen() {
    if [ "$(uname)" = Linux ] && [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
        echo "There is no display here; the game runs on a virtual screen." >&2
        need $screen
        exec xvfb-run -a -s "-screen 0 1920x1080x24" "$@"
    fi
    exec "$@"
}

if ! command -v dotnet >/dev/null; then
    echo "The .NET 10 SDK is needed: https://dotnet.microsoft.com/download" >&2
    exit 1
fi
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
# Pictures are many megabytes each. Linux hands memory for them out in pages of 4 KB unless asked for large ones.
export GLIBC_TUNABLES="${GLIBC_TUNABLES:+$GLIBC_TUNABLES:}glibc.malloc.hugetlb=1"

# build PROJECT: speaks only when it fails.
build() {
    local said
    said=$(dotnet build "$1" -c Release -v q --nologo 2>&1) || { echo "$said" >&2; exit 1; }
}

# make_all PROJECT...: bakes what the game shows and plays, and builds these meanwhile, as the baker seldom uses all cores at once.
make_all() {
    build tools/bake
    dotnet artifacts/bin/Bake/release/Bake.dll &
    local baker=$! project
    # Whoever gives up waiting ends that too.
    trap "kill $baker 2>/dev/null" EXIT
    for project in "$@"; do build "$project"; done
    # After all that it says when it fails, the way out would be overlooked further up.
    wait $baker || { [ -z "$lacks" ] || echo "$lacks" >&2; exit 1; }
    trap - EXIT
}
