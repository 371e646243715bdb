#include "View.glsl"
#include "Light.glsl"
#include "Cutout.glsl"

in vec3 Place;
in vec2 Uv;
in vec3 Right;
in vec3 Ahead;
in vec3 Tint;
in vec4 Fog;

uniform sampler2D plantColors;
uniform sampler2D plantNormals;

out vec4 result;

void main()
{
    // A finer picture than the distance asks for, or crowns would melt into discs.
    vec4 texel = texture(plantColors, Uv, -1.0);
    if (texel.a < LeafEdge)
    {
        discard;
    }

    vec4 surface = texture(plantNormals, Uv);
    vec3 turned = surface.xyz * 2.0 - 1.0;
    vec3 normal = normalize(Right * turned.x + vec3(0.0, turned.y, 0.0) + Ahead * turned.z);
    vec3 color = snowed(texel.rgb * texel.rgb * Tint, normal.y, surface.a, 0.4) * lightAt(Place, normal, surface.a, 0.3);
    result = vec4(develop(mix(color, Fog.rgb, Fog.w)), 1.0);
}
