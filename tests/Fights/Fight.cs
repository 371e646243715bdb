/*
 * Plays one fight between four raiders and a player who is moved by a script, and throws as soon
 * as a raider behaves absurdly. The constructor seeds Chance, restores the player and brings in
 * the raiders. Play then calls Run until IsOver: Run moves the player, steps the world by one
 * frame and checks the way, cover and shots of those alive. A broken rule ends in Fail, which
 * reports everybody's state and the latest notes of their minds. Player, Chance and MindLog are
 * static, so fights have to follow one another, each disposed before the next begins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

/// <summary>Four raiders against the player in the yard, by the numbers of one seed.</summary>
internal sealed class Fight : IDisposable
{
    /// <summary>
    /// In played seconds as counted by _time, not in real ones.
    /// </summary>
    private const float Longest = 150f;
    /// <summary>
    /// These are the endings of the template names as well as the names that raiders get in
    /// messages.
    /// </summary>
    private static readonly string[] kinds = ["Carbine", "MachinePistol", "Rifle", "Shotgun"];
    private static readonly int crouching = AnimatorController.Hash("Crouching");
    private static readonly int behindCover = AnimatorController.Hash("Cover");
    private static readonly Vector3 wall = new(0f, 0f, -15f);

    /// <summary>Behind the long wall, and there round the cross wall's end.</summary>
    private static readonly (float Begin, float Seconds, Vector3 Corner)[] flight =
        [(8f, 5f, new(15f, 0f, -17f)), (13f, 2.6f, new(26f, 0f, -22.6f)), (15.6f, 1.5f, new(30f, 0f, -17f))];


    private readonly TestWorld _test;
    private readonly PlayerWay _way;
    private readonly float _frame;
    private readonly string _name;
    private readonly List<BaseScript> _raiders = new();
    private readonly List<MindNote> _notes = new();
    /// <summary>
    /// Where a raider last made headway, and when.
    /// </summary>
    private readonly Dictionary<BaseScript, (Vector3 Place, float Since)> _progress = new();
    /// <summary>
    /// Rounds in the magazine at the last look. CheckShot finds shots by comparing with it.
    /// </summary>
    private readonly Dictionary<BaseScript, int> _rounds = new();
    /// <summary>
    /// Frames with a blocked shot in a row. A shot with a free line sets it back to zero.
    /// </summary>
    private readonly Dictionary<BaseScript, int> _blocked = new();
    /// <summary>
    /// When a raider last was hidden or had a reason not to be.
    /// </summary>
    private readonly Dictionary<BaseScript, float> _hiddenAt = new();
    private readonly Entity _post;
    private readonly float _health;
    private float _time;
    private float _nextShot;
    private int _shots;

    public Fight(TestWorld test, int seed, PlayerWay way, int framesPerSecond)
    {
        _test = test;
        _way = way;
        _frame = 1f / framesPerSecond;
        _name = $"fight {seed} against one who {way.ToString().ToLowerInvariant()}, at {framesPerSecond} frames/s";
        Chance.Seed(seed);
        MindLog.Noted += _notes.Add;
        // The player is the same one as in the fight before, so his wounds have to go before
        // _health is taken as the starting value.
        Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!.Reset();
        Player.Instance.BleedingHandler.RemoveBleeding(1000f);
        _health = GetHealth();
        // Puts him in his first place before there are any raiders to see him where the last fight
        // left him.
        Move(0f);
        _post = new Entity("Post") { Transform = { Position = new Vector3(0f, 0f, 8f) } };
        for (int i = 0; i < kinds.Length; i++)
        {
            // They stand at x = -7.5, -2.5, 2.5 and 7.5 and at z from 10 to 14. The depth is drawn
            // after seeding, so a seed gives the same line-up again.
            var place = new Vector3((i * 5f) - 7.5f, 0f, 10f + Chance.Between(0f, 4f));
            Entity raider = Assets.Load<Entity>("Characters/RaiderWith" + kinds[i])!.Copy(place, Angles.ToRotation(0f, 180f, 0f));
            raider.Name = kinds[i];
            BaseScript mind = raider.Get<BaseScript>()!;
            // The post is set before the mind is switched on.
            mind.keyTransform = _post.Transform;
            raider.Get<TargetScript>()!.EnableAI();
            _raiders.Add(mind);
        }
    }

    private static Player Player => Player.Instance!;

    private static bool IsPlayerDead => Player.Entity.Get<FPPlayerDamageHandler>()!.IsDead;

    private static Vector3 Eye => Player.FPCamera.Transform.Position;

    /// <summary>
    /// Evaluated anew whenever it is enumerated, so a raider who dies drops out of the next check.
    /// </summary>
    private IEnumerable<BaseScript> Living => _raiders.Where(static raider => !raider.healthScript.IsDead);

    /// <summary>Seconds from the first who noticed the player to the first shot, to the first hit, and to the end.</summary>
    public string Play()
    {
        // Zero stands for "not yet". It can't be a real time, because Run has already added a
        // frame when these are set.
        float noticed = 0f, fired = 0f, hurt = 0f;
        int misses = 0;
        while (!IsOver(noticed))
        {
            Run();
            noticed = noticed == 0f && Living.Any(static raider => raider.engaging) ? _time : noticed;
            fired = fired == 0f && _shots > 0 ? _time : fired;
            hurt = hurt == 0f && GetHealth() < _health - 1f ? _time : hurt;
            // Follows the count of shots until the first hit and then stays. If five shots were
            // fired before the frame of the hit, it remains 5, and shots of that frame aren't
            // counted.
            misses = hurt == 0f ? _shots : misses;
            if (_time > Longest)
            {
                Fail("doesn't end");
            }
        }

        // Skipped when nobody has fired, as fired would then be 0 and the difference meaningless.
        if (fired > 0f && fired - noticed < 0.9f)
        {
            Fail($"begins with a shot after {fired - noticed:0.0} s");
        }

        if (IsPlayerDead && _time - noticed < 6f)
        {
            Fail("leaves him no time to do anything");
        }

        string end = IsPlayerDead ? "he dies" : Living.Any() ? "he gets away" : "they die";
        // The time to the first hit is cut off at 0, which is also what is shown if he was never
        // hit.
        return $"{_name}: first shot after {fired - noticed:0.0} s, first hit after {MathF.Max(0f, hurt - noticed):0.0} "
            + $"and {misses} misses, {end} after {_time - noticed:0} with {GetHealth():0} health left "
            + $"and {Living.Count()} of them; {_shots} shots";
    }

    public void Dispose()
    {
        // Method group delegates with the same target and method are equal, so this removes what
        // the constructor added. Otherwise a finished fight would go on collecting notes.
        MindLog.Noted -= _notes.Add;
        // Takes the dead as well, so that the next fight finds a yard without bodies.
        _raiders.ForEach(static raider => Objects.DestroyNow(raider.Entity));
        Objects.DestroyNow(_post);
        _test.Run(2);
    }

    private static float GetHealth() => Player.FPPlayer.Health.Get();

    private bool IsOver(float noticed)
    {
        // He has got away if everybody living is calm more than 10 seconds after he was first
        // noticed: noticed at 4 s, this can't happen before 14 s. If nobody ever notices him, that
        // way out is closed and Play fails at Longest.
        return IsPlayerDead || !Living.Any()
            || (noticed > 0f && _time > noticed + 10f && Living.All(static raider => !raider.engaging && !raider.IsAlerted));
    }

    private void Run()
    {
        _time += _frame;
        // He moves before the step and the checks come after it, so they judge how raiders stand
        // towards his present place.
        Move(_time);
        _test.Run(1, _frame);
        foreach (BaseScript raider in Living)
        {
            CheckWay(raider);
            CheckCover(raider);
            CheckShot(raider);
        }
    }

    /// <summary>
    /// His place depends on the time alone and not on the last place, so he takes the same path at
    /// any frame rate. Ways without a case of their own stay at the first place.
    /// </summary>
    private void Move(float time)
    {
        bool isDown = false;
        Vector3 place = new(0f, 0f, -11f);
        switch (_way)
        {
            case PlayerWay.Strafes:
                // Sways 3 m to both sides, once in about 4.8 seconds.
                place.X += 3f * MathF.Sin(time * 1.3f);
                break;
            case PlayerWay.Peeks:
                place = wall;
                // In a cycle of 7 seconds he stands for the first 3 and crouches for the other 4.
                isDown = time % 7f > 3f;
                break;
            case PlayerWay.Hides:
                place = wall;
                isDown = time > 7f;
                break;
            case PlayerWay.SlipsAway:
                // Each leg starts where the one before ended, and a leg that hasn't begun has
                // share 0 and changes nothing. At 10.5 s the first is half done, giving (7.5, -14)
                // in x and z. At 14.3 s it is complete and the second is half done, giving (20.5,
                // -19.8).
                for (int i = 0; i < flight.Length; i++)
                {
                    (float begin, float seconds, Vector3 corner) = flight[i];
                    place = Vector3.Lerp(place, corner, Math.Clamp((time - begin) / seconds, 0f, 1f));
                }

                break;
            case PlayerWay.StumblesIn:
                // The raiders begin at z = 10 or beyond, so he is as near as 3.5 m to their line.
                place.Z = 6.5f;
                break;
        }

        if (isDown)
        {
            Player.FPPlayer.Crouch.TryStart();
        }
        else
        {
            Player.FPPlayer.Crouch.TryStop();
        }

        Player.FPController.SetPosition(place);
        // Standing ends at 3 s and begins again at 7 s, so with the 4 s limit his first shot falls
        // in the second cycle.
        if (_way == PlayerWay.Peeks && !isDown && time > 4f && time > _nextShot)
        {
            Shoot(time);
        }
    }

    /// <summary>At the nearest whom he sees; every other shot hits.</summary>
    private void Shoot(float time)
    {
        // Set even if he sees nobody, so he looks for a target at most once in 0.45 s.
        _nextShot = time + 0.45f;
        Vector3 eye = Eye;
        BaseScript? nearest = Living.Where(raider => IsFree(eye, GetChest(raider)))
            .MinBy(raider => Vector3.Distance(eye, GetChest(raider)));
        // MinBy gives null if nobody is in sight, and then no chance is drawn either.
        if (nearest is not null && Chance.Share < 0.5f)
        {
            HitBox limb = nearest.animationScript.myAIBodyTransform.Entity.GetInChildren<HitBox>()!;
            limb.Damage(28f, Player.Transform, DamageInfo.DamageType.Bullet, Player.TargetScript);
        }
    }

    private static Vector3 GetChest(BaseScript raider) => raider.myTargetScript.targetObjectTransform.Position;

    private static bool IsFree(Vector3 from, Vector3 to)
    {
        return !Physics.LineCast(from, to, out _, ControllerScript.CurrentController!.GetLayerMask, TriggerRule.Ignore);
    }

    private void CheckWay(BaseScript raider)
    {
        NavigationAgent agent = raider.navmeshInterfaceClass.agent;
        // Counts only as wanting to move if nothing excuses standing: no stop, rest, stagger or
        // blow, and more than half a metre left beyond the stopping distance.
        bool wants = agent is { HasPath: true, IsStopped: false, IsResting: false }
            && raider.navmeshInterfaceClass.GetSpeed() > 0.1f && !raider.IsStaggered && !raider.isMeleeing
            && agent.RemainingDistance > agent.StoppingDistance + 0.5f;
        Vector3 place = raider.animationScript.myAIBodyTransform.Position;
        (Vector3 former, float since) = _progress.GetValueOrDefault(raider, (place, _time));
        bool hasMoved = !wants || Vector3.Distance(former, place) > 0.4f;
        // The mark moves only after 0.4 m, so trembling on the spot isn't headway. With a mark
        // from 20 s, a raider still within 0.4 m of it after 25 s is stuck.
        _progress[raider] = hasMoved ? (place, _time) : (former, since);
        if (!hasMoved && _time - since > 5f)
        {
            Fail($"{raider.Entity.Name} is stuck");
        }
    }

    private void CheckCover(BaseScript raider)
    {
        CoverNodeScript? cover = raider.currentCoverNodeScript;
        if (cover != null && Living.Any(other => other != raider && other.currentCoverNodeScript == cover))
        {
            Fail($"{raider.Entity.Name} has another's cover");
        }

        // True also for those who needn't hide now: not in cover, firing, reeling or on the move.
        // What remains is standing upright in cover, which is allowed for 2 seconds.
        bool isHidden = !raider.inCover || raider.gunScript.isFiring || raider.IsStaggered
            || raider.navmeshInterfaceClass.GetDesiredVelocity().Length() > 0.1f
            || raider.animationScript.animator.GetBool(crouching) || raider.animationScript.animator.GetBool(behindCover);
        _hiddenAt[raider] = isHidden ? _time : _hiddenAt.GetValueOrDefault(raider, _time);
        if (_time - _hiddenAt[raider] > 2f)
        {
            Fail($"{raider.Entity.Name} stands behind his cover for nothing");
        }
    }

    /// <summary>
    /// A magazine that has become lighter is a shot. What the player hides behind may be in its way, and who runs may pass a wall
    /// in the middle of a burst.
    /// </summary>
    private void CheckShot(BaseScript raider)
    {
        // At the first look former equals rounds, so a full magazine isn't taken for a shot. Later
        // 30 to 27 counts as three shots, while a reload raises the number and returns early.
        int rounds = raider.gunScript.currentBulletsUntilReload, former = _rounds.GetValueOrDefault(raider, rounds);
        _rounds[raider] = rounds;
        if (rounds >= former)
        {
            return;
        }

        _shots += former - rounds;
        Transform muzzle = raider.animationScript.myAIBodyTransform.Entity.FindInChildren("Muzzle")!.Transform;
        Vector3 way = Player.TargetScript!.targetObjectTransform.Position - muzzle.Position;
        // The line ends 3.5 m before the player. At 14 m the factor is 0.75 and 10.5 m are tested.
        // Within 3.5 m it is 0, and the line shrinks to the muzzle.
        Vector3 last = muzzle.Position + (way * MathF.Max(0f, 1f - (3.5f / way.Length())));
        int blocked = IsFree(muzzle.Position, last) ? 0 : _blocked.GetValueOrDefault(raider) + 1;
        _blocked[raider] = blocked;
        // The fourth frame in a row with a blocked shot fails.
        if (blocked > 3)
        {
            Fail($"{raider.Entity.Name} fires into a wall");
        }
    }

    /// <summary>
    /// Throws without exception, so callers need no return after it. The states are built only when
    /// the message is joined, from those still living.
    /// </summary>
    private void Fail(string what)
    {
        IEnumerable<string> states = Living.Select(raider =>
        {
            NavigationAgent agent = raider.navmeshInterfaceClass.agent;
            Transform muzzle = raider.animationScript.myAIBodyTransform.Entity.FindInChildren("Muzzle")!.Transform;
            float off = Angles.Between(muzzle.Forward, Player.TargetScript!.targetObjectTransform.Position - muzzle.Position);
            string cover = $"{raider.currentCoverNodePos:0.0}{(raider.inCover ? " (there)" : "")}";
            string way = $"{agent.PathStatus} {agent.RemainingDistance:0.0} at {raider.navmeshInterfaceClass.GetSpeed()}";
            string gun = $"{off:0}° off with {raider.gunScript.currentBulletsUntilReload}";
            return $"{raider.Entity.Name}: {raider.BehaviourName} at {raider.Transform.Position:0.0}, cover {cover}, "
                + $"way {way}, gun {gun}{(raider.gunScript.isFiring ? ", firing" : "")}";
        });
        throw new InvalidOperationException(string.Join('\n', [
            $"In the {_name} after {_time:0.0} s: {what}. {_shots} shots. He is at {Player.Transform.Position:0.0}.", .. states,
            .. _notes.TakeLast(60).Select(static note => note.ToString()),
        ]));
    }
}
