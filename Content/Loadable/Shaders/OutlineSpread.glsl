// Along _OutlinePostProcessDirection, which is in widths and heights of the picture, each point takes the mean of its neighbours (passes 0 and 2) or the strongest of them (1 and 3). In passes 2 and 3 the steps are as wide as _InfoBuffer says: red for the mean, green for the strongest.
in vec2 Place;

uniform sampler2D _MainTex;
uniform sampler2D _InfoBuffer;
uniform vec4 _OutlinePostProcessDirection;

out vec4 result;

void main()
{
    vec2 at = Place * 0.5 + 0.5;
    vec2 way = _OutlinePostProcessDirection.xy;
#if PASS == 2
    way *= texture(_InfoBuffer, at).r;
#elif PASS == 3
    way *= texture(_InfoBuffer, at).g;
#endif
    vec4 middle = texture(_MainTex, at);
    vec4 a = texture(_MainTex, at + way);
    vec4 b = texture(_MainTex, at - way);
#if PASS == 0 || PASS == 2
    result = middle * 0.4 + (a + b) * 0.3;
#else
    vec4 strongest = a.a > b.a ? a : b;
    result = middle.a >= strongest.a ? middle : strongest;
#endif
}
