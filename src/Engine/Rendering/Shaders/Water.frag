#include "View.glsl"
#include "Mirror.glsl"

in vec2 Uv;
in vec3 Place;
in vec3 Normal;
in vec4 Color;
in vec4 Fog;

uniform vec4 _Color;

out vec4 result;

void main()
{
    vec3 tone = Color.rgb * _Color.rgb * _Color.rgb;
    vec2 ripples = texture(noise, Place.xz * 0.16 + eye.w * 0.012).rg + texture(noise, Place.zx * 0.31 - eye.w * 0.017).gb - 1.0;
#ifdef DISTORT_OFF
    ripples = vec2(0.0);
#endif
    vec3 normal = normalize(vec3(ripples.x * 0.07, 1.0, ripples.y * 0.07));
    vec3 way = normalize(Place - eye.xyz);
    vec3 mirrored = reflect(way, normal);
    float share = 0.04 + 0.96 * pow(1.0 - clamp(dot(-way, normal), 0.0, 1.0), 4.0);
    vec3 color = mix(ambientUp.rgb * tone, mirroredAt(Place, mirrored), share);
    color += sunColor.rgb * pow(max(dot(vec3(mirrored.x, abs(mirrored.y), mirrored.z), sunDirection.xyz), 0.0), 220.0) * 1.5;
    result = vec4(develop(mix(color, Fog.rgb, Fog.w)), (0.82 + 0.18 * share) * smoothstep(0.0, 1.0, Color.a));
}
