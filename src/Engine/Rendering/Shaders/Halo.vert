#include "View.glsl"

// w: the radius.
uniform vec4 place;

out vec2 FromMiddle;
out float Clear;

void main()
{
    FromMiddle = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec3 corner = place.xyz + (normalize(right.xyz) * FromMiddle.x + normalize(up.xyz) * FromMiddle.y) * place.w;
    gl_Position = toClip * vec4(corner, 1.0);

    // The depth of a point nearer to the eye, or the ground and the lamp itself would cut into the glow.
    vec3 way = eye.xyz - place.xyz;
    float distance = length(way);
    vec4 nearer = toClip * vec4(corner + way / max(distance, 0.001) * min(place.w, distance * 0.6), 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    Clear = 1.0 - fogAt(place.xyz).w;
}
