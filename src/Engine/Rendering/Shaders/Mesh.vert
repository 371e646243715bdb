// Switches: LEAVES turns the corners of leaf pictures towards the eye and lights them here instead of for each pixel;
// HEAVEN puts the mesh behind everything, as far away as ever; GRASS takes places in the world instead of instances, and what a room takes from all of them; BODY is for shapes on bones; no snow lies on what has GLOW; DEPTH leaves out all but the place.
#include "View.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalAndSway;
layout(location = 2) in vec4 colorAndSky;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec2 spread;
layout(location = 5) in vec4 toWorldX;
layout(location = 6) in vec4 toWorldY;
layout(location = 7) in vec4 toWorldZ;
layout(location = 8) in vec4 tint;

#if defined(GRASS) && !defined(DEPTH)
uniform vec4 taken;   // by the room: red, green, blue, sky
#endif

// Depths and colours are drawn by different programs and must lie in the same place.
invariant gl_Position;

out vec2 Uv;
#ifndef DEPTH
out vec3 Place;
out vec3 Normal;
out vec4 Color;
out vec4 Fog;
#ifdef BODY
out float Own;
#endif
#ifdef LEAVES
#include "Light.glsl"
out vec3 Light;
#endif
#endif

void main()
{
    Uv = uv;
#ifdef GRASS
    vec3 place = position;
    vec3 normal = normalAndSway.xyz;
    float phase = 0.0;
#else
    vec4 local = vec4(position, 1.0);
    vec3 place = vec3(dot(toWorldX, local), dot(toWorldY, local), dot(toWorldZ, local));
    vec3 squares = toWorldX.xyz * toWorldX.xyz + toWorldY.xyz * toWorldY.xyz + toWorldZ.xyz * toWorldZ.xyz;
    vec3 turned = normalAndSway.xyz / squares;
    vec3 normal = vec3(dot(toWorldX.xyz, turned), dot(toWorldY.xyz, turned), dot(toWorldZ.xyz, turned));
    vec3 shade = tint.rgb;
    float phase = tint.w;
#endif
#ifdef LEAVES
#ifndef GRASS
    vec3 apart = (normalize(right.xyz) * spread.x + normalize(up.xyz) * spread.y) * (8.0 * sqrt(squares.x));
    place += apart;
    normal = normalize(normal) + apart * 0.55;
#endif
    float sway = normalAndSway.w * wind.z;
    place.xz += sway * vec2(sin(eye.w * 1.7 + place.x * 0.35 + phase), cos(eye.w * 1.3 + place.z * 0.4 + phase))
        + sway * wind.xy * (0.85 + 0.45 * sin(eye.w * 1.2 - place.x * 0.11 - place.z * 0.05) * sin(eye.w * 0.5 + place.z * 0.09 - place.x * 0.03));
#endif
#ifdef HEAVEN
    place += eye.xyz;
    gl_Position = toClip * vec4(place, 1.0);
    gl_Position.z = gl_Position.w * 0.99998;
#else
    gl_Position = toClip * vec4(place, 1.0);
#endif
#ifndef DEPTH
#ifdef GRASS
    vec3 shade = 1.0 - taken.rgb;
    float sky = colorAndSky.a * (1.0 - taken.w);
#else
    float sky = colorAndSky.a * (1.0 + min(tint.w, 0.0));
#endif
    Place = place;
    Normal = normal;
#ifdef BODY
    // Bodies don't sway: there they say how much of their light is their own.
    Own = normalAndSway.w;
#endif
    Color = vec4(colorAndSky.rgb * colorAndSky.rgb * shade, sky);
#if !defined(BODY) && !defined(HEAVEN) && !defined(GLOW)
    if (shadowTone.w > 0.0)
    {
        float upward = normalize(normal).y;
#ifdef LEAVES
        const float hold = 0.4;
#else
        const float hold = 0.66;
#endif
        Color.rgb = isRoofed(place, upward) ? Color.rgb : snowed(Color.rgb, upward, sky, hold);
    }
#endif
    Fog = fogAt(place);
#ifdef LEAVES
    Light = lightAt(place, normalize(normal), sky, 0.3);
#endif
#endif
}
