#include "View.glsl"

in vec2 Place;

out vec4 result;

void main()
{
    vec3 direction = normalize(ahead.xyz + right.xyz * Place.x + up.xyz * (Place.y * ahead.w));
    float toSun = max(dot(direction, sunDirection.xyz), 0.0);
    vec3 color = skyAt(direction);
    float night = horizon.w;
    if (night > 0.0 && direction.y > 0.0)
    {
        vec3 cell = direction * 130.0;
        float luck = fract(sin(dot(floor(cell), vec3(12.989, 78.233, 37.719))) * 43758.5);
        if (luck > 0.992)
        {
            float size = smoothstep(0.32, 0.05, length(fract(cell) - 0.5));
            color += night * vec3(0.8, 0.9, 1.0) * size * (luck - 0.992) * 90.0 * smoothstep(0.0, 0.25, direction.y);
        }
    }

    vec3 sun = vec3(smoothstep(0.9998, 0.9999, toSun) * 9.0 + pow(toSun, 600.0) * 0.5);
    vec3 moon = vec3(smoothstep(0.99965, 0.9998, toSun) * 7.0);
    color += sunColor.rgb * mix(sun, moon, night);

    vec2 at = direction.xz / (max(direction.y, 0.0) + 0.16) * 0.075 + eye.w * 0.0004;
    vec2 step = normalize(sunDirection.xz) * 0.012;
    float here = texture(noise, at).r * 0.62 + texture(noise, at * 2.3 + 0.37).g * 0.3 + texture(noise, at * 5.9).b * 0.08;
    float nearer = texture(noise, at + step).r * 0.62 + texture(noise, at * 2.3 + 0.37 + step * 2.3).g * 0.3;
    float cover = smoothstep(clouds.x, clouds.x + clouds.y, here) * smoothstep(0.015, 0.16, direction.y) * clouds.z;
    float lit = clamp((here - nearer) * 4.5 + 0.5, 0.0, 1.0);
    float six = sixthPower(toSun);
    vec3 cloud = mix(cloudDark.rgb, cloudLit.rgb, lit * 0.75 + 0.25 * (1.0 - cover)) + glow.rgb * six * toSun * toSun * 0.8;
    result = vec4(develop(mix(color, cloud, cover)), 1.0);
}
