// The silhouettes without what their masks have blackened. Points aren't mixed, or black would darken the halo.
in vec2 Place;

uniform sampler2D _MainTex;

out vec4 result;

void main()
{
    vec4 body = texelFetch(_MainTex, ivec2((Place * 0.5 + 0.5) * vec2(textureSize(_MainTex, 0))), 0);
    result = max(body.r, max(body.g, body.b)) > 0.002 ? body : vec4(0.0);
}
