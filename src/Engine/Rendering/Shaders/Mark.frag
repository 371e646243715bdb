#include "View.glsl"

uniform sampler2D atlas;

in vec2 Uv;
in vec3 Lit;
in vec4 Shining;
in vec4 Fog;
flat in float Shrunk;

out vec4 result;

void main()
{
    vec2 middle = floor(Uv * 4.0) * 0.25 + 0.125;
    vec2 from = (Uv - middle) * Shrunk;
    vec4 texel = texture(atlas, middle + from);
    float share = texel.a * Shining.a * step(max(abs(from.x), abs(from.y)), 0.1176);

    // What is white in the picture shines.
    vec3 color = texel.rgb * texel.rgb * (Lit + Shining.rgb);
    result = vec4(develop(mix(color, Fog.rgb, Fog.w)) * share, share);
}
