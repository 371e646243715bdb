#include "View.glsl"
#include "Cutout.glsl"

layout(location = 0) in vec3 foot;
layout(location = 1) in vec2 offset;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 tintAndDistance;

// As many times farther the meshes are seen.
uniform float zoom;

out vec3 Place;
out vec2 Uv;
out vec3 Right;
out vec3 Ahead;
out vec3 Tint;
out float Threshold;
out vec4 Fog;

void main()
{
    vec3 way = foot - eye.xyz;
    way.y = 0.0;
    float distance = length(way);
    Ahead = way / max(distance, 0.01);
    Right = vec3(Ahead.z, 0.0, -Ahead.x);

    // The picture grows out of the mesh for some metres before that is gone.
    float shown = clamp((distance / zoom - tintAndDistance.w) / 6.0 + 1.0, 0.0, 1.0);
    Threshold = mix(1.0, LeafEdge, shown);
    Place = foot + (Right * offset.x + vec3(0.0, offset.y, 0.0)) * (shown > 0.0 ? 1.0 : 0.0);
    Uv = uv;
    Tint = tintAndDistance.rgb;
    Fog = fogAt(Place);
    gl_Position = toClip * vec4(Place, 1.0);
}
