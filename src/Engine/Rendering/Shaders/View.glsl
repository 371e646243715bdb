// What all programs of the 3D view know about the camera, the sky and the lights near it. ViewBlock.cs has the same order.
const int LampCount = 32;
const int SideCount = 48;
const int RoofCount = 4;

layout(std140) uniform View
{
    mat4 toClip;
    mat4 toShadow;
    vec4 shadowEdge;     // the place in the shadow map round which shadows fade, and z: from how far on
    vec4 eye;            // w: game time
    vec4 right;          // the camera's axes, as long as half the picture at distance 1; w: 1 / width
    vec4 up;             // w: 1 / height
    vec4 ahead;          // w: −1 where the picture is drawn upside down
    vec4 sunDirection;   // towards the sun; w: exposure
    vec4 sunColor;       // w: how much the lamps are lit
    vec4 ambientUp;      // light from above; w: saturation
    vec4 ambientDown;    // light from below; w: how much the corners of the picture darken
    vec4 horizon;        // w: cosine of half the sun's disc
    vec4 zenith;
    vec4 glow;           // round the sun; w: how far the clouds have turned
    vec4 fog;            // density at the ground, fall-off with height, level of the ground, density everywhere
    vec4 shadowTone;     // added to dark tones; w: how much snow lies
    vec4 clouds;         // threshold, softness, share; w: how much burns below the ground
    vec4 cloudLit;       // w: where haze begins
    vec4 cloudDark;      // w: 1 / the way from there to where it hides everything
    vec4 wind;           // how far all leans to the east and north, how restless it is
    vec4 lampPlaces[LampCount];   // w: range, negative for a lamp in the open while the eye is in a room
    vec4 lampColors[LampCount];   // w: the row of its shadows and, as fraction, how much they darken; −1 without
    vec4 sidePlaces[SideCount];   // from where each side of a lamp's shadows was drawn
    vec4 lampArea;       // of the lamp map: its corner on the ground, the heights of floor and ceiling round the eye
    mat4 torchToMap;
    vec4 torchPlace;     // w: range
    vec4 torchColor;     // w: 0 if nothing stops its light
    vec4 torchBeam;      // where it points; w: cosine of half its angle
    vec4 probePlace;     // of the reflection probe; w: how bright the mirrored things are
    vec4 probeSize;      // half the size of its box; w: 0 where there is nothing but sky to mirror
    vec4 roofPlaces[RoofCount];   // below which no snow lies: the middle, and in w the ceiling; only where there is snow
    vec4 roofSizes[RoofCount];    // half the lengths of their sides, sine and cosine of their turn
};

uniform sampler2D noise;

float sixthPower(float value)
{
    float square = value * value;
    return square * square * square;
}

vec3 skyAt(vec3 direction)
{
    float height = max(direction.y, 0.0);
    float six = sixthPower(max(dot(direction, sunDirection.xyz), 0.0));
    float low = exp(-height * 5.0);
    vec3 color = mix(zenith.rgb, horizon.rgb, low * 0.85 + 0.15 * exp(-height * 1.6));
    return color + glow.rgb * (six * 0.35 * low + six * six * six * six * 0.5 * exp(-height * 2.0));
}

// The colour of the air between the eye and a place, and in w how much of the place it hides.
vec4 fogAt(vec3 place)
{
    vec3 way = place - eye.xyz;
    float distance = length(way);
    vec3 direction = way / max(distance, 0.001);
    float rise = direction.y * distance * fog.y;
    float thickness = fog.x * exp(-max(eye.y - fog.z, -8.0) * fog.y) * distance
        * (abs(rise) > 0.001 ? (1.0 - exp(-rise)) / rise : 1.0) + distance * fog.w;
    float six = sixthPower(max(dot(direction, sunDirection.xyz), 0.0));
    float haze = clamp((distance - cloudLit.w) * cloudDark.w, 0.0, 1.0);
    return vec4(horizon.rgb + glow.rgb * (six * 0.35 + six * six * six * six * 0.5), 1.0 - exp(-thickness) * (1.0 - haze * haze));
}

// Whether a place lies in a house. Its attic has level floors as well, but no roof does.
bool isRoofed(vec3 place, float up)
{
    for (int i = 0; i < RoofCount; i++)
    {
        vec2 way = place.xz - roofPlaces[i].xz;
        vec4 size = roofSizes[i];
        vec2 inside = size.xy - abs(vec2(way.x * size.w - way.y * size.z, way.x * size.z + way.y * size.w));
        if (size.x > 0.0 && min(inside.x, inside.y) > -0.3 && place.y < roofPlaces[i].w + (up > 0.97 ? 2.5 : 0.0))
        {
            return true;
        }
    }

    return false;
}

// Snow lies on what looks up to the open sky, and holds from a steepness on: 0.4 for twigs, 0.66 for stone and ground.
vec3 snowed(vec3 color, float up, float sky, float hold)
{
    return mix(color, vec3(0.36, 0.41, 0.5), shadowTone.w * smoothstep(hold, hold + 0.28, up) * smoothstep(0.5, 0.8, sky));
}

// From light to what a screen shows: exposure, film curve, square root, grading. What is lit in corners may be developed there.
vec3 film(vec3 color)
{
    color *= sunDirection.w;
    color = (color * (2.51 * color + 0.03)) / (color * (2.43 * color + 0.59) + 0.14);
    color = sqrt(clamp(color, 0.0, 1.0));
    return mix(vec3(dot(color, vec3(0.3, 0.6, 0.1))), color, ambientUp.w) + shadowTone.rgb * (1.0 - color);
}

#ifdef FRAGMENT
// The film, darker towards the corners of the picture.
vec3 develop(vec3 color)
{
    vec2 fromMiddle = gl_FragCoord.xy * vec2(right.w, up.w) - 0.5;
    return film(color) * (1.0 - ambientDown.w * dot(fromMiddle, fromMiddle));
}
#endif
