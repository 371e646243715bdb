// Blends each pixel along the stronger of the two edges that run through it.
in vec2 Place;

uniform sampler2D picture;

out vec4 result;

float brightness(vec3 color)
{
    return dot(color, vec3(0.3, 0.6, 0.1));
}

vec3 pixel(ivec2 place, ivec2 last)
{
    return texelFetch(picture, clamp(place, ivec2(0), last), 0).rgb;
}

void main()
{
    ivec2 place = ivec2(gl_FragCoord.xy);
    ivec2 last = textureSize(picture, 0) - 1;
    vec4 middle = texelFetch(picture, place, 0);
    vec3 left = pixel(place - ivec2(1, 0), last);
    vec3 right = pixel(place + ivec2(1, 0), last);
    vec3 below = pixel(place - ivec2(0, 1), last);
    vec3 above = pixel(place + ivec2(0, 1), last);
    float across = abs(brightness(left) - brightness(right));
    float upward = abs(brightness(below) - brightness(above));
    vec3 along = across > upward ? (below + above) * 0.5 : (left + right) * 0.5;
    float share = 0.5 * smoothstep(0.06, 0.22, max(across, upward));
    result = vec4(mix(middle.rgb, along, share), middle.a);
}
