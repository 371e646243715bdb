#include "View.glsl"

in vec2 FromMiddle;
in float Clear;

uniform vec4 color;

out vec4 result;

void main()
{
    float near = max(1.0 - dot(FromMiddle, FromMiddle), 0.0);
    result = vec4(color.rgb * (near * near * near * Clear * mix(0.12, 0.5, sunColor.w)), 0.0);
}
