// blended: rings that run outwards, as above hot ground. "_Refraction" is how strong they are.
#include "View.glsl"
in vec2 Uv;

uniform vec4 _TintColor;
uniform float _Refraction;

out vec4 result;

void main()
{
    // Six-sided, like all that is near embers.
    vec2 at = abs(Uv);
    float away = max(at.x * 0.866 + at.y * 0.5, at.y) / 0.6;
    float ring = sin(away * 26.0 - eye.w * 5.0);
    float strength = (1.0 - away) * smoothstep(0.0, 0.25, away) * (0.5 + 0.7 * _Refraction);
    result = vec4(_TintColor.rgb * (0.75 + 0.35 * ring), clamp(_TintColor.a * strength * (0.55 + 0.45 * ring), 0.0, 1.0));
}
