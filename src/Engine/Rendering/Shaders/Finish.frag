// Switches: SMOOTH blends each pixel along the stronger of the two edges that run through it, LENS parts the colours and darkens towards the corners.
in vec2 Place;

uniform sampler2D picture;
uniform vec4 lens;   // vignette, colour fringes as a share of the height

out vec4 result;

float brightness(vec3 color)
{
    return dot(color, vec3(0.3, 0.6, 0.1));
}

vec3 pixel(ivec2 place, ivec2 last)
{
    vec3 color = texelFetch(picture, clamp(place, ivec2(0), last), 0).rgb;
#ifdef LENS
    ivec2 apart = ivec2(Place * dot(Place, Place) * 0.25 * lens.y * float(last.y));
    color.r = texelFetch(picture, clamp(place + apart, ivec2(0), last), 0).r;
    color.b = texelFetch(picture, clamp(place - apart, ivec2(0), last), 0).b;
#endif
    return color;
}

void main()
{
    ivec2 place = ivec2(gl_FragCoord.xy);
    ivec2 last = textureSize(picture, 0) - 1;
    vec3 middle = pixel(place, last);
#ifdef SMOOTH
    vec3 left = pixel(place - ivec2(1, 0), last);
    vec3 right = pixel(place + ivec2(1, 0), last);
    vec3 below = pixel(place - ivec2(0, 1), last);
    vec3 above = pixel(place + ivec2(0, 1), last);
    float across = abs(brightness(left) - brightness(right));
    float upward = abs(brightness(below) - brightness(above));
    vec3 along = across > upward ? (below + above) * 0.5 : (left + right) * 0.5;
    middle = mix(middle, along, 0.5 * smoothstep(0.06, 0.22, max(across, upward)));
#endif
#ifdef LENS
    middle *= 1.0 - lens.x * 0.5 * dot(Place, Place);
#endif
    result = vec4(middle, texelFetch(picture, place, 0).a);
}
