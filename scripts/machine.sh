# What the two commands need of the machine; both read this file. On other systems than Linux nothing has to be prepared.

to_draw="libgl1 libegl1 libgl1-mesa-dri libxi6 libxcursor1 libxrandr2 libxfixes3 libxkbcommon0"

say() { echo "$*" >&2; }

# Names the packages among its arguments that are not there yet.
missing_packages() {
  local known package
  known=$(/sbin/ldconfig -p)
  for package in "$@"; do
    case $package in
      libgl1) grep -q 'libGL\.so\.1 ' <<<"$known" ;;
      libegl1) grep -q 'libEGL\.so\.1 ' <<<"$known" ;;
      libgl1-mesa-dri) compgen -G '/usr/lib*/*/dri/*_dri.so' >/dev/null || compgen -G '/usr/lib*/dri/*_dri.so' >/dev/null ;;
      libxi6) grep -q 'libXi\.so\.6 ' <<<"$known" ;;
      libxcursor1) grep -q 'libXcursor\.so\.1 ' <<<"$known" ;;
      libxrandr2) grep -q 'libXrandr\.so\.2 ' <<<"$known" ;;
      libxfixes3) grep -q 'libXfixes\.so\.3 ' <<<"$known" ;;
      libxkbcommon0) grep -q 'libxkbcommon\.so\.0 ' <<<"$known" ;;
      xvfb) command -v Xvfb >/dev/null ;;
      *) command -v "$package" >/dev/null ;;
    esac || echo "$package"
  done
}

# Installs what is missing where that is possible, else names it and goes on without.
need() {
  local missing
  [ "$(uname)" = Linux ] && [ -x /sbin/ldconfig ] || return 0
  missing=$(missing_packages "$@" | xargs)
  [ -n "$missing" ] || return 0
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    say "Installing $missing …"
    local log
    log=$(mktemp)
    if { apt-get -o DPkg::Lock::Timeout=300 update && DEBIAN_FRONTEND=noninteractive apt-get install -y \
        --no-install-recommends -o DPkg::Lock::Timeout=300 $missing; } </dev/null >"$log" 2>&1; then
      rm "$log"
      return 0
    fi
    tail -3 "$log" >&2
    rm "$log"
  fi
  say "Missing on this machine, please install: $missing"
}

need_dotnet() {
  command -v dotnet >/dev/null || { say "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download"; exit 1; }
  export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en
}
