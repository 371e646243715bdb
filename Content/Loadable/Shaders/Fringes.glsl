// blended: a dark rim with fringes of cold and warm light, as through thick glass.
in vec2 Place;

uniform float _Strength;

out vec4 result;

void main()
{
    float far = length(Place) * 0.7071;
    float rim = smoothstep(0.95 - _Strength * 0.85, 1.0, far);
    float fromWarm = (far - 0.62) * 9.0;
    float fromCold = (far - 0.78) * 9.0;
    float warm = exp(-fromWarm * fromWarm);
    float cold = exp(-fromCold * fromCold);
    vec3 color = vec3(0.9, 0.35, 0.12) * warm + vec3(0.1, 0.4, 0.9) * cold;
    float alpha = rim * (0.35 + 0.6 * _Strength);
    result = vec4(color * _Strength * (1.0 - far * 0.4), alpha);
}
