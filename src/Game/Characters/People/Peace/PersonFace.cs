using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The life in a face, over whatever the animator plays: eyes that look and blink, a mouth that talks and smiles, brows. It keeps
/// the animator's time, so a face lives on in a talk for which the game stands still.
/// </summary>
public sealed class PersonFace : Component, IAnimatorGoals
{
    /// <summary>Metres by which a face is measured; it is 21 of them wide.</summary>
    private const float Unit = 0.0114f;

    /// <summary>From the head's bone to between the eyes.</summary>
    private static readonly Vector3 s_eyes = new(0f, 0.13f, 0.08f);

    private static readonly string[] s_names = ["eyes", "lids", "jaw", "smile", "browL", "browR"];

    /// <summary>How much a resting mouth smiles, from −1 to 1.</summary>
    [Authored] private float smile;

    private readonly Transform?[] bones = new Transform?[s_names.Length];
    private readonly Vector3[] rests = new Vector3[s_names.Length];
    private Animator animator = null!;
    private Transform? head;
    private Renderer? body;
    private float time;
    private float attention;
    private float nextGlance;
    private float nextBlink;
    private float sinceBlink = 1f;
    private float nextPhrase;
    private bool isInPhrase;
    private float openness;
    private float brows;
    private Vector2 glance;
    private Vector2 gaze;

    /// <summary>What the eyes and the head turn to. Without it they wander, and the clip turns the head.</summary>
    public Vector3? Target { get; set; }

    public bool IsTalking { get; set; }

    /// <summary>With his eyes shut.</summary>
    public bool IsAsleep { get; set; }

    /// <summary>Where others look when they look at him.</summary>
    public Vector3 Eyes => head == null ? Transform.Position + (Vector3.UnitY * 1.6f) : head.PointToWorld(s_eyes);

    public void OnSetGoals(Animator animator, int layer)
    {
        if (layer == 0 && attention > 0.01f && Target is { } target)
        {
            animator.SetLookAt(target, attention, 0.12f, 0.62f);
        }
    }

    protected override void OnStarted()
    {
        animator = Entity.Get<Animator>()!;
        body = Entity.Get<Renderer>();
        head = Entity.FindInChildren("head")?.Transform;
        for (int i = 0; i < bones.Length; i++)
        {
            bones[i] = Entity.FindInChildren(s_names[i])?.Transform;
            rests[i] = bones[i].IfExists()?.LocalPosition ?? default;
        }
    }

    protected override void OnLate()
    {
        float frame = animator.UsesRealTime ? Time.RealFrame : Time.Frame;
        if (frame <= 0f || head == null || body == null || !body.IsVisible)
        {
            return;
        }

        // The dead have no animator any more. They would go on to blink and look about.
        if (animator == null)
        {
            (IsAsleep, IsTalking) = (true, false);
        }

        time += frame;
        attention = Approach(attention, Target is null ? 0f : 1f, frame * 2.5f);
        Look(frame);
        Talk(frame);
        float shut = IsAsleep ? 1f : Blink(frame);

        // Shut lids lie close, and the eyes further back, or these would show through and below. They go back with the lids.
        bool isShut = shut > 0.9f;
        float back = (isShut ? 1.9f : 0.7f) * shut;
        Move(0, gaze.X, gaze.Y, -MathF.Max(MathF.Abs(gaze.X) * 0.25f, back));
        Move(1, 0f, (-2.35f * shut) + (gaze.Y * 0.55f * (1f - shut)) - (MathF.Max(0f, smile) * 0.12f),
            isShut ? -0.3f : 0.12f * shut);
        Move(2, 0f, -1.25f * openness, -0.2f * openness);
        Move(3, 0f, (smile * 0.75f) - (openness * 0.15f), MathF.Max(0f, smile) * -0.35f);
        Move(4, 0f, brows * 0.75f, 0f);
        Move(5, 0f, brows * 0.75f, 0f);
    }

    private static float Approach(float from, float to, float share) => from + ((to - from) * MathF.Min(1f, share));

    private static float Between(float from, float to) => Chance.Effects.Between(from, to);

    /// <summary>Eyes jump. They do so less before a face that they look at, and see what the head hasn't turned to yet.</summary>
    private void Look(float frame)
    {
        if (time > nextGlance)
        {
            float reach = Target is null ? 1f : 0.28f;
            nextGlance = time + Between(0.5f, Target is null ? 2.9f : 2.1f);
            Vector2 next = new Vector2(Between(-0.75f, 0.75f), Between(-0.2f, 0.14f)) * reach;
            sinceBlink = (next - glance).Length() > 0.7f ? 0f : sinceBlink;
            glance = next;
        }

        Vector2 wanted = glance;
        if (Target is { } target)
        {
            Vector3 way = Vector3.Normalize(head!.DirectionToLocal(target - Eyes));
            wanted += new Vector2(way.X * 2.2f, way.Y * 1.3f);
        }

        var most = new Vector2(1f, 0.42f);
        gaze += (Vector2.Clamp(wanted, -most, most) - gaze) * MathF.Min(1f, frame * 28f);
    }

    /// <summary>Shut in 0.06 s and open in 0.12, every few seconds, now and then twice.</summary>
    private float Blink(float frame)
    {
        if (time > nextBlink)
        {
            nextBlink = time + (Chance.Effects.Share < 0.17f ? 0.28f : Between(1.8f, 5.8f));
            sinceBlink = 0f;
        }

        sinceBlink += frame;
        return sinceBlink < 0.06f ? sinceBlink / 0.06f : MathF.Max(0f, 1f - ((sinceBlink - 0.06f) / 0.12f));
    }

    /// <summary>Syllables of changing strength in phrases, with breaks between those.</summary>
    private void Talk(float frame)
    {
        if (time > nextPhrase)
        {
            isInPhrase = IsTalking && !isInPhrase;
            nextPhrase = time + (isInPhrase ? Between(1.1f, 2.9f) : Between(0.25f, 0.75f));
        }

        const float SyllablesPerSecond = 4.4f;
        float strength = 0.55f + (0.45f * MathF.Sin(time * 7.3f));
        float syllable = MathF.Max(0f, MathF.Sin(time * MathF.Tau * SyllablesPerSecond)) * strength;
        openness = Approach(openness, IsTalking && isInPhrase ? 0.18f + syllable : 0f, frame * 26f);
        brows = Approach(brows, IsTalking ? MathF.Max(0f, MathF.Sin(time * 1.9f)) * 0.6f : 0f, frame * 7f);
    }

    private void Move(int bone, float x, float y, float z)
    {
        if (bones[bone].IfExists() is { } moved)
        {
            moved.LocalPosition = rests[bone] + (new Vector3(x, y, z) * Unit);
        }
    }
}
