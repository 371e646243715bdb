// What a smooth surface mirrors: the sky as it is now, and before it the things that the reflection probe has seen.
uniform sampler2D reflections;

vec3 mirroredAt(vec3 place, vec3 direction)
{
    direction.y = abs(direction.y);
    vec3 color = skyAt(direction) * 0.85;
    if (probeSize.w > 0.0)
    {
        // From where the direction meets the box, seen from its middle.
        vec3 from = place - probePlace.xyz;
        vec3 ways = (probeSize.xyz - sign(direction) * from) / max(abs(direction), 1e-6);
        vec3 seen = normalize(from + direction * max(min(ways.x, min(ways.y, ways.z)), 0.0));
        vec4 things = texture(reflections, seen.xz / (1.0 + max(seen.y, 0.0)) * 0.5 + 0.5);
        color = mix(color, things.rgb * things.rgb * probePlace.w * ambientUp.rgb * 3.0 / max(ambientUp.r + ambientUp.g + ambientUp.b, 0.0001), things.a);
    }

    return color;
}
