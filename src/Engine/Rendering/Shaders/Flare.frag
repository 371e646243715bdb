in vec2 FromMiddle;
in vec4 Tint;

uniform vec4 color;

out vec4 result;

void main()
{
    float near = max(1.0 - length(FromMiddle), 0.0);
    float shape = mix(near * near * near, smoothstep(0.0, 0.12, near) * (1.0 - 0.6 * near), Tint.w);
    result = vec4(color.rgb * Tint.rgb * shape, 0.0);
}
