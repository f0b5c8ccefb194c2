#!/usr/bin/env python3
"""Runs all tests side by side and ends with one line: N passed, N failed.

Usage: run_tests.py BUILD JOBS [WORD]
WORD keeps only the test programs, tests and plays whose name holds it.
"""
import concurrent.futures
import json
import os
import pathlib
import subprocess
import sys
import tempfile

TIMEOUT = 300  # seconds for one test or play


def list_tests(program):
    """The program's tests as Suite.Name."""
    text = subprocess.run([program, "--gtest_list_tests"], capture_output=True, text=True, check=True).stdout
    tests, suite = [], ""
    for line in text.splitlines():
        name = line.split("#")[0].strip()
        if line.startswith(" "):
            tests.append(suite + name)
        else:
            suite = name
    return tests


def run(command):
    """Whether the command came through, and what it printed."""
    environment = dict(os.environ, ASAN_OPTIONS="detect_leaks=1", SDL_AUDIODRIVER="dummy")
    try:
        done = subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, timeout=TIMEOUT,
                              env=environment)
        return done.returncode == 0, done.stdout.decode(errors="replace")
    except subprocess.TimeoutExpired as expired:
        return False, (expired.stdout or b"").decode(errors="replace") + f"\nstopped after {TIMEOUT} s"


def part_of(test, output):
    """What a test printed, out of its group's output."""
    return output.partition(f"[ RUN      ] {test}\n")[2].partition(f"[  FAILED  ] {test}")[0]


def run_group(program, tests):
    """Runs some tests of a program in one process: (name, passed, output) of each."""
    with tempfile.NamedTemporaryFile(suffix=".json") as report:
        passed, output = run([program, "--gtest_filter=" + ":".join(tests), "--gtest_output=json:" + report.name])
        if passed:
            return [(test, True, "") for test in tests]
        try:
            suites = json.load(report)["testsuites"]
            results = {f"{s['name']}.{t['name']}": "failures" not in t for s in suites for t in s["testsuite"]}
            if False in results.values():
                return [(test, results.get(test, False), part_of(test, output)) for test in tests]
        except (ValueError, KeyError):
            pass
    if len(tests) == 1:
        return [(tests[0], False, output)]
    # It died on the way: find out which test it was.
    return [result for test in tests for result in run_group(program, [test])]


def run_play(program, play):
    passed, output = run([program, "--play", str(play)])
    return [(str(play), passed, output)]


def main():
    build, workers, word = pathlib.Path(sys.argv[1]), int(sys.argv[2]), " ".join(sys.argv[3:])
    programs, folders = (line.split() for line in (build / "tests.txt").read_text().splitlines())
    jobs = []
    with concurrent.futures.ThreadPoolExecutor(workers) as pool:
        programs = [build / name for name in programs]
        for program, tests in zip(programs, pool.map(list_tests, programs)):
            tests = [t for t in tests if word in t or word in program.name]
            # Groups small enough to spread over the cores, large enough not to pay for starting each test.
            for start in range(0, len(tests), 12):
                jobs.append(pool.submit(run_group, program, tests[start:start + 12]))
        for play in sorted(play for folder in folders for play in pathlib.Path(folder).rglob("*.play")):
            if word in str(play):
                jobs.append(pool.submit(run_play, build / "lumidor", play))
        passed = failed = 0
        for job in concurrent.futures.as_completed(jobs):
            for name, ok, output in job.result():
                passed += ok
                failed += not ok
                if not ok:
                    print(f"--- {name}\n{output[-6000:]}", flush=True)
    print(f"{passed} passed, {failed} failed")
    return 1 if failed or not passed else 0


if __name__ == "__main__":
    sys.exit(main())
