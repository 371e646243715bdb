/*
 * Describes the wolf to the shared beast builder in numbers: the plan gives colours, joints and
 * cross-sections, and the overrides add what it can't express. AddStrikes hands over the attack
 * clips, and AddDetails puts ears, eyes, tufts and teeth on a body whose rig already exists. Those
 * details stand at fixed model coordinates, not at offsets from the plan, so a joint or skull
 * moved in the plan leaves them behind until they are moved too. A derived beast can shorten the
 * right ear through RightEar.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>High withers, a deep chest, a drawn-in belly, a heavy ruff and tail.</summary>
internal class Wolf : Beast
{
    /// <summary>
    /// Points with two numbers are forward distance, then height: Head (0.59, 0.89) lies just under
    /// the ears that AddDetails puts at Y 0.972, Z 0.60. WolfLimbs keeps its own 45 kg and its own
    /// box corners, so a change of Mass or of the trunk has to be repeated there.
    /// </summary>
    protected override BeastPlan Plan { get; } = new()
    {
        Fur = Tones.Hex(0x70665A), Dark = Tones.Hex(0x38353A), Light = Tones.Hex(0xA89A82), Eyes = Tones.Hex(0xF0A03E),
        EyeGlow = 1f,
        Hips = new(-0.37f, 0.68f), Spine = new(-0.10f, 0.70f), Chest = new(0.15f, 0.69f), Neck = new(0.36f, 0.73f),
        Head = new(0.59f, 0.89f),
        Jaw = new(0.62f, 0.84f),
        Tail = [new(-0.50f, 0.68f), new(-0.62f, 0.56f), new(-0.72f, 0.40f), new(-0.77f, 0.22f)],
        TailRadii = [0.05f, 0.085f, 0.092f, 0.012f],
        Front = [new(0.21f, 0.77f), new(0.35f, 0.575f), new(0.22f, 0.43f), new(0.245f, 0.16f), new(0.275f, 0.04f)],
        Hind = [new(-0.37f, 0.61f), new(-0.245f, 0.405f), new(-0.475f, 0.225f), new(-0.41f, 0.04f)],
        Saddle = new(-0.35f, 0.5f), Paw = new(0.05f, 0.052f, 0.135f), Speeds = [1.2f, 3f, 7f], Mass = 45f,
        FrontRadii =
        [
            new(0.055f, 0.095f), new(0.068f, 0.11f), new(0.064f, 0.085f), new(0.05f, 0.064f), new(0.042f, 0.05f),
            new(0.036f, 0.04f),
            new(0.035f, 0.038f),
        ],
        HindRadii = [new(0.06f, 0.125f), new(0.07f, 0.125f), new(0.05f, 0.07f), new(0.038f, 0.05f), new(0.029f, 0.04f),
        new(0.031f, 0.034f)],
        Trunk =
        [
            new(-0.555f, 0.64f, 0.06f, 0.065f), new(-0.48f, 0.645f, 0.12f, 0.125f), new(-0.34f, 0.65f, 0.135f, 0.145f),
            new(-0.16f, 0.68f, 0.118f, 0.125f), new(0.02f, 0.66f, 0.142f, 0.17f), new(0.18f, 0.635f, 0.168f, 0.215f),
            new(0.33f, 0.66f, 0.165f, 0.225f), new(0.44f, 0.745f, 0.158f, 0.195f), new(0.53f, 0.835f, 0.135f, 0.15f),
            new(0.60f, 0.88f, 0.10f, 0.105f),
        ],
        Skull =
        [
            new(0.54f, 0.885f, 0.095f, 0.085f), new(0.62f, 0.905f, 0.112f, 0.093f), new(0.69f, 0.895f, 0.09f, 0.073f),
            new(0.735f, 0.872f, 0.055f, 0.05f, Tones.Hex(0xA89A82)), new(0.835f, 0.855f, 0.042f, 0.036f, Tones.Hex(0xA89A82)),
            new(0.855f, 0.858f, 0.028f, 0.024f, Tones.Hex(0x1E1D20)),
        ],
        Chin = [new(0.61f, 0.832f, 0.055f, 0.028f), new(0.72f, 0.82f, 0.043f, 0.022f), new(0.82f, 0.818f, 0.028f, 0.015f)],
    };

    /// <summary>How much is left of the right ear.</summary>
    protected virtual float RightEar => 1f;

    /// <summary>A wolf always rears to bite: a low bite would come from below the player's view.</summary>
    protected override void AddStrikes(Action<string, float, Func<float, BeastStance>, float> add)
    {
        // Both names get the same movement and the same numbers; change the two lines together if
        // high and low bites are to stay alike.
        add("strike-low", 1f, BeastMoves.Leap, 0.44f);
        add("strike-high", 1f, BeastMoves.Leap, 0.44f);
    }

    protected override void AddDetails(BeastBody body)
    {
        Rig rig = body.Rig;
        // Each detail follows the bone it is weighted to, so a tuft near a joint has to name the
        // bone whose movement it should share.
        SkinWeight head = SkinWeight.Of(rig["head"]), jaw = SkinWeight.Of(rig["jaw"]), neck = SkinWeight.Of(rig["neck"]);
        // The throat tuft starts between chest and neck, so it is tied to both and bends with them
        // where a single bone would pull it off the other.
        SkinWeight chest = SkinWeight.Of(rig["chest"]), throat = SkinWeight.Of(rig["chest"], 0.6f, rig["neck"]);
        // The sign x mirrors the right side to the left, and the letter picks that side's leg
        // bones.
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            var ear = new Vector3(x * 0.062f, 0.972f, 0.60f);
            // Only the way from root to tip is shortened, so the ear stays rooted. With RightEar
            // at 0.5 the tip rises 0.0565 instead of 0.113 and ends at Y 1.0285, while the left
            // one still reaches 1.085.
            Vector3 tip = ear + (new Vector3(x * 0.026f, 0.113f, -0.02f) * (x > 0f ? RightEar : 1f));
            body.Ear(x, ear, tip, 0.056f, Plan.Dark, Plan.Light);
            body.Eye(x, new Vector3(x * 0.071f, 0.908f, 0.706f), 0.024f, 32f);

            // Cheeks, ruff, thighs and elbows.
            Tuft(new(0.08f, 0.88f, 0.63f), new(0.165f, 0.80f, 0.56f), 0.06f, head, Plan.Light);
            Tuft(new(0.08f, 0.92f, 0.57f), new(0.155f, 0.885f, 0.48f), 0.055f, head, Plan.Fur);
            Tuft(new(0.10f, 0.80f, 0.50f), new(0.19f, 0.67f, 0.38f), 0.075f, neck, Plan.Fur);
            Tuft(new(0.11f, 0.86f, 0.46f), new(0.175f, 0.80f, 0.31f), 0.07f, neck, Plan.Dark);
            Tuft(new(0.07f, 0.68f, 0.47f), new(0.085f, 0.49f, 0.42f), 0.075f, throat, Plan.Light);
            Tuft(new(0.11f, 0.53f, -0.43f), new(0.12f, 0.39f, -0.52f), 0.055f, SkinWeight.Of(rig["thigh" + side]), Plan.Light);
            Tuft(new(0.11f, 0.46f, 0.19f), new(0.115f, 0.36f, 0.13f), 0.04f, SkinWeight.Of(rig["forearm" + side]), Plan.Fur);

            // Upper teeth hang on the head and point down, lower ones stand on the jaw and point
            // up, so they part when the jaw opens.
            Tuft(new(0.029f, 0.838f, 0.822f), new(0.029f, 0.80f, 0.824f), 0.01f, head, Plan.Teeth);
            Tuft(new(0.025f, 0.82f, 0.80f), new(0.025f, 0.85f, 0.805f), 0.009f, jaw, Plan.Teeth);
            Tuft(new(0.036f, 0.842f, 0.76f), new(0.036f, 0.815f, 0.76f), 0.011f, head, Plan.Teeth);

            // Callers give points for the right side only; the captured x flips them, so 0.08
            // becomes -0.08 on the left while height and depth stay.
            void Tuft(Vector3 at, Vector3 tip, float width, SkinWeight weight, Vector3 color)
            {
                var mirror = new Vector3(x, 1f, 1f);
                body.Spike(at * mirror, tip * mirror, width, weight, color);
            }
        }

        // What lies on the middle line is added after the loop, since inside it would be built
        // twice in the same place.
        body.Crest(-0.04f, 0.52f, 6, 0.085f, 0.06f);
        body.Spike(new Vector3(0f, 0.56f, 0.46f), new Vector3(0f, 0.41f, 0.34f), 0.09f, chest, Plan.Light);
    }
}
