using System;

namespace Emberwold.ContentBuilder;

/// <summary>Doors, switches, things taken and used, and the interface.</summary>
internal sealed class HandlingSounds : IContentMaker
{
    public void Make(ContentOutput output)
    {
        MakeDoors(output);
        MakeInterface(output);
        MakeItems(output);
    }

    private static void MakeDoors(ContentOutput output)
    {
        Track latch = Waves.Click(720f, 0.08f, 1).Mix(Waves.Click(1500f, 0.05f, 2), 0.03f, 0.6f);
        Track.Write(output, "Doors/WoodOpen", new Track(1.1f).Mix(latch)
            .Mix(Creak(0.85f, 3), 0.12f, 0.45f).Space(0.5f, 0.2f, 0.01f, 4).Finish(0.36f));
        Track.Write(output, "Doors/WoodClose", new Track(0.8f).Mix(Creak(0.35f, 5), 0f, 0.3f)
            .Mix(Waves.Struck(0.22f, 6, 96f, 171f, 305f).Mix(Waves.Thump(80f, 0.14f, 7)), 0.36f, 1.2f)
            .Mix(latch, 0.42f, 0.6f).Space(0.6f, 0.25f, 0.01f, 8).Finish(0.5f));
        Track.Write(output, "Doors/MetalOpen", new Track(1f).Mix(Waves.Click(430f, 0.2f, 9))
            .Mix(Creak(0.8f, 10).HighPass(500f), 0.1f, 0.5f).Space(0.8f, 0.3f, 0.01f, 11).Finish(0.4f));
        Track.Write(output, "Doors/MetalClose", Waves.Struck(0.7f, 12, 118f, 263f, 402f, 689f, 1130f)
            .Mix(Waves.Thump(70f, 0.2f, 13)).Space(0.9f, 0.3f, 0.01f, 14).Finish(0.55f));
        Track.Write(output, "Doors/Locked", new Track(0.4f).Mix(latch, 0f, 0.8f).Mix(latch, 0.14f).Mix(latch, 0.25f, 0.5f).Finish(0.32f));
        Track.Write(output, "Doors/BoxOpen", new Track(0.6f).Mix(Waves.Click(980f, 0.06f, 15))
            .Mix(Creak(0.3f, 16), 0.07f, 0.3f).Mix(Waves.Struck(0.12f, 17, 210f, 380f), 0.36f, 0.6f).Finish(0.32f));
        Track.Write(output, "Doors/BoxClose", new Track(0.4f).Mix(Waves.Struck(0.14f, 18, 175f, 330f, 610f))
            .Mix(Waves.Click(1100f, 0.05f, 19), 0.09f, 0.6f).Finish(0.36f));
        Track.Write(output, "Doors/Switch", new Track(0.12f).Mix(Waves.Click(2100f, 0.03f, 20))
            .Mix(Waves.Click(1400f, 0.035f, 21), 0.045f, 0.8f).Finish(0.26f));
        Track.Write(output, "Doors/Machine", Waves.Rumble(5f, 22).BandPass(140f, 1.4f).Loop(1f)
            .Add(t => (MathF.Sin(t * 50f * MathF.Tau) + (0.4f * MathF.Sin(t * 100f * MathF.Tau))) * 0.3f).Finish(0.2f, loops: true));
    }

    /// <summary>Wood that sticks and slips: a rough voice through a board.</summary>
    private static Track Creak(float length, int seed)
    {
        var noise = new Noise(seed);
        float wander = 0f;
        return Waves.Voice(length, t =>
        {
            wander += (noise.Signed() - wander) * 0.0006f;
            return 62f + (55f * MathF.Sin(t / length * 2.4f)) + (1500f * wander);
        }, 0.8f, seed, 760f, 1380f, 2300f).LowPass(2800f).Shape(t => MathF.Pow(MathF.Sin(t / length * MathF.PI), 0.6f));
    }

