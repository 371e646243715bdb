// One triangle that covers the whole target; it needs no vertex data.
out vec2 Place;

void main()
{
    Place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
    gl_Position = vec4(Place, 0.99999, 1.0);
}
