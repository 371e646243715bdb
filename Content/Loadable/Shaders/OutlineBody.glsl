// below overlay
// A body as one flat colour, where its mask has left room. Nothing is quite black: that is what masks leave.
uniform vec4 _Color;

out vec4 result;

void main()
{
    result = vec4(max(_Color.rgb, vec3(0.004)), 1.0);
}
