// The atlas has no colours but the way that each facet looks, and in alpha how much there is.
uniform sampler2D atlas;

in vec2 Uv;
flat in vec3 Bright;
flat in vec3 Dark;
flat in vec3 Light;
flat in vec2 Share;

out vec4 result;

void main()
{
    vec4 texel = texture(atlas, Uv);
    float share = texel.a * Share.x;
    float shade = clamp(dot(texel.rgb * 2.0 - 1.0, Light) * 0.5 + 0.5, 0.0, 1.0);
    result = vec4(mix(Dark, Bright, shade) * share, share * Share.y);
}
