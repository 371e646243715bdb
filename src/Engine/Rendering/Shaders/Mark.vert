// Marks on surfaces. They fade by the clock, so nobody has to write them anew.
#include "View.glsl"
#include "Light.glsl"

layout(location = 0) in vec4 placeAndBorn;
layout(location = 1) in vec4 normalAndLife;
layout(location = 2) in vec4 uvGlowPulse;
layout(location = 3) in vec4 color;
layout(location = 4) in float taken;   // by the room

const float ClockLength = 10000.0;

out vec2 Uv;
out vec3 Lit;
out vec4 Shining;   // w: how much there is of it
out vec4 Fog;
flat out float Shrunk;

void main()
{
    vec3 place = placeAndBorn.xyz;
    float life = normalAndLife.w;
    float age = eye.w - placeAndBorn.w;
    age += age < 0.0 ? ClockLength : 0.0;
    float left = life <= 0.0 ? 0.0 : clamp((life - age) / min(life * 0.25 + 0.01, 4.0), 0.0, 1.0);

    float pulse = uvGlowPulse.w;
    float beat = pulse > 0.0 ? 0.72 + 0.28 * sin(eye.w * pulse * 6.283 + place.x * 0.9 + place.z * 0.7) : 1.0;
    Shrunk = 1.0;
    if (pulse < 0.0)
    {
        float way = fract(-eye.w * pulse);
        Shrunk = 1.0 / (1.0 - way * 0.94);
        left *= clamp(way * 6.0, 0.0, 1.0);
        beat = 0.6 + way * 1.2;
    }

    vec3 base = color.rgb * color.rgb;
    Uv = uvGlowPulse.xy;
    Lit = base * lightAt(place, normalAndLife.xyz, 0.95 * (1.0 - taken), 0.0);
    Shining = vec4(base * (uvGlowPulse.z * beat), color.a * left);
    Fog = fogAt(place);
    gl_Position = left > 0.0 ? toClip * vec4(place, 1.0) : vec4(0.0, 0.0, -2.0, 1.0);
}
