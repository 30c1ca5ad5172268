// Light that adds to what is behind it: a texture times a colour.
#state depth test
#state blend add
#include "include/textured.glsl"
