/*
 * Holds the ground names as compile-time constants under the same "surface" key that marks
 * SurfaceName in FootStepManager.SurfaceType, so both sides must agree on the text.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The kinds of ground, as "SurfaceName" calls them.</summary>
public static class Surfaces
{
    [GivesName("surface")] public const string Grass = "Grass";
    [GivesName("surface")] public const string Earth = "Earth";
    [GivesName("surface")] public const string Stone = "Stone";
    [GivesName("surface")] public const string Gravel = "Gravel";
    [GivesName("surface")] public const string Wood = "Wood";
    [GivesName("surface")] public const string Metal = "Metal";
}
