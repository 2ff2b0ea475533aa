// Before Main, the runtime unpacks some 12 MB of type tables into memory that has never been touched. In ordinary pages
// those 3,000 faults are a fifth of the whole start, and no C# runs early enough to ask for larger ones.
#include <stdint.h>
#include <sys/mman.h>
#include <unistd.h>

extern char __bss_start[], _end[];

__attribute__((constructor)) static void ask_for_huge_pages(void)
{
    uintptr_t first = (uintptr_t)__bss_start & -(uintptr_t)getpagesize(), length = (uintptr_t)_end - first;
    // Both are only advice: a system that declines starts a little slower.
    madvise((void *)first, length, MADV_HUGEPAGE);
#ifdef MADV_POPULATE_WRITE
    madvise((void *)first, length, MADV_POPULATE_WRITE);
#endif
}
