// One quad for each sprite, which all its four corners know as a whole. All light is worked out here.
#include "View.glsl"
#include "Light.glsl"

layout(location = 0) in vec4 placeAndTurn;
layout(location = 1) in vec4 alongAndWidth;   // half a streak's length, half the width
layout(location = 2) in vec4 color;
layout(location = 3) in vec3 glowHidesNearer;
layout(location = 4) in uvec2 lookAndShape;
layout(location = 5) in vec3 taken;           // by the room

const uint Streak = 1u;
const uint Beam = 2u;
const uint Lies = 3u;

out vec2 Uv;
flat out vec3 Bright;   // where the light falls
flat out vec3 Dark;     // on the other side
flat out vec3 Light;    // towards the light, in the picture's own axes
flat out vec2 Share;    // how much there is of it, and how much of that hides what lies behind

void main()
{
    int number = gl_VertexID & 3;
    vec2 corner = vec2(number == 1 || number == 2, number > 1) * 2.0 - 1.0;
    uint shape = lookAndShape.y;
    float width = alongAndWidth.w;
    float glow = glowHidesNearer.x;
    vec3 middle = placeAndTurn.xyz;
    vec3 towards = eye.xyz - middle;
    float distance = max(length(towards), 0.01);
    towards /= distance;

    vec3 across;
    vec3 upward;
    vec3 reach;
    if (shape == Streak || shape == Beam)
    {
        upward = alongAndWidth.xyz / max(length(alongAndWidth.xyz), 1e-6);
        across = cross(upward, towards);
        across /= max(length(across), 0.001);
        reach = alongAndWidth.xyz;

        // A shot that flies past the eye would be a beam across the picture.
        width = shape == Streak ? min(width, length(eye.xyz - middle - reach * corner.y) * 0.012) : width;

        // Never thinner than a pixel, but then fainter.
        float least = distance * right.w * length(right.xyz) * 1.2;
        Share.x = min(width / least, 1.0);
        width = max(width, least);
    }
    else
    {
        bool lies = shape == Lies;
        vec3 first = lies ? vec3(1.0, 0.0, 0.0) : normalize(right.xyz);
        vec3 second = lies ? vec3(0.0, 0.0, 1.0) : normalize(up.xyz);
        vec2 turn = vec2(cos(placeAndTurn.w), sin(placeAndTurn.w));
        across = first * turn.x + second * turn.y;
        upward = second * turn.x - first * turn.y;
        reach = upward * width;
        Share.x = 1.0;
    }

    vec3 place = middle + across * (corner.x * width) + reach * corner.y;
    gl_Position = toClip * vec4(place, 1.0);

    // The depth of a point nearer to the eye, or the ground would cut into it.
    vec4 nearer = toClip * vec4(place + towards * min(glowHidesNearer.z, distance * 0.5), 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;

    vec2 cell = vec2(lookAndShape.x & 3u, lookAndShape.x >> 2u);
    Uv = (cell + 0.5 + corner * vec2(0.47, shape == Beam ? 0.0 : -0.47)) * 0.25;

    vec3 base = color.rgb * color.rgb;
    vec3 shining = base * glow;
    Bright = shining * 1.6 + shining * shining * 0.12;
    Dark = shining * (base * 0.7 + 0.12);
    Light = vec3(0.0, 0.0, 1.0);
    float lit = 1.0 - min(glow, 1.0);
    if (lit > 0.0)
    {
        // Air scatters light towards the eye when the sun is behind it.
        float behind = max(-dot(towards, sunDirection.xyz), 0.0);
        vec3 around = (mix(ambientDown.rgb, ambientUp.rgb, 0.4) * (1.0 - taken) + lampsAt(middle, vec3(0.0)) * 2.5) * 0.85;
        vec3 sun = sunColor.rgb * (sunReaches(middle, vec3(0.0)) * (0.55 + 0.35 * behind * behind * behind));
        Bright += base * (around + sun) * lit;
        Dark += base * around * (0.72 * lit);
        vec3 toSun = vec3(dot(sunDirection.xyz, across), dot(sunDirection.xyz, upward), dot(sunDirection.xyz, towards));
        Light = normalize(mix(toSun, Light, min(glow, 1.0)));
    }

    vec4 air = fogAt(middle);
    float hides = glowHidesNearer.y;
    Bright = film(mix(Bright, air.rgb * hides, air.w));
    Dark = film(mix(Dark, air.rgb * hides, air.w));

    // What is right before the eye would fill the picture.
    float size = width * 0.8 + (shape == Streak || shape == Beam ? length(reach) * 1.5 : 0.0);
    float near = clamp((distance - 0.3) / (size + 0.15), 0.0, 1.0);
    Share = vec2(Share.x * color.a * near, hides);
}
