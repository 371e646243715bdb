#ifdef WORLD
#include "View.glsl"
#endif

layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;

// From pixels to the window, or from a canvas to the world.
uniform mat4 place;

out vec2 Uv;
out vec4 Color;

void main()
{
    Uv = uv;
    Color = color;
    gl_Position = place * vec4(position, 1.0);
#ifdef WORLD
    gl_Position = toClip * gl_Position;
#endif
}
