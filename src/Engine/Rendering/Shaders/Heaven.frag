// Moon and stars, as far as clouds and haze let them through. Switch MOON.
#include "View.glsl"
#include "Clouds.glsl"

in vec2 Uv;
in vec3 Place;
in vec3 Normal;
in vec4 Color;
in vec4 Fog;

uniform sampler2D _MainTex;
#ifdef MOON
uniform vec4 _MoonColor;
#else
uniform vec4 _TintColor;
#endif

out vec4 result;

void main()
{
    vec3 direction = normalize(Place - eye.xyz);
    float clear = (1.0 - cloudCover(cloudThickness(cloudPlace(direction)), direction)) * smoothstep(0.0, 0.2, direction.y);
    vec4 texel = texture(_MainTex, Uv);
#ifdef MOON
    vec4 tint = _MoonColor;
#else
    vec4 tint = _TintColor;
#endif
    result = vec4(develop(texel.rgb * texel.rgb * Color.rgb * tint.rgb * 6.0), texel.a * Color.a * tint.a * clear);
}
