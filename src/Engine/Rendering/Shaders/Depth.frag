#include "Cutout.glsl"

in vec2 Uv;

#ifdef CUTOUT
uniform sampler2D _MainTex;
#endif

void main()
{
#ifdef CUTOUT
    if (texture(_MainTex, Uv).a < LeafEdge)
    {
        discard;
    }
#endif
}
