/*
 * Builds the sounds of doors, boxes, locks and a switch, and a machine's loop. AddAll first makes
 * four resonators, door, lid, hinge and sheet, which the recipes capture and strike or creak;
 * changing one changes each sound that uses it. The local Door adds the echoes of Echoes.Room to
 * all but the machine, which is registered as a loop without them.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Doors, gates, lids and locks, and the machine in the mill.</summary>
internal sealed class DoorSounds : SoundFamily
{
    protected override void AddAll()
    {
        // A door is a board of two square metres: its lowest tone is near 85 Hz.
        Ringer door = Ringer.Board(1, 0.42f), lid = Ringer.Board(2, 0.85f), hinge = Ringer.Board(3, 1.9f);
        Ringer sheet = Ringer.Spread(24, 96f, 5200f, 1.3f, 0.2f, -0.35f, 4);
        Door("WoodOpen", -28f, () => new Track(1.4f).Mix(Metalwork.Latch(5), 0f, 0.55f)
            .Mix(Waves.Cloth(0.7f, 6).LowPass(700f).Full(), 0.25f, 0.08f)
            .Mix(hinge.Creak(1.05f, t => 48f + (95f * Waves.Hump(MathF.Pow(t / 1.05f, 0.7f), 1f, 1f)) + (60f * t), 0.16f, 6),
                0.16f, 0.42f));
        // The creak takes 0.36 s, and just then the door meets its frame; the latch falls in 15 ms
        // later. These times must move together.
        Door("WoodClose", -25f, () => new Track(0.9f).Mix(hinge.Creak(0.36f, t => 130f - (150f * t), 0.2f, 7), 0f, 0.26f)
            .Mix(door.Strike(1.4f, 0.5f, 8), 0.36f).Mix(Blows.Thud(72f, 0.09f, 8), 0.36f, 0.6f)
            .Mix(Metalwork.Latch(9), 0.375f, 0.42f));
        Door("MetalOpen", -27f, () =>
        {
            // The two waves add up to 180 at most, so the creak's curve stays between 30 and 390
            // and can't reach zero.
            Track squeal = sheet.Tuned(2.4f, 0.3f).Creak(
                1.6f, t => 210f + (130f * MathF.Sin(2.4f * t)) + (50f * MathF.Sin(9f * t)), 0.05f, 11);
            return new Track(1.8f).Mix(Metalwork.Clack(10, 0.5f), 0f, 0.5f).Mix(squeal, 0.14f, 0.4f);
        });
        Door("MetalClose", -23f, () => sheet.Strike(0.5f, 1.3f, 12).Mix(Blows.Thud(64f, 0.11f, 12), 0f, 0.8f)
            .Mix(Metalwork.Clack(13, 0.45f), 0.05f, 0.6f));
        // Three rattles of the handle, the middle one strongest. In the first two the board
        // answers 20 ms after the latch.
        Door("Locked", -27f, () => new Track(0.7f).Mix(Metalwork.Latch(14), 0f, 0.7f)
            .Mix(door.Strike(1.6f, 0.15f, 14), 0.02f, 0.35f)
            .Mix(Metalwork.Latch(15), 0.15f, 0.9f).Mix(door.Strike(1.6f, 0.15f, 15), 0.17f, 0.45f)
            .Mix(Metalwork.Latch(16), 0.29f, 0.5f));
        Door("KeyTurn", -30f, () => new Track(0.8f).Mix(Metalwork.Scrape(0.07f, 3300f, 17), 0f, 0.18f)
            .Mix(Metalwork.Tick(18, 1.2f), 0.07f, 0.35f)
            .Mix(Metalwork.Tick(19, 0.85f), 0.33f, 0.45f).Mix(Metalwork.Tick(20, 0.8f), 0.4f, 0.5f)
            .Mix(Metalwork.Clack(21, 0.62f), 0.52f));
        Door("CodeKey", -35f, () => Metalwork.Tick(22, 0.65f).Longer(0.1f).Mix(Blows.Thud(300f, 0.015f, 22), 0f, 0.4f));
        // The hinge creaks from 0.09 to 0.59 s, and only then does the lid knock against its stop.
        Door("BoxOpen", -29f, () => new Track(0.9f).Mix(Metalwork.Latch(23), 0f, 0.6f)
            .Mix(hinge.Creak(0.5f, t => 70f + (130f * t), 0.25f, 24), 0.09f, 0.32f)
            .Mix(lid.Strike(1f, 0.2f, 25), 0.62f, 0.4f));
        Door("BoxClose", -27f, () => lid.Strike(0.9f, 0.4f, 26).Mix(Blows.Thud(120f, 0.05f, 26), 0f, 0.5f)
            .Mix(Metalwork.Latch(27), 0.07f, 0.4f));
        Door("Switch", -32f, () => new Track(0.15f).Mix(Metalwork.Tick(28, 0.8f)).Mix(Metalwork.Tick(29, 0.6f), 0.045f, 0.7f));
        // The hum comes after Loop because it needs no blending: 50 and 100 Hz close on themselves
        // in any round that is a multiple of 0.02 s. Other tones or lengths could click at the
        // seam.
        AddLoop("Doors/Machine", -29f, () => Waves.Rumble(6f, 22).BandPass(140f, 1.4f).Loop(1f).Full()
            .Add(t => 0.3f * (MathF.Sin(t * 50f * MathF.Tau) + (0.4f * MathF.Sin(t * 100f * MathF.Tau)))));

        void Door(string name, float loudness, Func<Track> recipe) =>
            AddIn(Echoes.Room, 0.28f, $"Doors/{name}", loudness, recipe);
    }
}
