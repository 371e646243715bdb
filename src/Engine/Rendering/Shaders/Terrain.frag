// Switches: PAINT takes the layers' weights from a texture instead of the grid points, BLENDS_OFF and STROKES_OFF save noise.
#include "View.glsl"
#include "Light.glsl"

in vec3 Place;
in vec3 Normal;
in vec4 Weights;
in vec4 Fog;

// Two colours for each layer, as light; the first one's alpha is the layer's grit.
uniform vec4 colors[4];
uniform vec4 otherColors[4];

#ifdef PAINT
uniform sampler2D paint;
uniform vec4 paintArea;   // the corner of the terrain on the ground, 1 / width
#endif

out vec4 result;

void main()
{
    vec4 weights = Weights;
#ifdef PAINT
    vec2 at = (Place.xz - paintArea.xy) * paintArea.z;
    weights = texture(paint, vec2(at.x, 1.0 - at.y));
#endif
    vec4 fine = vec4(0.5);
#ifndef BLENDS_OFF
    fine = texture(noise, Place.xz * 0.11);
#endif
    float patches = texture(noise, Place.xz * 0.013).g;
    float strokes = 0.0;
#ifndef STROKES_OFF
    strokes = texture(noise, Place.xz * 0.31).a * 2.0 - 1.0;
#endif

    // Noise frays the borders of the layers, but makes nothing where there is none.
    float fray = (fine.b - 0.5) * 0.55;
    vec3 shares = smoothstep(0.36, 0.64, weights.rgb + fray * step(0.01, weights.rgb));
    vec3 color = mix(colors[0].rgb, otherColors[0].rgb, smoothstep(0.3, 0.7, patches + (fine.r - 0.5) * 0.3));
    color = mix(color, mix(colors[3].rgb, otherColors[3].rgb, fine.r), shares.b);
    color = mix(color, mix(colors[1].rgb, otherColors[1].rgb, fine.g), shares.r);
    color = mix(color, mix(colors[2].rgb, otherColors[2].rgb, fine.r), shares.g);
    float grit = mix(colors[1].a * shares.r, colors[2].a, shares.g);
#ifndef STROKES_OFF
    if (grit > 0.01)
    {
        // Stones of a hand's width, light and dark, and hollows between them.
        vec4 stones = texture(noise, Place.xz * 1.15);
        color *= 1.0 + grit * (0.34 * smoothstep(0.58, 0.66, stones.r) - 0.26 * smoothstep(0.6, 0.68, stones.g)
            - 0.2 * (1.0 - smoothstep(0.36, 0.44, stones.b)));
        strokes *= 1.0 - grit;
    }
#endif
    color *= 1.0 + strokes * mix(0.34, 0.16, shares.r);
    if (shadowTone.w > 0.0)
    {
        // Thin where people walk, so that ways show, and blown away here and there.
        float thick = smoothstep(0.26, 0.46, patches + (fine.b - 0.5) * 0.5 - 0.22 * shares.r);
        color = mix(color, snowed(color, Normal.y, weights.a, 0.66) * (0.87 + 0.26 * fine.g + 0.14 * strokes), (0.35 + 0.65 * thick) * (1.0 - 0.6 * shares.r));
    }

    vec3 heat = vec3(0.0);
    if (clouds.w > 0.0)
    {
        // The ground dries over the fire and cracks, and what glows below shows in the cracks.
        vec4 rough = texture(noise, Place.xz * 0.021);
        float near = clouds.w * smoothstep(0.53, 0.68, rough.r + (fine.r - 0.5) * 0.25);
        float crack = (1.0 - smoothstep(0.0, 0.028, abs(fine.b - 0.5))) * smoothstep(0.45, 1.0, near)
            * (1.0 - smoothstep(35.0, 80.0, length(Place - eye.xyz)));
        color = mix(color, vec3(0.17, 0.125, 0.085) * (0.75 + 0.5 * fine.g), 0.8 * near);
        heat = vec3(0.8, 0.15, 0.02) * (crack * (0.6 + 0.4 * sin(eye.w * 0.9 + rough.g * 30.0)));
    }

    color = color * lightAt(Place, normalize(Normal), weights.a, 0.0) + heat;
    result = vec4(develop(mix(color, Fog.rgb, Fog.w)), 1.0);
}
