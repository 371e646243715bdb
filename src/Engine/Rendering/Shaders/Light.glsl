// For vertex and fragment programs. Switches: SHADOWS looks up the sun's shadow. LIGHTS adds the lamps, TORCH the torch;
// LAMP_SHADOWS has walls stop them, which is the dear part.
uniform sampler2DShadow shadowMap;
#ifdef LIGHTS
uniform usampler2D lampMap;
#endif
#if defined(LIGHTS) || defined(TORCH)
uniform sampler2DShadow lampShadows;
#endif

float sunReaches(vec3 place, vec3 normal)
{
#ifdef SHADOWS
    vec3 at = (toShadow * vec4(place + normal * 0.07, 1.0)).xyz;
    vec2 fromMiddle = abs(at.xy - shadowEdge.xy);
    float fading = (max(fromMiddle.x, fromMiddle.y) - shadowEdge.z) * 12.5;
    if (fading < 1.0)
    {
        const float Step = 1.0 / SHADOW_SIZE;
        float share = 0.25 * (texture(shadowMap, vec3(at.xy + vec2(-0.35, -1.0) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(1.0, -0.35) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(0.35, 1.0) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(-1.0, 0.35) * Step, at.z)));

        return mix(share, 1.0, max(fading, 0.0));
    }
#endif
    return 1.0;
}

#ifdef LIGHTS
// Whether a lamp's light gets to a place. Its shadows lie in a row of six tiles, one for each side of a cube.
float lampReaches(float row, vec3 way, vec3 place, float range)
{
#ifdef LAMP_SHADOWS
    const float Near = 0.15;
    vec3 size = abs(way);
    bool alongX = size.x > size.y && size.x > size.z;
    bool alongY = !alongX && size.y > size.z;
    float ahead = alongX ? way.x : alongY ? way.y : way.z;
    int side = (alongX ? 0 : alongY ? 2 : 4) + (ahead < 0.0 ? 1 : 0);
    vec3 from = place - sidePlaces[int(max(row, 0.0)) * 6 + side].xyz;
    float depth = max(abs(alongX ? from.x : alongY ? from.y : from.z), 0.001);
    vec2 tile = (alongX ? from.zy : alongY ? from.xz : from.xy) / (depth * 2.06) + 0.5;
    float far = range / (range - Near);
    vec3 at = vec3((vec2(side, floor(row)) + clamp(tile, 0.003, 0.997)) * 0.125, far - far * Near / depth);
    return mix(1.0, textureLod(lampShadows, at, 0.0), min(fract(row) * 1.02, 1.0));
#else
    return 1.0;
#endif
}

#endif

#ifdef TORCH
vec3 torchAt(vec3 place, vec3 normal)
{
    vec3 way = torchPlace.xyz - place;
    float square = dot(way, way);
    vec3 direction = way * inversesqrt(max(square, 1e-6));
    float inside = clamp((dot(-direction, torchBeam.xyz) - torchBeam.w) / (1.0 - torchBeam.w), 0.0, 1.0);
    float near = max(1.0 - square / (torchPlace.w * torchPlace.w), 0.0);

    // As a lens throws it: a wide dim ring with a soft edge, and a hot middle.
    float beam = 0.16 * smoothstep(0.0, 0.3, inside) + 0.34 * inside * inside + 0.5 * sixthPower(inside);
    vec4 map = torchToMap * vec4(place + normal * (0.015 + 0.004 * sqrt(square)), 1.0);
    vec3 at = map.xyz / map.w;
#ifdef LAMP_SHADOWS
    const float Step = 0.8 / 2048.0;
    float share = 0.25 * (textureLod(lampShadows, at + vec3(-0.35, -1.0, 0.0) * Step, 0.0)
        + textureLod(lampShadows, at + vec3(1.0, -0.35, 0.0) * Step, 0.0)
        + textureLod(lampShadows, at + vec3(0.35, 1.0, 0.0) * Step, 0.0)
        + textureLod(lampShadows, at + vec3(-1.0, 0.35, 0.0) * Step, 0.0));
#else
    float share = textureLod(lampShadows, at, 0.0);
#endif
    share = mix(1.0, share, torchColor.w);
    return torchColor.rgb * (beam * share * near * near / (1.0 + square * 0.05)
        * (max(dot(normal, direction), 0.0) * 0.92 + 0.08));
}
#endif

// The light of all lamps at a place. Where little sky is seen, walls throw some of it back into the shadows; from a lamp outside
// the eye's room that would come through them.
vec3 lampsAt(vec3 place, vec3 normal, float sky)
{
    vec3 light = vec3(0.0);
#ifdef LIGHTS
    float thrownBack = 0.3 * (1.0 - sky);
    ivec2 at = clamp(ivec2(floor((place.xz - lampArea.xy) * 0.4)), ivec2(0), ivec2(63));
    at.y += (place.y > lampArea.z ? 64 : 0) + (place.y > lampArea.w ? 64 : 0);
    uvec2 numbers = texelFetch(lampMap, at, 0).rg;

    // The test stands at the end: the whole loop would run once more for nothing otherwise.
    do
    {
        uint number = numbers.x & 255u;
        numbers = uvec2((numbers.x >> 8) | (numbers.y << 24), (numbers.y >> 8) | 0xFF000000u);
        vec4 lamp = lampPlaces[min(number, 31u)];
        vec4 color = lampColors[min(number, 31u)];
        vec3 way = lamp.xyz - place;
        float square = dot(way, way);
        vec3 direction = way * inversesqrt(max(square, 1e-6));
        float near = number == 255u ? 0.0 : max(1.0 - square / (lamp.w * lamp.w), 0.0);
        float share = lampReaches(color.w, -way, place + normal * 0.05, abs(lamp.w));
        light += color.rgb * (near * near / (1.0 + square * 0.35)
            * (share * (max(dot(normal, direction), 0.0) * 0.8 + 0.2) + (lamp.w > 0.0 ? thrownBack : 0.0)));
    }
    while ((numbers.x & 255u) != 255u);
#endif
#ifdef TORCH
    light += torchAt(place, normal);
#endif
    return light * mix(sky, 1.0, 0.5);
}

// The same out in the open.
vec3 lampsAt(vec3 place, vec3 normal)
{
    return lampsAt(place, normal, 1.0);
}

// All light at a place. Sky says how much of the sky it sees, through how much light leaves let through.
vec3 lightAt(vec3 place, vec3 normal, float sky, float through)
{
    float toSun = dot(normal, sunDirection.xyz);
    float direct = max(toSun, 0.0) + through * max(-toSun, 0.0);
    if (direct > 0.0)
    {
        direct *= sunReaches(place, normal) * mix(sky, 1.0, 0.6);
    }

    vec3 light = sunColor.rgb * direct + mix(ambientDown.rgb, ambientUp.rgb, normal.y * 0.5 + 0.5) * sky;
    return light + lampsAt(place, normal, sky);
}
