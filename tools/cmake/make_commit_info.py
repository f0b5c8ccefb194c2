"""Prints the resource that tells the developer menu which commit a build was made from."""
import subprocess
import sys


def as_brotli(data):
    """A Brotli stream of one uncompressed block (RFC 7932, section 9.2), for 1 to 65,536 bytes."""
    header = (len(data) - 1) << 4 | 1 << 20
    return header.to_bytes(3, "little") + data + b"\x03"


commit = subprocess.check_output(["git", "log", "-1", "--format=%h %cs %s"]).strip()
sys.stdout.buffer.write(as_brotli(commit))