    /// <summary>Soft wooden ticks rather than beeps: they are heard thousands of times.</summary>
    private static void MakeInterface(ContentOutput output)
    {
        Track.Write(output, "Interface/Point", Waves.Struck(0.03f, 1, 1250f, 2100f).LowPass(3000f).Finish(0.08f));
        Track.Write(output, "Interface/Press", Waves.Struck(0.05f, 2, 720f, 1180f).Mix(Waves.Thump(210f, 0.03f, 2), 0f, 0.5f).Finish(0.22f));
        Track.Write(output, "Interface/Back", Waves.Struck(0.06f, 3, 520f, 870f).Mix(Waves.Thump(170f, 0.03f, 3), 0f, 0.5f).Finish(0.22f));
        Track.Write(output, "Interface/Refuse", new Track(0.2f).Mix(Waves.Struck(0.06f, 4, 300f, 470f))
            .Mix(Waves.Struck(0.06f, 5, 280f, 440f), 0.09f).Finish(0.22f));
        Track.Write(output, "Interface/Notice", new Track(0.5f).Mix(Waves.Struck(0.3f, 6, 660f, 1320f))
            .Mix(Waves.Struck(0.35f, 7, 880f, 1760f), 0.09f, 0.8f).LowPass(2600f).Finish(0.13f));
    }

