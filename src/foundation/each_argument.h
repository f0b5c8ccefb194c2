// LUMIDOR_EACH(macro, a, b, c) writes macro(a) macro(b) macro(c), for up to 250 arguments.
#pragma once

#define LUMIDOR_EACH(macro, ...) __VA_OPT__(LUMIDOR_RESCAN(LUMIDOR_EACH_STEP(macro, __VA_ARGS__)))

// A macro never expands inside itself; deferring the next step and rescanning the result gets around that.
#define LUMIDOR_EACH_STEP(macro, first, ...) \
    macro(first) __VA_OPT__(LUMIDOR_EACH_AGAIN LUMIDOR_EACH_BRACKETS(macro, __VA_ARGS__))
#define LUMIDOR_EACH_AGAIN() LUMIDOR_EACH_STEP
#define LUMIDOR_EACH_BRACKETS ()
#define LUMIDOR_RESCAN(...) \
    LUMIDOR_RESCAN_3(LUMIDOR_RESCAN_3(LUMIDOR_RESCAN_3(LUMIDOR_RESCAN_3(__VA_ARGS__))))
#define LUMIDOR_RESCAN_3(...) \
    LUMIDOR_RESCAN_2(LUMIDOR_RESCAN_2(LUMIDOR_RESCAN_2(LUMIDOR_RESCAN_2(__VA_ARGS__))))
#define LUMIDOR_RESCAN_2(...) \
    LUMIDOR_RESCAN_1(LUMIDOR_RESCAN_1(LUMIDOR_RESCAN_1(LUMIDOR_RESCAN_1(__VA_ARGS__))))
#define LUMIDOR_RESCAN_1(...) __VA_ARGS__
