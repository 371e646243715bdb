// The silhouettes without what their masks have blackened.
in vec2 Place;

uniform sampler2D _MainTex;

out vec4 result;

void main()
{
    vec4 body = texture(_MainTex, Place * 0.5 + 0.5);
    result = max(body.r, max(body.g, body.b)) > 0.002 ? body : vec4(0.0);
}
