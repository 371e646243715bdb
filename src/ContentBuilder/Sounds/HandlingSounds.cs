/*
 * Builds the short sounds of the interface and of handled items from struck tones, clicks, thumps,
 * cloth and hiss, and writes each one as soon as it is built. The two steps of Make share only the
 * output: MakeInterface writes straight to Interface/, while MakeItems goes through a local Write
 * that adds a high-pass and the Items/ prefix. In the recipes Mix takes a layer, its start in
 * seconds and its gain, and Finish comes last with the peak.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Things taken and used, and the interface.</summary>
internal sealed class HandlingSounds : IContentMaker
{
    public void Make(ContentOutput output)
    {
        MakeInterface(output);
        MakeItems(output);
    }

    /// <summary>Soft wooden ticks rather than beeps: they are heard thousands of times.</summary>
    private static void MakeInterface(ContentOutput output)
    {
        Track.Write(output, "Interface/Point", Waves.Struck(0.03f, 1, 1250f, 2100f).LowPass(3000f).Finish(0.08f));
        Track.Write(output, "Interface/Press", Waves.Struck(0.05f, 2, 720f, 1180f).Mix(Waves.Thump(210f, 0.03f, 2), 0f, 0.5f)
            .Finish(0.22f));
        // The same recipe as Press but lower, 520 and 870 Hz against 720 and 1180, so pitch alone
        // tells the two apart.
        Track.Write(output, "Interface/Back", Waves.Struck(0.06f, 3, 520f, 870f).Mix(Waves.Thump(170f, 0.03f, 3), 0f, 0.5f)
            .Finish(0.22f));
        Track.Write(output, "Interface/Refuse", new Track(0.2f).Mix(Waves.Struck(0.06f, 4, 300f, 470f))
            .Mix(Waves.Struck(0.06f, 5, 280f, 440f), 0.09f).Finish(0.22f));
        // The second strike lies a fourth above the first (880 / 660 = 4 / 3), whereas Refuse
        // sinks from 300 to 280 Hz.
        Track.Write(output, "Interface/Notice", new Track(0.5f).Mix(Waves.Struck(0.3f, 6, 660f, 1320f))
            .Mix(Waves.Struck(0.35f, 7, 880f, 1760f), 0.09f, 0.8f).LowPass(2600f).Finish(0.13f));
    }

    private static void MakeItems(ContentOutput output)
    {
        // Uses up two seeds, so callers that layer buckles step by two: 38 and 40 take 38 to 41
        // without sharing one.
        Track Buckle(int seed) => Waves.Click(1700f, 0.05f, seed).Mix(Waves.Click(2300f, 0.04f, seed + 1), 0.02f, 0.7f);
        // Three strikes, each shorter and softer than the last. It uses three seeds, hence the
        // steps of three in onSellClick.
        Track Coins(int seed) => new Track(0.45f).Mix(Waves.Struck(0.3f, seed, 3900f, 5300f, 6900f))
            .Mix(Waves.Struck(0.25f, seed + 1, 4300f, 5900f), 0.06f, 0.7f)
            .Mix(Waves.Struck(0.2f, seed + 2, 3600f, 5100f), 0.13f, 0.5f).LowPass(8000f);

        // The buckle comes early when something opens or comes off, and late when it closes or
        // goes on; the pairs below keep to this.
        Write("openInventory", Waves.Cloth(0.3f, 1).Mix(Buckle(2), 0.05f, 0.5f), 0.2f);
        Write("closeInventory", Waves.Cloth(0.26f, 3).Mix(Buckle(4), 0.16f, 0.6f), 0.2f);
        Write("pickUpItem", Waves.Cloth(0.2f, 5).Mix(Waves.Thump(240f, 0.04f, 5), 0.02f, 0.5f), 0.24f);
        Write("dropItem", new Track(0.3f).Mix(Waves.Cloth(0.14f, 6), 0f, 0.5f).Mix(Waves.Thump(130f, 0.1f, 6), 0.12f), 0.28f);
        Write("wearItem", Waves.Cloth(0.32f, 7).Mix(Buckle(8), 0.24f, 0.6f), 0.24f);
        // Longer goes before the cloth to make room for it: 0.04 + 0.3 = 0.34 s, within 0.36 s.
        Write("removeItem", Buckle(9).Longer(0.36f).Mix(Waves.Cloth(0.3f, 9), 0.04f), 0.22f);
        Write("moveItem", Waves.Cloth(0.12f, 10).Mix(Waves.Thump(260f, 0.03f, 10), 0.05f, 0.5f), 0.15f);
        Write("unloadWeapon", Waves.Click(1200f, 0.05f, 11).Longer(0.3f)
            .Mix(Waves.Struck(0.12f, 12, 3100f, 4700f), 0.12f, 0.4f)
            .Mix(Waves.Struck(0.12f, 13, 3300f, 4900f), 0.19f, 0.3f), 0.26f);
        Write("moveForSell", Waves.Cloth(0.14f, 14).Mix(Coins(15), 0.06f, 0.35f), 0.1f);
        Write("moveForBuy", Waves.Cloth(0.14f, 16).Mix(Coins(17), 0.06f, 0.35f), 0.1f);
        Write("removeFromSell", Waves.Cloth(0.16f, 18), 0.11f);
        Write("removeFromBuy", Waves.Cloth(0.16f, 19), 0.11f);
        Write("onBuyClick", Coins(20), 0.13f);
        Write("onSellClick", Coins(23).Mix(Coins(26), 0.12f, 0.8f), 0.13f);
        Write("onTakeAllClick", Waves.Cloth(0.34f, 29).Mix(Waves.Thump(220f, 0.05f, 29), 0.1f, 0.5f), 0.24f);
        Write("onShowItemProperties", Waves.Hiss(0.12f, 30).BandPass(2700f, 0.8f).Decay(0.03f, 0.1f), 0.12f);
        // Pitched close to Interface/Press, and the close click below it close to Interface/Back,
        // so that pop-ups answer like the rest of the interface.
        Write("howManyPopUp_onOkClick", Waves.Struck(0.05f, 31, 760f, 1240f), 0.22f);
        Write("actionPopUp_onCloseClick", Waves.Struck(0.06f, 32, 500f, 830f), 0.22f);

        Write("onWearHelmet", Waves.Cloth(0.2f, 33).Mix(Waves.Thump(300f, 0.06f, 33), 0.1f, 0.8f).Longer(0.4f)
            .Mix(Buckle(34), 0.3f, 0.5f), 0.26f);
        Write("onRemoveHelmet", Buckle(35).Longer(0.34f).Mix(Waves.Cloth(0.22f, 36), 0.08f)
            .Mix(Waves.Thump(280f, 0.05f, 36), 0.2f, 0.5f), 0.24f);
        Write("onWearBodyArmor", Waves.Cloth(0.5f, 37).Longer(0.8f).Mix(Buckle(38), 0.45f, 0.6f)
            .Mix(Buckle(40), 0.64f, 0.6f), 0.26f);
        Write("onRemoveBodyArmor", Buckle(42).Longer(0.7f).Mix(Buckle(44), 0.14f, 0.8f).Mix(Waves.Cloth(0.45f, 45), 0.2f), 0.25f);
        Write("onWearBoots", Waves.Cloth(0.24f, 46).Longer(0.5f).Mix(Waves.Thump(110f, 0.08f, 46), 0.26f, 0.9f), 0.26f);
        Write("onRemoveBoots", Waves.Cloth(0.3f, 47).Longer(0.44f).Mix(Waves.Thump(130f, 0.07f, 47), 0.32f, 0.5f), 0.24f);

        // The hiss is over at 0.03 + 0.4 = 0.43 s, before the first gulp at 0.5 s.
        Write("EnergyItem", Waves.Click(1500f, 0.04f, 54).Longer(1.3f)
            .Mix(Waves.Hiss(0.4f, 55).HighPass(3200f).Decay(0.02f, 0.4f), 0.03f, 0.4f).Mix(Gulp(56), 0.5f, 1.3f)
            .Mix(Gulp(57), 0.86f, 1.1f), 0.19f);
        Write("AntiradinItem", new Track(0.8f).Mix(Waves.Click(2300f, 0.03f, 60))
            .Mix(Waves.Hiss(0.45f, 61).BandPass(5200f, 1.5f).Decay(0.03f, 0.42f), 0.1f, 0.7f), 0.2f);
        Write("BatteryItem", Waves.Click(1100f, 0.05f, 62).Longer(0.4f).Mix(Waves.Click(1350f, 0.05f, 63), 0.2f, 1f)
            .Mix(Waves.Glide(0.12f, 900f, 1500f).Decay(0.02f, 0.1f), 0.27f, 0.12f), 0.24f);
        Write("flashLightSwitch", new Track(0.09f).Mix(Waves.Click(2500f, 0.02f, 64))
            .Mix(Waves.Click(1900f, 0.025f, 65), 0.03f, 0.7f), 0.2f);
        // The half sine opens and closes the hiss without a step. Its 0.13 must match the length
        // of the hiss: were the hiss longer, the sine would turn negative.
        Write("zoom", Waves.Hiss(0.13f, 66).BandPass(3300f, 3f).Shape(t => MathF.Sin(t / 0.13f * MathF.PI))
            .Mix(Waves.Click(2900f, 0.02f, 67), 0.1f, 0.5f), 0.12f);

        // The high-pass precedes Finish, so that the peak is set on what remains after filtering.
        void Write(string name, Track track, float peak) =>
            Track.Write(output, $"Items/{name}", track.HighPass(70f).Finish(peak));
    }

    /// <summary>
    /// The seed reaches only the hiss, so two gulps share the same rising tone and differ in their
    /// noise alone.
    /// </summary>
    private static Track Gulp(int seed)
    {
        return Waves.Glide(0.11f, 230f, 520f, 2f).Decay(0.02f, 0.12f)
            .Mix(Waves.Hiss(0.1f, seed).BandPass(850f, 2f).Decay(0.02f, 0.09f), 0f, 0.35f).Longer(0.2f);
    }
}
