in vec2 Uv;
in vec4 Color;

uniform sampler2D picture;

out vec4 result;

void main()
{
    result = texture(picture, Uv) * Color;
}
