#include "shell/statustoast.h"

#include "shell/shell.h"

void ShowNotiPop(Shell& shell) {
    Clip& toast = shell["RS_POP"];
    toast.restore();  // one that is still there begins again
    toast.show();
    toast.tween({.y = 80}, 500, [&toast] { toast.after(1800, [&toast] { toast.tween({.y = -120}, 500); }); });
}
