// Switch COUNT: a small square where the light is, behind everything, to count how much of it is seen.
#include "View.glsl"
#include "Clouds.glsl"

uniform vec4 towards;

#ifndef COUNT
// Where on the way from the light over the middle of the picture, the radius in half heights of it, how bright, how much of a disc.
const vec4 Parts[7] = vec4[](
    vec4(0.0, 1.1, 0.42, 0.0), vec4(0.0, 0.28, 0.4, 0.0), vec4(0.55, 0.045, 0.2, 1.0), vec4(0.78, 0.085, 0.1, 1.0),
    vec4(1.28, 0.06, 0.15, 1.0), vec4(1.55, 0.17, 0.08, 1.0), vec4(1.9, 0.10, 0.12, 1.0));
const vec3 Tints[7] = vec3[](
    vec3(1.0, 0.85, 0.65), vec3(1.0, 0.95, 0.85), vec3(1.0, 0.75, 0.45), vec3(0.6, 0.9, 0.7), vec3(0.55, 0.75, 1.0),
    vec3(1.0, 0.7, 0.5), vec3(0.7, 0.8, 1.0));

out vec2 FromMiddle;
out vec4 Tint;
#endif

void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec4 light = toClip * vec4(eye.xyz + towards.xyz * 100.0, 1.0);
    vec2 place = light.xy / light.w;
#ifdef COUNT
    gl_Position = vec4(place + corner * vec2(right.w, up.w) * 12.0, 0.99998, 1.0);
#else
    vec4 part = Parts[gl_InstanceID];
    FromMiddle = corner;
    float clear = 1.0 - cloudCover(cloudThickness(cloudPlace(towards.xyz)), towards.xyz);
    Tint = vec4(Tints[gl_InstanceID] * part.z * clear, part.w);
    gl_Position = vec4(place * (1.0 - part.x) + corner * vec2(right.w / up.w, 1.0) * part.y, 0.0, 1.0);
#endif
}
