// adding overlay
#include "View.glsl"

// What stands in a dark room, a little warmer and clearer than its walls, so that one finds it without a lamp.
in vec3 Place;
in vec3 Normal;

out vec4 result;

void main()
{
    const float Reach = 7.0;
    vec3 way = eye.xyz - Place;
    float distance = length(way);
    float facing = max(dot(normalize(Normal), way / distance), 0.0);
    result = vec4(vec3(0.229, 0.202, 0.158) * ((0.35 + 0.65 * facing * facing) * max(1.0 - distance / Reach, 0.0)), 1.0);
}
