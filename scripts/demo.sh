# Runs the demo studio's online service for as long as the calling script runs. Sourced by run.sh.

start_demo() { # FOLDER SEED-DATABASE
    local folder=$1 seed=$2 port=8013
    while (exec 3<>"/dev/tcp/127.0.0.1/$port") 2>/dev/null; do
        port=$((port + 1)) # somebody else is there
    done
    mkdir -p "$folder"
    KESTROW_DEMO_FOLDER=$folder php demo/studio.php "$seed"
    demo/serve "$folder" "$port" &
    # shellcheck disable=SC2064 # this process, whatever comes later
    trap "kill $! 2>/dev/null" EXIT
    until (exec 3<>"/dev/tcp/127.0.0.1/$port") 2>/dev/null; do
        kill -0 $! || exit 1
        sleep 0.1
    done
    export KESTROW_SERVICE=http://127.0.0.1:$port KESTROW_ACCOUNT=1
    export KESTROW_FILES=$KESTROW_SERVICE/files
    # Its records must never meet those of a real studio with the same number.
    export KESTROW_NAME=kestrow-demo
}
