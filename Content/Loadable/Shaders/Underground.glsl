// adding overlay
#include "View.glsl"

// What eyes that are used to the dark make out of rock and walls: a cold sheen on what faces them, which dies away within some metres. Where a lamp shines it is lost.
in vec3 Place;
in vec3 Normal;

out vec4 result;

void main()
{
    const float Reach = 7.0;
    vec3 way = eye.xyz - Place;
    float distance = length(way);
    float facing = max(dot(normalize(Normal), way / distance), 0.0);
    result = vec4(vec3(0.079, 0.108, 0.144) * ((0.35 + 0.65 * facing * facing) * max(1.0 - distance / Reach, 0.0)), 1.0);
}
