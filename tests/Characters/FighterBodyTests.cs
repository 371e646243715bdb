/*
 * Drives a raider's body through walking, aiming, staggering, reloading, dodging and dying, and
 * measures where his feet and muzzle end up. The constructor builds the ground, the ways, a target
 * and one raider. Engage gives him the target and hands control to Drill, which turns and aims him
 * at it each frame, while Go sets where and how fast he walks. The tests then let frames of a
 * sixtieth of a second pass and ask GetMiss how far off the aim is.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.SFX;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The body of a raider, who goes where the test wants him and aims at a point that doesn't move.</summary>
public sealed class FighterBodyTests : IDisposable
{
    private const float Frame = 1f / 60f;

    private readonly ShippedWorld _test = new();
    private readonly ITestOutputHelper _output;
    private readonly Entity _target;
    private readonly BaseScript _mind;
    private readonly Drill _drill;
    private readonly Transform _body;
    private readonly Transform _muzzle;

    public FighterBodyTests(ITestOutputHelper output)
    {
        _output = output;
        new Entity("Register").Add<ControllerScript>();
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(150f, 1f, 150f));
        new Entity("Ways").Add<NavigationSurface>().BuildNow();
        _target = new Entity("Target");
        Entity raider = Assets.Load<Entity>("Characters/RaiderWithCarbine")!.Copy(Vector3.Zero, Quaternion.Identity);
        _mind = raider.Get<BaseScript>()!;
        _drill = raider.Add<Drill>();
        _body = _mind.animationScript.myAIBodyTransform;
        _muzzle = _body.Entity.FindInChildren("Muzzle")!.Transform;
        _test.Run(3, Frame);
    }

    /// <summary>Metres to the target, his speed, and where he goes: degrees from straight ahead.</summary>
    [Theory]
    [InlineData(5f, 0f, 0f)]
    [InlineData(20f, 0f, 0f)]
    [InlineData(50f, 0f, 0f)]
    [InlineData(20f, 1.5f, 0f)]
    [InlineData(20f, 3f, 90f)]
    [InlineData(20f, 4f, 45f)]
    [InlineData(20f, 5f, 270f)]
    [InlineData(50f, 5f, 90f)]
    [InlineData(50f, 6f, 135f)]
    public void Feet_stand_and_the_muzzle_points_at_the_target(float distance, float speed, float degrees)
    {
        _mind.animationScript.animator.RestsUnseen = false;
        Engage(new Vector3(0f, 1.2f, distance));
        (float x, float z) = MathF.SinCos(degrees * Angles.ToRadians);
        // Sine gives x and cosine z, so 0 degrees leads along +z towards the target, 90 along +x,
        // and 270 along -x while he still aims ahead.
        Go(speed, new Vector3(x, 0f, z));
        _test.Run(150, Frame);
        float worst = 0f, apart = 0f, slid = 0f;
        Vector3 start = _body.Position;
        var feet = new Dictionary<Transform, Vector3>();
        for (int i = 0; i < 90; i++)
        {
            _test.Run(1, Frame);
            worst = MathF.Max(worst, GetMiss());
            apart = MathF.Max(apart, Vector3.Distance(_body.Position, _mind.Transform.Position));
            foreach (string name in new[] { "toesL", "toesR" })
            {
                Transform toes = _body.Entity.FindInChildren(name)!.Transform;
                Vector3 place = toes.Position with { Y = 0f };
                // A foot counts as standing while its toes are less than 0.034 m up. The first
                // such frame stores the place and TryAdd keeps it, so slid is the drift since
                // touchdown: 0.01 m in each of the next five frames gives 0.05. Lifting the foot
                // drops the entry.
                bool isDown = toes.Position.Y < 0.034f;
                slid = isDown && feet.TryGetValue(toes, out Vector3 from) ? MathF.Max(slid, Vector3.Distance(from, place)) : slid;
                if (!isDown)
                {
                    feet.Remove(toes);
                }
                else
                {
                    feet.TryAdd(toes, place);
                }
            }
        }

        // The 90 measured frames last 1.5 s. Only the straight line from start to end counts, so a
        // detour shows up as lost speed.
        float reached = Vector3.Distance(start, _body.Position) / 1.5f;
        _output.WriteLine($"{distance} m, {speed} m/s to {degrees}: {worst:0.000} m beside the target, feet slide {slid:0.000} m, "
            + $"{reached:0.00} m/s, mind and body {apart:0.000} m apart");
        Assert.InRange(worst, 0f, 0.3f);
        Assert.InRange(slid, 0f, 0.06f);
        // The extra 0.01 gives the cases with speed 0 some room, as their range would otherwise be
        // exactly zero. At 5 m/s the range is 4.5 to 5.51.
        Assert.InRange(reached, speed * 0.9f, (speed * 1.1f) + 0.01f);
        Assert.InRange(apart, 0f, 0.01f);
    }

    [Fact]
    public void Whoever_staggers_comes_back_to_his_aim_and_falls_if_he_dies_meanwhile()
    {
        Engage(new Vector3(0f, 1.2f, 20f));
        _test.Run(150, Frame);
        RigidBody hips = _body.Entity.FindInChildren("hips")!.Get<RigidBody>()!;
        BodyJoint neck = _body.Entity.FindInChildren("head")!.Get<BodyJoint>()!;
        float swing = neck.Swing1;
        _mind.animationScript.PlayStaggerAnimation();
        _test.Run(20, Frame);
        // A third of a second into the stagger the hips move by physics but without weight, and
        // the neck may swing further than before.
        Assert.True(!hips.IsKinematic && !hips.UseGravity && neck.Swing1 > swing);
        _test.Run(130, Frame);
        Assert.True(hips.IsKinematic && hips.UseGravity && neck.Swing1 == swing);
        Assert.InRange(GetMiss(), 0f, 0.05f);

        _mind.animationScript.PlayStaggerAnimation();
        _test.Run(20, Frame);
        // He dies at the moment at which the first stagger had gravity off and the neck loosened.
        // Both must be put back all the same, so that he falls and lies still within four seconds.
        _mind.healthScript.TryKillAI(false);
        _test.Run(240, Frame);
        Assert.True(hips.UseGravity && neck.Swing1 == swing);
        Assert.InRange(hips.Transform.Position.Y, 0f, 0.35f);
        Assert.InRange(hips.Velocity.Length(), 0f, 0.05f);
    }

    [Fact]
    public void While_he_reloads_he_aims_at_nothing_and_afterwards_he_does_again()
    {
        Engage(new Vector3(0f, 1.2f, 20f));
        _test.Run(150, Frame);
        _mind.animationScript.PlayReloadAnimation();
        _test.Run(40, Frame);
        _mind.animationScript.animator.RestsUnseen = false;
        _test.Run(1, Frame);
        // Being at least 2 m off shows that the reload really takes the muzzle away, so the next
        // check proves a return.
        Assert.InRange(GetMiss(), 2f, 100f);
        _test.Run(140, Frame);
        Assert.InRange(GetMiss(), 0f, 0.05f);

        // Switched off in the middle of it, he doesn't remember it later.
        _mind.animationScript.PlayReloadAnimation();
        _test.Run(10, Frame);
        _body.Entity.SetActive(false);
        _test.Run(2, Frame);
        _body.Entity.SetActive(true);
        _mind.animationScript.animator.SetBool("Armed", true);
        _test.Run(90, Frame);
        Assert.InRange(GetMiss(), 0f, 0.05f);
    }

    /// <summary>Who is shot at dodges before he has drawn, and may load while he puts it away.</summary>
    [Fact]
    public void Whatever_comes_between_his_weapon_ends_where_it_belongs()
    {
        Engage(new Vector3(0f, 1.2f, 20f));
        _test.Run(6, Frame);
        _mind.animationScript.PlayDodgingAnimation(dodgeRight: true);
        _test.Run(180, Frame);
        Assert.InRange(GetMiss(), 0f, 0.05f);

        _drill.KillBehaviour();
        _mind.EndEngage();
        _test.Run(3, Frame);
        _mind.animationScript.PlayReloadAnimation();
        _test.Run(300, Frame);
        Assert.False(_body.Entity.GetInChildren<GunBehaviour>()!.IsMisplaced(shouldBeOut: false));
    }

    [Fact]
    public void Alerted_he_aims_without_a_fight_until_there_is_nothing_to_aim_at()
    {
        // Engage isn't used here, so Drill isn't put in control: the aim has to come from the
        // alert, the head's target and the place to check.
        _target.Transform.Position = new Vector3(0f, 1.2f, 8f);
        _mind.runOnAlert = false;
        _mind.StartAlertEngage();
        _mind.headLookScript.SetTargetTransform(_target.Transform);
        _mind.CheckPlace(_target.Transform.Position);
        _test.Run(110, Frame);
        Assert.InRange(GetMiss(), 0f, 0.05f);
        Assert.False(_mind.Engaging);

        _mind.RemoveMyTarget();
        _test.Run(90, Frame);
        Assert.InRange(GetMiss(), 0.3f, float.PositiveInfinity);
    }

    [Fact]
    public void It_comes_and_goes_with_him_and_stays_when_he_dies()
    {
        _mind.animationScript.animator.RestsUnseen = false;
        Engage(new Vector3(0f, 1.2f, 20f));
        _test.Run(90, Frame);
        _mind.Entity.SetActive(false);
        // No frame runs between the switch and the check, so the body has to follow the mind at
        // once.
        Assert.False(_body.Entity.IsActive);
        _test.Run(5, Frame);
        _mind.Entity.SetActive(true);
        Assert.True(_body.Entity.IsActive);
        Engage(new Vector3(0f, 1.2f, 20f));
        _test.Run(150, Frame);
        Assert.InRange(GetMiss(), 0f, 0.05f);

        _mind.healthScript.Damage(1000f);
        _test.Run(2, Frame);
        Assert.False(_mind.Entity.IsActive);
        Assert.True(_body.Entity.IsActive);
    }

    /// <summary>Blood on his head would hang in the air when he ducks.</summary>
    [Fact]
    public void What_a_hit_leaves_goes_with_the_limb()
    {
        Transform head = _body.Entity.FindInChildren("head")!.Transform;
        // The ray starts 2 m in front of the head and reaches 1 m past it, and the mask limits it
        // to the head's layer.
        Vector3 before = head.Position + (_body.Forward * 2f);
        Assert.True(Physics.RayCast(before, -_body.Forward, 3f, out CastHit hit, LayerMask.Of(head.Entity.Layer)));
        hit.Collider.Entity.Get<SFXHitManager>()!.OnHit(hit);
        Transform blood = Objects.FindFirst<TemporarySFX>()!.Transform;
        var way = new Vector3(0.1f, -0.4f, 0f);
        // The head is moved but not turned, so the blood must shift by the same vector. No frame
        // runs before the check, so it has to move together with the limb.
        head.Position += way;
        Assert.InRange(Vector3.Distance(blood.Position, hit.Point + way), 0f, 0.001f);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Starts a fight in which Drill has control. No frame passes between these calls, so the enemy
    /// is set before Drill's EachFrame asks for him. The gun script is turned off so that he aims
    /// without firing.
    /// </summary>
    private void Engage(Vector3 place)
    {
        _target.Transform.Position = place;
        _mind.SetOverrideBehaviour(_drill, cantOverride: true);
        _mind.StartEngage();
        _mind.SetMyTarget(_target.Transform, _target.Transform);
        _mind.gunScript.ComponentEnabled = false;
        Assert.True(_mind.Engaging);
    }

    private void Go(float speed, Vector3 way)
    {
        _mind.alertSpeed = speed;
        _mind.distFromTargetToSprint = 1000f;
        // The goal is 60 m out, while the fastest case covers about 24 m in its 240 frames at 6
        // m/s, so he doesn't arrive while he is measured. With speed 0 the vector is zero.
        _drill.TargetVector = way * (speed > 0f ? 60f : 0f);
    }

    /// <summary>How far the muzzle's line passes beside the target.</summary>
    private float GetMiss()
    {
        Vector3 way = _target.Transform.Position - _muzzle.Position;
        // Takes away the part of the way that runs along the muzzle and leaves the sideways error.
        // If the target is at (0.3, 0, 20) from a muzzle that looks along z, the dot product is 20
        // and 0.3 m remains. Forward must have length 1.
        return (way - (_muzzle.Forward * Vector3.Dot(way, _muzzle.Forward))).Length();
    }

    /// <summary>Goes to its target and faces the enemy.</summary>
    public sealed class Drill : CustomAIBehaviour
    {
        public override void EachFrame()
        {
            Vector3 enemy = baseScript.targetTransform.Position;
            baseScript.animationScript.SetDirectionToFace(enemy - myTransform.Position);
            baseScript.animationScript.SetAimTarget(enemy);
        }
    }
}
