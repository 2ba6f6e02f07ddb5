#!/usr/bin/env python3
"""Writes src/engine/objects/Each.h, for as many names as are wanted: tools/each-macro.py [COUNT]"""
import os
import sys

MOST = int(sys.argv[1]) if len(sys.argv) > 1 else 64
NAMES = ", ".join(f"A{i}" for i in range(1, MOST + 1))
NUMBERS = ", ".join(str(i) for i in range(MOST, -1, -1))

lines = [f"""#pragma once
// ENGINE_EACH(F, context, a, b, ...) writes F(context, a) F(context, b) ... for up to {MOST} names. Counted macros compile
// several times faster than recursive ones. Written by tools/each-macro.py.
// clang-format off

#define ENGINE_EACH_0(F, C)"""]
for i in range(1, MOST + 1):
    lines.append(f"#define ENGINE_EACH_{i}(F, C, A, ...) F(C, A) ENGINE_EACH_{i - 1}(F, C __VA_OPT__(,) __VA_ARGS__)")
lines.append(f"""
#define ENGINE_PICK(Z, {NAMES}, COUNT, ...) COUNT
#define ENGINE_COUNT(...) ENGINE_PICK(0 __VA_OPT__(,) __VA_ARGS__, {NUMBERS})
#define ENGINE_JOIN_(A, B) A##B
#define ENGINE_JOIN(A, B) ENGINE_JOIN_(A, B)
#define ENGINE_EACH(F, C, ...) ENGINE_JOIN(ENGINE_EACH_, ENGINE_COUNT(__VA_ARGS__))(F, C __VA_OPT__(,) __VA_ARGS__)
""")
with open(os.path.join(os.path.dirname(__file__), "..", "src/engine/objects/Each.h"), "w") as file:
    file.write("\n".join(lines))
