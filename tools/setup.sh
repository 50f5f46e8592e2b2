# Shared by ./play and ./test: sees to what the machine needs, then builds. Meant to be sourced.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en
# Without this, .NET's own tools want a library that a bare system lacks.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

has_command() { command -v "$1" >/dev/null 2>&1; }
# Microsoft's install script unpacks .NET here, and nothing else knows of it.
has_command dotnet || PATH=$PATH:$HOME/.dotnet
# The game's program looks for .NET in the system's folder unless it is told another.
find_runtime() { dotnet --list-runtimes 2>/dev/null | sed -n 's/^Microsoft\.NETCore\.App 10\..*\[\(.*\)[/]shared[/].*/\1/p' | tail -1; }
export DOTNET_ROOT=${DOTNET_ROOT:-$(find_runtime)}
[ -n "$DOTNET_ROOT" ] || unset DOTNET_ROOT
# Reads to the end: a search that stops at its find would break the pipe, and the library would count as missing.
has_library() { { ldconfig -p || /sbin/ldconfig -p; } 2>/dev/null | grep "$1" >/dev/null; }
has_display() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# The libraries of the window system in use, as "library:package". Without a display it will be a virtual X screen.
window_libraries() {
    if [ -n "${WAYLAND_DISPLAY:-}" ] && [ -z "${DISPLAY:-}" ]; then
        echo wayland-client.so.0:libwayland-client0 wayland-egl.so.1:libwayland-egl1 wayland-cursor.so.0:libwayland-cursor0 \
            xkbcommon.so.0:libxkbcommon0 EGL.so.1:libegl1
    else
        echo X11.so.6:libx11-6 Xext.so.6:libxext6 Xcursor.so.1:libxcursor1 Xi.so.6:libxi6 Xfixes.so.3:libxfixes3 Xrandr.so.2:libxrandr2
    fi
}

has_sdk() { has_command dotnet && dotnet --list-sdks | grep '^10\.' >/dev/null; }

# Finds what is missing, as lines "package|what it is for".
find_missing() {
    local name packages
    has_sdk || echo "dotnet-sdk-10.0|the .NET 10 SDK, which builds and runs the game"
    [ "$(uname)" = Linux ] || return 0
    { has_library libssl.so && [ -d /etc/ssl/certs ]; } || echo "ca-certificates openssl|fetching libraries for the first build"
    has_library libGL.so.1 || echo "libgl1 libgl1-mesa-dri|OpenGL, which draws the picture"
    packages=$(for name in $(window_libraries); do has_library "lib${name%%:*}" || echo "${name##*:}"; done | xargs)
    [ -z "$packages" ] || echo "$packages|the window"
    has_library libasound.so.2 || has_library libpulse.so.0 || echo "$(sound_package)|sound"
    { has_library libfontconfig.so.1 && has_command fc-list; } || echo "fontconfig|finding the system's typefaces"
    [ -n "$(fc-list :lang=zh 2>/dev/null)" ] || echo "fonts-noto-cjk|a typeface with Chinese characters"
    has_display || has_command xvfb-run || echo "xvfb xauth|a virtual screen, as there is no display here"
}

# The package got a new name when its time fields grew.
sound_package() { apt-cache show libasound2t64 >/dev/null 2>&1 && echo libasound2t64 || echo libasound2; }

describe() { echo "$1" | sed -E 's/^(.*)\|(.*)$/  \1: \2/'; }

# A system that has just been set up brings itself up to date. apt-get update waits for nobody, whatever option it gets.
update_lists() {
    local output try
    for ((try = 0; try < 150; try++)); do
        output=$("${as_root[@]}" env LC_ALL=C apt-get update -qq 2>&1) && return
        [[ $output == *"Could not get lock"* ]] || break
        [ "$try" != 0 ] || echo "Another program is installing something. This waits for it, up to five minutes."
        sleep 2
    done
    echo "$output" >&2
}

# Debian has no package of .NET: then only its own page helps.
can_have_sdk() { has_sdk || apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; }
ask_for_sdk() { echo "Please install the .NET 10 SDK, then start again: https://dotnet.microsoft.com/download, or unpack it into ~/.dotnet"; }

# Whoever isn't root asks to be, and isn't asked for a password where nobody can type it.
as_root=()
[ "$(id -u)" = 0 ] || { as_root=(sudo); [ -t 0 ] || as_root+=(-n); }
apt_install() { "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq -o DPkg::Lock::Timeout=300 "$@" >/dev/null; }

# Asks once, and says why: who may not become root would be asked again for each package.
may_install() {
    [ "$(id -u)" != 0 ] || return 0
    has_command sudo || return 1
    ! sudo -n true 2>/dev/null || return 0
    [ -t 0 ] || return 1
    echo "Something that the game needs is missing here. To install it, sudo asks for your password."
    sudo true
}

packages_of() { echo "$1" | cut -d'|' -f1 | xargs; }

# Without Chinese letters and without sound the game plays all the same.
can_do_without() { has_sdk && ! echo "$1" | grep -v '|sound$\||a typeface with' >/dev/null; }

install_missing() {
    local missing packages package
    missing=$(find_missing)
    [ -n "$missing" ] || return 0

    if has_command apt-get && may_install; then
        update_lists
        # Without .NET all else would be installed for nothing.
        can_have_sdk || { ask_for_sdk; return 1; }
        # Some packages have names that only the new lists tell.
        missing=$(find_missing)
        echo "Missing on this machine, so apt-get installs it, which can take some minutes:"
        describe "$missing"
        packages=$(packages_of "$missing")
        # Split on purpose: these are names. One that this system doesn't offer must not keep the others away.
        # shellcheck disable=SC2086
        apt_install $packages 2>/dev/null || for package in $packages; do apt_install "$package"; done
        missing=$(find_missing)
    fi

    if [ -n "$missing" ]; then
        if ! can_have_sdk; then
            ask_for_sdk
            missing=$(echo "$missing" | grep -v '^dotnet-sdk')
        fi
        if [ -n "$missing" ]; then
            echo "This is missing here (the names are Debian's and Ubuntu's):"
            describe "$missing"
            ! has_command apt-get || echo "One line installs it, as root: apt-get update && apt-get install $(packages_of "$missing")"
        fi
        can_do_without "$missing" || { [ -z "$missing" ] || echo "Please install it, then start again."; return 1; }
    fi
}

# Runs a command with the display, or with a virtual screen where there is none.
on_screen() {
    if has_display; then
        "$@"
    else
        xvfb-run -a -s "-screen 0 1920x1080x24 -noreset" "$@"
    fi
}

# Builds a project or solution in the form that people play. Says nothing unless something is wrong.
build() {
    local output first=
    # Build servers keep a gigabyte of memory so that the next build is faster. Who builds for the first time wants to play.
    [ -e "$(dirname "${BASH_SOURCE[0]}")/../src/Client/bin/Release/net10.0/pimm" ] || first=--disable-build-servers
    output=$(dotnet build "$1" -c Release -v q -clp:NoSummary $first 2>&1) && return
    echo "$output"
    case "$output" in
        *"Access to the path"*denied* | *"Read-only file system"*) echo "This folder can't be written to. Copy it to one of your own and start there." ;;
        *NU1301* | *NU1101*) echo "The first build fetches libraries: connect to the network and start again." ;;
    esac
    return 1
}
