// The nearest surface of a body covers with black what is to have no halo, and leaves the rest free. _Behind: 0 for a halo round what is seen, 1 round what something hides.
#include "View.glsl"

uniform sampler2D sceneDepth;
uniform float _Behind;

out vec4 result;

void main()
{
    float before = texture(sceneDepth, gl_FragCoord.xy * vec2(right.w, up.w)).r;

    // The picture may have fewer points: on a steep surface its depth is that of a place beside this one.
    bool isHidden = gl_FragCoord.z > before + 0.00003 + 2.0 * fwidth(gl_FragCoord.z);
    result = vec4(0.0, 0.0, 0.0, isHidden == (_Behind > 0.5) ? 0.0 : 1.0);
}
