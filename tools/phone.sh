# Sourced by the tools that use the real program on a virtual screen of 390 x 844: opens it and signs in by typing, as Ana.
log=$OVRA_DATA/log

# Waits up to 20 seconds for a command to succeed.
await() {
    for _ in $(seq 100); do "$@" && return; sleep 0.2; done
    import -window root artifacts/sign-in.png
    tail -30 "$log" >&2
    echo "Waited in vain for: $*" >&2
    return 1
}
operator() { curl -sf "http://127.0.0.1:$(sed -nE 's/.*"Port": ([0-9]+).*/\1/p' "$OVRA_DATA/operator.json")/control/received"; }
asked() { operator 2>/dev/null | grep -q "$1 200"; }
opened() { window=$(xdotool search --onlyvisible --name '^Ovra$' | tail -1) && [ -n "$window" ]; }
pin() { sed -nE '/"355691000001": \{/,/^    \}/ s/.*"Pin": "([0-9]{5})".*/\1/p' "$OVRA_DATA/operator.json"; }

open_app() {
    OVRA_LOG=1 artifacts/app/Ovra.Desktop 2> "$log" &
    app=$!
    trap 'kill $app 2>/dev/null || true' EXIT
    await opened
    xdotool windowmove "$window" 0 0 windowfocus "$window"
    await grep -q '^Frame: SignIn' "$log"
    sleep 2
    xdotool key Escape; sleep 0.5              # no identity login
}

sign_in() {
    xdotool key Return; sleep 0.5              # no number yet: its field asks for one, and takes the keyboard
    xdotool type 91000001
    xdotool key Return; sleep 1                # continue
    xdotool key Return                         # yes, it is mine
    await asked prepareSendMsisdnGetPin
    sleep 1
    artifacts/app/Ovra.Desktop "https://ovra.test/hyr/$(pin)"
    await asked prepareGetAvailableBalanceToSell
    sleep 1
}
