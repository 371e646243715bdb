// Colours as roots and directions of a surface, for the flat pictures of plants.
#include "Cutout.glsl"

in vec2 Uv;
in vec3 Normal;
in vec4 Color;

uniform sampler2D _MainTex;
uniform vec4 _Color;

layout(location = 0) out vec4 color;
layout(location = 1) out vec4 normalAndSky;

void main()
{
    vec4 texel = texture(_MainTex, Uv);
#ifdef LEAVES
    if (texel.a < LeafEdge)
    {
        discard;
    }

    texel.rgb *= sqrt(LeafLight);
#endif
    color = vec4(sqrt(Color.rgb) * texel.rgb * _Color.rgb, 1.0);
    normalAndSky = vec4(normalize(Normal) * 0.5 + 0.5, Color.a);
}
