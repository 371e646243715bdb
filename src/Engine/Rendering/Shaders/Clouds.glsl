// Where a direction meets the layer of clouds; the clouds drift, and turn with the sky.
vec2 cloudPlace(vec3 direction)
{
    vec2 turn = vec2(cos(glow.w), sin(glow.w));
    vec2 at = vec2(dot(direction.xz, turn), dot(direction.zx, vec2(turn.x, -turn.y)));
    return at / (max(direction.y, 0.0) + 0.16) * 0.075 + eye.w * 0.0004;
}

// How thick the layer is there, 0 to 1.
float cloudThickness(vec2 at)
{
    return texture(noise, at).r * 0.62 + texture(noise, at * 2.3 + 0.37).g * 0.3 + texture(noise, at * 5.9).b * 0.08;
}

// How much a layer of that thickness hides.
float cloudCover(float thickness, vec3 direction)
{
    return smoothstep(clouds.x, clouds.x + clouds.y, thickness) * smoothstep(0.015, 0.16, direction.y) * clouds.z;
}
