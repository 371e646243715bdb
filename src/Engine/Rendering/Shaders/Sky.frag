#include "View.glsl"
#include "Clouds.glsl"

in vec2 Place;

out vec4 result;

void main()
{
    vec3 direction = normalize(ahead.xyz + right.xyz * Place.x + up.xyz * (Place.y * ahead.w));
    float toSun = max(dot(direction, sunDirection.xyz), 0.0);
    vec3 color = skyAt(direction);
    float rim = 1.0 - horizon.w;
    float disc = smoothstep(horizon.w - max(rim, 1e-6) * 0.5, horizon.w, toSun) * 9.0 + pow(toSun, 600.0) * 0.5;
    color += sunColor.rgb * disc * step(1e-7, rim);

    // Clouds are lit where they are thicker here than a little nearer to the sun. The finest grain doesn't matter for that.
    vec2 at = cloudPlace(direction);
    vec2 aside = sunDirection.xz * (0.012 / max(length(sunDirection.xz), 1e-4));
    float here = cloudThickness(at);
    float nearer = texture(noise, at + aside).r * 0.62 + texture(noise, at * 2.3 + 0.37 + aside * 2.3).g * 0.3;
    float cover = cloudCover(here, direction);
    float lit = clamp((here - nearer) * 4.5 + 0.5, 0.0, 1.0);
    float six = sixthPower(toSun);
    vec3 cloud = mix(cloudDark.rgb, cloudLit.rgb, lit * 0.75 + 0.25 * (1.0 - cover)) + glow.rgb * six * toSun * toSun * 0.8;
    result = vec4(develop(mix(color, cloud, cover)), 1.0);
}
