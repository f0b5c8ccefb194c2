// For sanitized programs: the graphics driver unloads itself before leaks are looked for, and its own would
// be reported as those of an <unknown module>.
extern "C" int dlclose(void*)
{
    return 0;
}
