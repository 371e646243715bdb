/*
 * Turns an item read from its source file into a model of real size. Make looks up the item's
 * short name in s_models, lets the build method found there fill a Shape in units of its own,
 * measures what came out and adds it to a second Shape, moved to the middle and scaled. So a build
 * method settles only proportions, while the number beside it in the table settles the size. The
 * table is filled through its indexer, where a name written twice keeps the later entry without an
 * error.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The models of all items. Each lies or stands round its own middle and has its real size.</summary>
internal static partial class ItemModels
{
    /// <summary>How each item is built, and how long its longest side is, in metres.</summary>
    private static readonly Dictionary<string, (float Length, Action<Shape> Build)> s_models = new()
    {
        ["ServicePistol"] = (0.17f, ServicePistol),
        ["HeavyPistol"] = (0.22f, HeavyPistol),
        ["Revolver"] = (0.26f, Revolver),
        ["MachinePistol"] = (0.5f, MachinePistol),
        ["Carbine"] = (0.9f, Carbine),
        ["AssaultRifle"] = (0.95f, AssaultRifle),
        ["HuntingRifle"] = (1.15f, HuntingRifle),
        ["MachineGun"] = (1.2f, MachineGun),
        ["RotaryGun"] = (1.1f, RotaryGun),
        ["DoubleShotgun"] = (1.05f, DoubleShotgun),
        ["RepeatingShotgun"] = (1f, RepeatingShotgun),
        ["FlameThrower"] = (1.05f, FlameThrower),
        ["RocketLauncher"] = (1.2f, RocketLauncher),
        ["HuntingBow"] = (1.25f, HuntingBow),
        ["Crossbow"] = (0.8f, Crossbow),
        ["HuntingKnife"] = (0.27f, HuntingKnife),
        ["Hatchet"] = (0.42f, Hatchet),
        ["NailedBat"] = (0.82f, NailedBat),

        ["Cartridges9x18"] = (0.09f, Cartridges9x18),
        ["Cartridges9x19"] = (0.1f, Cartridges9x19),
        ["Cartridges45"] = (0.12f, Cartridges45),
        ["Cartridges357"] = (0.08f, Cartridges357),
        ["Cartridges545"] = (0.12f, Cartridges545),
        ["Cartridges556"] = (0.1f, Cartridges556),
        ["Cartridges762"] = (0.1f, Cartridges762),
        ["Shells12x70"] = (0.1f, Shells12x70),
        ["Shells12x76"] = (0.11f, Shells12x76),
        ["FuelBottle"] = (0.36f, FuelBottle),
        ["Rocket"] = (0.6f, Rocket),
        ["Arrows"] = (0.7f, Arrows),
        ["Bolts"] = (0.3f, Bolts),
        ["Grenade"] = (0.12f, Grenade),
        ["FireBottle"] = (0.34f, FireBottle),

        ["Bandage"] = (0.1f, Bandage),
        ["FirstAidKit"] = (0.3f, FirstAidKit),
        ["SurgeonKit"] = (0.32f, SurgeonKit),
        ["Painkillers"] = (0.1f, Painkillers),
        ["Charcoal"] = (0.1f, Charcoal),
        ["Coagulant"] = (0.14f, Coagulant),
        ["Iodine"] = (0.1f, Iodine),
        ["Purgative"] = (0.15f, Purgative),
        ["Stimulant"] = (0.14f, Stimulant),
        ["Bread"] = (0.26f, Bread),
        ["StewTin"] = (0.11f, StewTin),
        ["FishTin"] = (0.13f, FishTin),
        ["Sausage"] = (0.26f, Sausage),
        ["Cheese"] = (0.15f, Cheese),
        ["Apple"] = (0.09f, Apple),
        ["RationPack"] = (0.26f, RationPack),
        ["WaterBottle"] = (0.25f, WaterBottle),
        ["Canteen"] = (0.24f, Canteen),
        ["BirchSap"] = (0.14f, BirchSap),
        ["PlumBrandy"] = (0.27f, PlumBrandy),
        ["CoffeeTin"] = (0.14f, CoffeeTin),
        ["Batteries"] = (0.07f, Batteries),
        ["PowerCell"] = (0.12f, PowerCell),

        ["WoolCap"] = (0.24f, WoolCap),
        ["SteelHelmet"] = (0.3f, SteelHelmet),
        ["GasMask"] = (0.28f, GasMask),
        ["LeatherJacket"] = (0.75f, LeatherJacket),
        ["FieldVest"] = (0.6f, FieldVest),
        ["HeavyArmor"] = (0.75f, HeavyArmor),
        ["HazardSuit"] = (0.85f, HazardSuit),
        ["WorkBoots"] = (0.3f, WorkBoots),
        ["SteelPlate"] = (0.3f, SteelPlate),
        ["LeadPlate"] = (0.3f, LeadPlate),
        ["Detector"] = (0.26f, Detector),
        ["NightVision"] = (0.24f, NightVision),
        ["HandCharger"] = (0.14f, HandCharger),
        ["CarryFrame"] = (0.8f, CarryFrame),
        ["ReflexSight"] = (0.09f, ReflexSight),
        ["Scope"] = (0.3f, Scope),
        ["Silencer"] = (0.2f, Silencer),
        ["Foregrip"] = (0.11f, Foregrip),
        ["HeartEmber"] = (0.12f, HeartEmber),
        ["FrostEmber"] = (0.14f, FrostEmber),
        ["MossEmber"] = (0.12f, MossEmber),
        ["FeatherEmber"] = (0.18f, FeatherEmber),
        ["StoneEmber"] = (0.13f, StoneEmber),
        ["DewEmber"] = (0.13f, DewEmber),

        ["ScrapMetal"] = (0.25f, ScrapMetal),
        ["CopperWire"] = (0.18f, CopperWire),
        ["Cloth"] = (0.25f, Cloth),
        ["Tape"] = (0.12f, Tape),
        ["Gunpowder"] = (0.14f, Gunpowder),
        ["Yarrow"] = (0.25f, Yarrow),
        ["CircuitBoard"] = (0.14f, CircuitBoard),
        ["Toolbox"] = (0.42f, Toolbox),
        ["Rope"] = (0.32f, Rope),
        ["FuelCan"] = (0.45f, FuelCan),
        ["Lantern"] = (0.34f, Lantern),
        ["Binoculars"] = (0.2f, Binoculars),
        ["PocketWatch"] = (0.09f, PocketWatch),
        ["WolfPelt"] = (0.9f, WolfPelt),
        ["BoarTusk"] = (0.14f, BoarTusk),
        ["Notebook"] = (0.18f, Notebook),
        ["SealedLetter"] = (0.18f, SealedLetter),
        ["MapSheet"] = (0.26f, MapSheet),
        ["CellarKey"] = (0.11f, CellarKey),
        ["GateCard"] = (0.1f, GateCard),
        ["CookingPot"] = (0.32f, CookingPot),
        ["Radio"] = (0.34f, Radio),
    };

    /// <summary>The model of an item by its short name. Weapons point to the left.</summary>
    public static Shape Make(ItemSource item)
    {
        // The lookup compares names exactly, so a key that differs from the table only in its
        // capitals counts as having no model.
        if (!s_models.TryGetValue(item.Key, out (float Length, Action<Shape> Build) model))
        {
            // Wrong adds the file, the line and the key of the item, so the message here needs
            // only the reason.
            throw item.Wrong("it has no model");
        }

        // The Id goes to this working shape only; the shape returned at the end is created without
        // it.
        var built = new Shape(item.Id);
        // The build has to be complete before Measure, since both the middle and the scale come
        // from the extent of all its pieces. A piece that sticks out further makes the rest of the
        // model smaller.
        model.Build(built);
        (Vector3 low, Vector3 high) = built.Measure();
        // At least one side must be longer than zero, because the next step divides by the
        // longest, and a float division by zero gives infinity instead of an exception.
        Vector3 size = high - low;
        // One factor serves all three axes, which keeps the proportions. A shape 2 wide, 1 high
        // and 0.5 deep with a Length of 0.3 gets 0.3 / 2 = 0.15 and ends up 0.3 by 0.15 by 0.075.
        float scale = model.Length / MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        // Weapons are flipped along x, so one built with its muzzle to the right ends up pointing
        // left. This is a mirror image and not a turn: what was built on the front stays on the
        // front.
        float mirror = item.Table == ItemTables.Weapons ? -1f : 1f;
        // Matrices apply from left to right here, so the middle moves to the origin first and the
        // scaling and mirroring then happen round it. In the other order the offset, measured in
        // unscaled units, would push the model off centre.
        return new Shape().Add(built,
            Matrix4x4.CreateTranslation((low + high) / -2f) * Matrix4x4.CreateScale(mirror * scale, scale, scale));
    }
}
