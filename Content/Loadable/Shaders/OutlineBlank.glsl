// overlay through
// Cuts a body out of its halo.
out vec4 result;

void main()
{
    result = vec4(0.0);
}
