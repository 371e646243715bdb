// blended
// Lays the halo over the picture.
in vec2 Place;

uniform sampler2D _MainTex;

out vec4 result;

void main()
{
    vec4 halo = texture(_MainTex, Place * 0.5 + 0.5);
    result = vec4(halo.rgb / max(halo.a, 0.01), smoothstep(0.02, 0.75, halo.a));
}
