/*
 * Puts the valley's model together and writes it as two templates: the valley itself and the
 * walker that travels on it. Make first has the shapes and lists in one ValleyCraft filled, then
 * bakes the sky's light, and only then builds the tree of parts. The Add methods turn the layout
 * in ValleyLand, and the houses noted in the craft, into bridges and navigation areas. Light hangs
 * the collected lights on the part they belong to.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The model of the valley on which one travels, with its table. It becomes the template "Places/Valley".</summary>
internal sealed class Valley : IContentMaker
{
    public void Make(ContentOutput output)
    {
        var craft = new ValleyCraft();
        var model = new ValleyModel(craft);
        // Made only for what its constructor does with the craft; the object itself isn't needed.
        _ = new ValleyPlaces(craft);
        Shape table = ValleyTable.Make(craft.Glow);
        var rays = new SkyRays { Count = 40, Reach = 3f, Least = 0.25f, Inwards = 0.25f, OpenMaterials = ["Glow"] };
        // Shapes are handed over as they stand, so whatever should count in the baking has to be
        // in them by now. Things and ground are baked against each other, the table against the
        // edge.
        craft.Things.BakeSky(rays with { Reach = 1.2f }, model.Ground);
        model.Ground.BakeSky(rays, craft.Things);
        table.BakeSky(rays with { Reach = 12f }, model.Edge);

        // The collider names its mesh by text, so the compiler won't notice if the name of the
        // model or of the ground changes.
        var valley = new Part("Valley").With(
            new Part("Ground", model.Ground).Has("MeshCollider", "mesh: \"Models/Valley#Ground\"").SoundsLike(Footing.Wood),
            new Part("Edge", model.Edge), new Part("Things", craft.Things), new Part("Embers", craft.Glow) { IsStatic = false },
            new Part("Table", table), AddBridges(), AddWater(), AddWays(), AddWalls(craft));
        valley.Light(ValleyTable.Candle + new Vector3(2f, 11.5f, -2f), 0xFFB870, 190f, 80f, 7f, atNightOnly: true);
        var fire = new Part("Fire", craft.Burning) { IsStatic = false };
        var wildfire = new Part("Wildfire", craft.Wildfire) { IsStatic = false };
        valley.With(fire, wildfire);
        // Each list goes to the part that holds the matching shape, so the lights of the fire and
        // the wildfire stay with their flames.
        Light(valley, craft.Lights);
        Light(fire, craft.BurningLights);
        Light(wildfire, craft.WildfireLights);

        var writer = new PropWriter(output);
        writer.Write("Places", valley);
        writer.Write("Props", new Part("MapWalker", ValleyTable.MakeWalker()) { IsStatic = false });
    }

    private static void Light(Part part, List<(Vector3 Place, float Radius, int Color)> lights)
    {
        foreach ((Vector3 place, float radius, int color) in lights)
        {
            // The count of children grows with each light and keeps the names apart: a part Fire
            // without children gets FireShine0, then FireShine1. X6 pads the colour to six digits.
            part.With(new Part($"{part.Name}Shine{part.Parts.Count}") { Position = place, IsStatic = false }.Has("Light",
                $"kind: \"Point\", color: \"#{color:X6}\", intensity: 1, range: 0, halo: {Write(radius)}"));
        }
    }

    /// <summary>
    /// A comma as decimal sign would break the list of properties, which commas separate.
    /// </summary>
    private static string Write(float value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>The bridges, on which the walker crosses the river.</summary>
    private static Part AddBridges()
    {
        var bridges = new Part("Bridges");
        foreach ((Vector2 place, float yaw) in ValleyLand.Bridges)
        {
            var middle = new Vector3(place.X, ValleyLand.GetWater(place.X) + 0.27f, place.Y);
            bridges.Solid(middle, new Vector3(1.3f, 0.16f, 2.7f), new Vector3(0f, yaw, 0f));
        }

        return bridges;
    }

    /// <summary>Closes the river to the walker. The bridges lie above it.</summary>
    private static Part AddWater()
    {
        const float Size = 1.4f;
        var water = new Part("River");
        List<Vector2> places = ValleyLand.River.Walk(0.8f);
        // The pond is added to the river's places and recognised below by its exact value.
        places.Add(ValleyLand.Pond);
        foreach (Vector2 place in places)
        {
            // Squares of 1.4 at steps of about 0.8 overlap, so no gap stays open along the river.
            // The pond's is 3.92 wide, just more than the 3.8 of its water.
            float size = place == ValleyLand.Pond ? Size * 2.8f : Size;
            // With its middle 0.35 below the water and a height of 0.8, the area ends 0.05 above
            // it and stays under the bridges, whose middle is 0.27 above.
            var low = new Vector3(place.X, ValleyLand.GetWater(place.X) - 0.35f, place.Y);
            water.Has("NavigationArea", $"area: 1, cost: 0, center: {Part.Write(low)}, size: {Part.Write(new Vector3(size, 0.8f, size))}");
        }

        return water;
    }

    /// <summary>Makes the ways cheaper than open land, so that the walker keeps to them.</summary>
    private static Part AddWays()
    {
        const float Length = 1.4f, Width = 0.8f;
        var ways = new Part("Ways");
        foreach (Trail way in ValleyLand.Ways)
        {
            List<Vector2> points = way.Walk(Length);
            for (int i = 0; i + 1 < points.Count; i++)
            {
                Vector2 along = points[i + 1] - points[i];
                // Each stretch is a part of its own because it needs its own yaw: 0 along z, 90
                // along x. Half a width of extra length makes neighbours overlap at bends.
                ways.With(new Part($"Way{ways.Parts.Count}")
                {
                    Position = ValleyCraft.On((points[i] + points[i + 1]) / 2f), Yaw = MathF.Atan2(along.X, along.Y) * 180f / MathF.PI,
                }.Has("NavigationArea", $"area: 2, cost: 0.4, size: {Part.Write(new Vector3(Width, 2.4f, along.Length() + (Width / 2f)))}"));
            }
        }

        return ways;
    }

    /// <summary>Closes houses and the sawmill's wall to the walker.</summary>
    private static Part AddWalls(ValleyCraft craft)
    {
        // Houses must be complete by now, as one added to the craft later would stay open to the
        // walker.
        var walls = new Part("Walls");
        foreach ((Vector2 place, float yaw, Vector2 size) in craft.Houses)
        {
            walls.With(new Part($"Closed{walls.Parts.Count}") { Position = ValleyCraft.On(place), Yaw = yaw }.ClosesWays(size.X, size.Y));
        }

        walls.With(new Part("ClosedYard") { Position = ValleyCraft.On(ValleyLand.Sawmill) }.ClosesWays(5.2f, 3.4f));
        return walls;
    }
}
