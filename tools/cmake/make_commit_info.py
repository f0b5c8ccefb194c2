"""Writes the resource that tells the developer menu which commit a build was made from.

    make_commit_info.py FILE
"""
import subprocess
import sys
from pathlib import Path


def as_brotli(data):
    """A Brotli stream of one uncompressed block (RFC 7932, section 9.2), for 1 to 65,536 bytes."""
    header = (len(data) - 1) << 4 | 1 << 20
    return header.to_bytes(3, "little") + data + b"\x03"


commit = subprocess.check_output(["git", "log", "-1", "--format=%h %cs %s"]).strip()
file = Path(sys.argv[1])
file.parent.mkdir(parents=True, exist_ok=True)
file.write_bytes(as_brotli(commit))
