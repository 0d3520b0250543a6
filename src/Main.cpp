#include <cstdio>

int main()
{
    std::fputs("Glintmere: nothing to play yet\n", stderr);
}
