#include "View.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 weights;

#ifndef DEPTH
out vec3 Place;
out vec3 Normal;
out vec4 Weights;
out vec4 Fog;
#endif

void main()
{
#ifndef DEPTH
    Place = position;
    Normal = normal.xyz;
    Weights = weights;
    Fog = fogAt(position);
#endif
    gl_Position = toClip * vec4(position, 1.0);
}
