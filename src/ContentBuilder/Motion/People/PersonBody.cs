using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Puts a person's shape together, with the light that its corners get, and makes the simpler ones from it.</summary>
internal static class PersonBody
{
    /// <summary>Triangles near by, some steps away, and from there on; the last one throws all shadows.</summary>
    private const int Near = 1500;
    private const int Middle = 800;
    private const int Far = 240;

    private static readonly SkyRays s_rays = new() { Count = 26, Reach = 0.22f, Least = 0.42f, Inwards = 0.25f, Offset = 0.003f,
        FromBothSides = true };

    /// <summary>The finest first.</summary>
    public static Shape[] Make(Rig rig, PersonLook look, int seed)
    {
        var figure = new Figure(rig, look, seed);
        var head = new PersonHead(figure);
        var hair = new PersonHair(figure, head);
        head.Add();
        hair.Add();
        new PersonHats(figure, head, hair).Add();
        new PersonClothes(figure).Add();
        new ArmsAndLegs(figure).Add();
        new PersonGear(figure, head, hair).Add();
        new PersonLuggage(figure).Add();
        figure.Shape.BakeSky(s_rays);
        return [Thinner.Thin(figure.Shape, Near, GetWorth), Thinner.Thin(figure.Shape, Middle, GetWorth),
            Thinner.Thin(figure.Shape, Far, _ => 1f)];
    }

    /// <summary>
    /// The face goes last, the eyes last of all, and hands before it. Small bright things are seen more than their size says.
    /// </summary>
    private static float GetWorth(Corner corner)
    {
        Vector3 at = corner.Position;
        float x = MathF.Abs(at.X);
        bool isFace = at.Y is > 1.49f and < 1.70f && at.Z > 0.06f && x < 0.1f;
        bool isEye = isFace && MathF.Abs(at.Y - PersonHead.EyeLine - 0.01f) < 0.042f && x > 0.018f;
        bool isHand = x > 0.42f && at.Y < 0.93f;
        float worth = isEye ? 6000f : isFace ? 250f : at.Y > 1.48f ? 3f : isHand ? 60f : 1f;
        return Vector3.Distance(corner.Color, PersonTones.Brass) < 0.12f ? worth * 250f : worth;
    }
}
