// A texture as it is: what a camera has drawn was lit and developed there.
in vec2 Uv;

uniform sampler2D _MainTex;
uniform vec4 _MainTex_Area;
uniform vec4 _Color;

out vec4 result;

void main()
{
    result = vec4(texture(_MainTex, Uv * _MainTex_Area.xy + _MainTex_Area.zw).rgb * _Color.rgb, 1.0);
}
