// A texture times a colour, untouched by light.
#state depth write
#include "include/textured.glsl"
