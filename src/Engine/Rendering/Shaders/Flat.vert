#include "View.glsl"

layout(location = 0) in vec3 foot;
layout(location = 1) in vec2 size;   // how far the corner lies beside the foot, and the whole height
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 tintAndDistance;

// As many times farther the meshes are seen.
uniform float zoom;

out vec3 Place;
out vec2 Uv;
out vec3 Right;
out vec3 Ahead;
out vec3 Tint;
out vec4 Fog;

void main()
{
    vec3 way = foot - eye.xyz;
    way.y = 0.0;
    Ahead = way / max(length(way), 0.01);
    Right = vec3(Ahead.z, 0.0, -Ahead.x);

    // The picture grows within the mesh for some metres before that is gone.
    vec3 middle = foot + vec3(0.0, size.y * 0.5, 0.0);
    float shown = clamp((length(middle - eye.xyz) / zoom - tintAndDistance.w) / 6.0 + 1.0, 0.0, 1.0);
    Place = middle + (Right * size.x + vec3(0.0, size.y * (uv.y - 0.5), 0.0)) * shown;
    Uv = uv;
    Tint = tintAndDistance.rgb;
    Fog = fogAt(Place);
    gl_Position = toClip * vec4(Place, 1.0);
}