    private static void MakeItems(ContentOutput output)
    {
        Track Cloth(float length, int seed) => WeaponSounds.Cloth(length, seed);
        Track Buckle(int seed) => Waves.Click(1700f, 0.05f, seed).Mix(Waves.Click(2300f, 0.04f, seed + 1), 0.02f, 0.7f);
        Track Coins(int seed) => new Track(0.45f).Mix(Waves.Struck(0.3f, seed, 3900f, 5300f, 6900f))
            .Mix(Waves.Struck(0.25f, seed + 1, 4300f, 5900f), 0.06f, 0.7f).Mix(Waves.Struck(0.2f, seed + 2, 3600f, 5100f), 0.13f, 0.5f).LowPass(8000f);

        Write("openInventory", Cloth(0.3f, 1).Mix(Buckle(2), 0.05f, 0.5f), 0.2f);
        Write("closeInventory", Cloth(0.26f, 3).Mix(Buckle(4), 0.16f, 0.6f), 0.2f);
        Write("pickUpItem", Cloth(0.2f, 5).Mix(Waves.Thump(240f, 0.04f, 5), 0.02f, 0.5f), 0.24f);
        Write("dropItem", new Track(0.3f).Mix(Cloth(0.14f, 6), 0f, 0.5f).Mix(Waves.Thump(130f, 0.1f, 6), 0.12f), 0.28f);
        Write("wearItem", Cloth(0.32f, 7).Mix(Buckle(8), 0.24f, 0.6f), 0.24f);
        Write("removeItem", Buckle(9).Longer(0.36f).Mix(Cloth(0.3f, 9), 0.04f), 0.22f);
        Write("moveItem", Cloth(0.12f, 10).Mix(Waves.Thump(260f, 0.03f, 10), 0.05f, 0.5f), 0.15f);
        Write("unloadWeapon", Waves.Click(1200f, 0.05f, 11).Longer(0.3f)
            .Mix(Waves.Struck(0.12f, 12, 3100f, 4700f), 0.12f, 0.4f).Mix(Waves.Struck(0.12f, 13, 3300f, 4900f), 0.19f, 0.3f), 0.26f);
        Write("moveForSell", Cloth(0.14f, 14).Mix(Coins(15), 0.06f, 0.35f), 0.1f);
        Write("moveForBuy", Cloth(0.14f, 16).Mix(Coins(17), 0.06f, 0.35f), 0.1f);
        Write("removeFromSell", Cloth(0.16f, 18), 0.11f);
        Write("removeFromBuy", Cloth(0.16f, 19), 0.11f);
        Write("onBuyClick", Coins(20), 0.13f);
        Write("onSellClick", Coins(23).Mix(Coins(26), 0.12f, 0.8f), 0.13f);
        Write("onTakeAllClick", Cloth(0.34f, 29).Mix(Waves.Thump(220f, 0.05f, 29), 0.1f, 0.5f), 0.24f);
        Write("onShowItemProperties", Waves.Hiss(0.12f, 30).BandPass(2700f, 0.8f).Decay(0.03f, 0.1f), 0.12f);
        Write("howManyPopUp_onOkClick", Waves.Struck(0.05f, 31, 760f, 1240f), 0.22f);
        Write("actionPopUp_onCloseClick", Waves.Struck(0.06f, 32, 500f, 830f), 0.22f);

        Write("onWearHelmet", Cloth(0.2f, 33).Mix(Waves.Thump(300f, 0.06f, 33), 0.1f, 0.8f).Longer(0.4f).Mix(Buckle(34), 0.3f, 0.5f), 0.26f);
        Write("onRemoveHelmet", Buckle(35).Longer(0.34f).Mix(Cloth(0.22f, 36), 0.08f).Mix(Waves.Thump(280f, 0.05f, 36), 0.2f, 0.5f), 0.24f);
        Write("onWearBodyArmor", Cloth(0.5f, 37).Longer(0.8f).Mix(Buckle(38), 0.45f, 0.6f).Mix(Buckle(40), 0.64f, 0.6f), 0.26f);
        Write("onRemoveBodyArmor", Buckle(42).Longer(0.7f).Mix(Buckle(44), 0.14f, 0.8f).Mix(Cloth(0.45f, 45), 0.2f), 0.25f);
        Write("onWearBoots", Cloth(0.24f, 46).Longer(0.5f).Mix(Waves.Thump(110f, 0.08f, 46), 0.26f, 0.9f), 0.26f);
        Write("onRemoveBoots", Cloth(0.3f, 47).Longer(0.44f).Mix(Waves.Thump(130f, 0.07f, 47), 0.32f, 0.5f), 0.24f);

        Write("FoodItem", new Track(1f).Mix(Crunch(48)).Mix(Crunch(49), 0.34f, 0.8f).Mix(Crunch(50), 0.66f, 0.6f), 0.26f);
        Write("AquaItem", new Track(1.2f).Mix(Gulp(51)).Mix(Gulp(52), 0.38f).Mix(Gulp(53), 0.76f, 0.9f), 0.19f);
        Write("EnergyItem", Waves.Click(1500f, 0.04f, 54).Longer(1.3f)
            .Mix(Waves.Hiss(0.4f, 55).HighPass(3200f).Decay(0.02f, 0.4f), 0.03f, 0.4f).Mix(Gulp(56), 0.5f, 1.3f).Mix(Gulp(57), 0.86f, 1.1f), 0.19f);
        Write("DrugItem", Waves.Grains(0.4f, 16, 0.02f, 3100f, 6f, 58).Longer(0.7f).Mix(Gulp(59), 0.45f, 1.2f), 0.19f);
        Write("AntiradinItem", new Track(0.8f).Mix(Waves.Click(2300f, 0.03f, 60))
            .Mix(Waves.Hiss(0.45f, 61).BandPass(5200f, 1.5f).Decay(0.03f, 0.42f), 0.1f, 0.7f), 0.2f);
        Write("BatteryItem", Waves.Click(1100f, 0.05f, 62).Longer(0.4f).Mix(Waves.Click(1350f, 0.05f, 63), 0.2f, 1f)
            .Mix(Waves.Glide(0.12f, 900f, 1500f).Decay(0.02f, 0.1f), 0.27f, 0.12f), 0.24f);
        Write("flashLightSwitch", new Track(0.09f).Mix(Waves.Click(2500f, 0.02f, 64)).Mix(Waves.Click(1900f, 0.025f, 65), 0.03f, 0.7f), 0.2f);
        Write("zoom", Waves.Hiss(0.13f, 66).BandPass(3300f, 3f).Shape(t => MathF.Sin(t / 0.13f * MathF.PI)).Mix(Waves.Click(2900f, 0.02f, 67), 0.1f, 0.5f), 0.12f);

        void Write(string name, Track track, float peak) => Track.Write(output, $"Items/{name}", track.HighPass(70f).Finish(peak));
    }

    private static Track Crunch(int seed)
    {
        return Waves.Grains(0.22f, 40, 0.012f, 1800f, 1.2f, seed).Mix(Waves.Thump(170f, 0.05f, seed), 0.01f, 0.3f).LowPass(4200f);
    }

    private static Track Gulp(int seed)
    {
        return Waves.Glide(0.11f, 230f, 520f, 2f).Decay(0.02f, 0.12f)
            .Mix(Waves.Hiss(0.1f, seed).BandPass(850f, 2f).Decay(0.02f, 0.09f), 0f, 0.35f).Longer(0.2f);
    }
}
