// For vertex and fragment programs. Switches: SHADOWS looks up the sun's shadow, LIGHTS adds the lamps near the camera.
uniform sampler2DShadow shadowMap;

float sunReaches(vec3 place, vec3 normal)
{
#ifdef SHADOWS
    vec3 at = (toShadow * vec4(place + normal * 0.07, 1.0)).xyz;
    vec2 fromMiddle = abs(at.xy - 0.5);
    float edge = max(fromMiddle.x, fromMiddle.y);
    if (edge < 0.49)
    {
        const float Step = 1.0 / SHADOW_SIZE;
        float share = 0.25 * (texture(shadowMap, vec3(at.xy + vec2(-0.35, -1.0) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(1.0, -0.35) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(0.35, 1.0) * Step, at.z))
            + texture(shadowMap, vec3(at.xy + vec2(-1.0, 0.35) * Step, at.z)));

        // Shadows fade out at the border of the map.
        return mix(share, 1.0, clamp((edge - 0.41) * 12.5, 0.0, 1.0));
    }
#endif
    return 1.0;
}

// The light of all lamps at a place.
vec3 lampsAt(vec3 place, vec3 normal)
{
    vec3 light = vec3(0.0);
#ifdef LIGHTS
    for (int i = 0; i < LightCount; i++)
    {
        vec3 way = lightPlaces[i].xyz - place;
        float square = dot(way, way);
        float range = lightPlaces[i].w;
        if (square < range * range)
        {
            vec3 direction = way * inversesqrt(square);
            float near = 1.0 - square / (range * range);
            float beam = clamp((dot(-direction, lightBeams[i].xyz) - lightBeams[i].w) * lightColors[i].w, 0.0, 1.0);
            light += lightColors[i].rgb * (near * near * beam / (1.0 + square * 0.35)
                * (max(dot(normal, direction), 0.0) * 0.8 + 0.2));
        }
    }
#endif
    return light;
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
    light += lampsAt(place, normal) * mix(sky, 1.0, 0.5);
    return light;
}
