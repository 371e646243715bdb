// Switches: TEXTURE, TEXTURE_OFF for the mean colour of one, CUTOUT, LEAVES as in Mesh.vert, BODY for shapes on bones, whose facets find normals of their own, and one of GLOW, WINDOW, BLEND for surfaces that aren't plainly lit.
#include "View.glsl"
#include "Cutout.glsl"
#ifndef LEAVES
#include "Light.glsl"
#endif
#ifdef WINDOW
#include "Mirror.glsl"
#endif

in vec2 Uv;
in vec3 Place;
in vec3 Normal;
in vec4 Color;
in vec4 Fog;
#ifdef BODY
in float Own;
uniform float softness;
#endif
#ifdef LEAVES
in vec3 Light;
#endif

#ifdef TEXTURE
uniform sampler2D _MainTex;
uniform vec4 _MainTex_Area;
#endif
uniform vec4 _Color;
#ifdef GLOW
uniform float _Strength;
uniform float _Lamp;
#endif

out vec4 result;

void main()
{
#ifdef BODY
    vec3 facet = cross(dFdx(Place), dFdy(Place));
    vec3 surface = normalize(dot(facet, eye.xyz - Place) < 0.0 ? -facet : facet);
    if (softness > 0.0)
    {
        // The inside of a sleeve is lit from its own side.
        vec3 skin = normalize(Normal);
        surface = normalize(mix(surface, dot(skin, surface) < 0.0 ? -skin : skin, softness));
    }
#else
    vec3 surface = normalize(Normal);
#endif
    vec3 color = Color.rgb * _Color.rgb * _Color.rgb;
    float alpha = 1.0;
#ifdef BLEND
    alpha = _Color.a;
#endif
#ifdef TEXTURE
    vec4 texel = texture(_MainTex, Uv * _MainTex_Area.xy + _MainTex_Area.zw);
#ifdef CUTOUT
    if (texel.a < LeafEdge)
    {
        discard;
    }
#endif
    color *= texel.rgb * texel.rgb;
#ifdef LEAVES
    color *= LeafLight;
#endif
#ifdef BLEND
    alpha *= texel.a;
#endif
#endif
#ifdef TEXTURE_OFF
    // About the mean light of a texture of wood, stone or the like.
    color *= 0.743;
#endif
#if defined(GLOW)
    // Squared once more, because what shines fades to white on the film.
    color *= color * (_Strength * mix(1.0, sunColor.w, _Lamp));
#elif defined(LEAVES)
    color *= Light;
#elif defined(WINDOW)
    vec3 way = normalize(Place - eye.xyz);
    float share = 0.42 + 0.58 * pow(max(1.0 - abs(dot(way, surface)), 0.0), 3.0);
    vec3 glass = vec3(0.035, 0.045, 0.055) * lightAt(Place, surface, Color.a, 0.0) + mirroredAt(Place, reflect(way, surface)) * share;
    color = mix(glass, color * 2.2 * (0.55 + 0.45 * Color.a), sunColor.w);
#elif defined(BODY)
    color *= mix(lightAt(Place, surface, Color.a, 0.0), color * 5.0, Own);
#else
    color *= lightAt(Place, surface, Color.a, 0.0);
#endif
    result = vec4(develop(mix(color, Fog.rgb, Fog.w)), alpha);
}
