#!/usr/bin/python3
"""Runs the test program in parallel shards: run_tests.py PROGRAM [FILTER...].

It prints the output of the shards that fail. Its last line is "N tests passed, N failed".
"""
import concurrent.futures
import os
import re
import shlex
import subprocess
import sys

SHARDS_ON_A_CORE = 4
LONGEST_SHARD = 1200  # Seconds.
# A fixed shuffle spreads the slow cases of one file over all shards.
ORDER = ["--order-by=rand", "--rand-seed=1"]


def run_shard(command, first, last):
    """Returns the numbers of passed and failed cases, and what to print. A crash fails all cases of its shard."""
    command = [*command, *ORDER, f"--first={first}", f"--last={last}"]
    try:
        done = subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, timeout=LONGEST_SHARD)
        output, code = done.stdout, done.returncode
    except subprocess.TimeoutExpired as timeout:
        output, code = (timeout.stdout or b"") + b"\nThe shard hangs.\n", 1
    text = output.decode(errors="replace")
    size = last - first + 1
    summary = re.search(r"test cases: .*?(\d+) failed", text)  # Its number of passed cases includes those of other shards.
    failed = max(int(summary[1]), int(code != 0)) if summary and code >= 0 else size
    return size - failed, failed, f"{text}This shard alone: {shlex.join(command)}\n\n" if failed else ""


def main(command):
    listed = subprocess.run([*command, "--count"], capture_output=True, text=True, check=True).stdout
    count = int(re.search(r"filters: (\d+)", listed)[1])
    cores = len(os.sched_getaffinity(0))
    size = max(1, -(-count // (cores * SHARDS_ON_A_CORE)))
    passed = failed = 0
    with concurrent.futures.ThreadPoolExecutor(cores) as pool:
        shards = [pool.submit(run_shard, command, first, min(first + size - 1, count)) for first in range(1, count + 1, size)]
        for shard in concurrent.futures.as_completed(shards):
            good, bad, text = shard.result()
            passed += good
            failed += bad
            print(text, end="", flush=True)
    print(f"{passed} tests passed, {failed} failed")
    return 1 if failed or not passed else 0


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:]))
