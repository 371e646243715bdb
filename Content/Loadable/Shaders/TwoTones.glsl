// Everything in two colours, by how much it faces the eye.
#include "View.glsl"

in vec3 Place;
in vec3 Normal;

uniform vec4 _MainColor;
uniform vec4 _HighColor;

out vec4 result;

void main()
{
    float facing = abs(dot(normalize(Normal), normalize(eye.xyz - Place)));
    result = vec4(mix(_HighColor.rgb, _MainColor.rgb, smoothstep(0.1, 0.8, facing)), 1.0);
}
