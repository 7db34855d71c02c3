#include "shell/statustoast.h"

#include "shell/shell.h"

void comeDown(Clip& strip, double to, int staying) {
    constexpr int sliding = 500;  // milliseconds
    strip.restore();              // if it is still visible, it starts again from above
    strip.show();
    const double from = strip.y();
    strip.tween({.y = to}, sliding, [&strip, from, staying] {
        strip.after(staying, [&strip, from] { strip.tween({.y = from}, sliding); });
    });
}

void ShowNotiPop(Shell& shell) { comeDown(shell["RS_POP"], 80, 1800); }
