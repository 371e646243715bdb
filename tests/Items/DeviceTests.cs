/*
 * Tests the lamp, night vision, heat detectors and the places where embers grow, on a bare floor
 * with the player at the origin facing +Z. Items are worn or used through the bag fixture, and
 * frames then run so that components and triggers catch up. Lamp and night vision live on the same
 * FlashLight.BatteryCharge, which tests set directly to reach an empty battery quickly.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The lamp, what lives on its battery, what finds embers, and embers that grow back.</summary>
public sealed class DeviceTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public DeviceTests()
    {
        new Entity("Clock").Add<TimeCounter>();
        // The box is 1 high with its middle at -0.5, so its top lies at 0, just under the player.
        // It reaches 45 units each way, beyond the places used below.
        Yard.Box("Floor", new Vector3(0f, -0.5f, 0f), new Vector3(90f, 1f, 90f));
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, 0f));
        Player.Instance.FPCamera.SetRotation(Vector2.Zero);
        _bag.Test.Run(5);
    }

    private static FlashLight Lamp => Objects.FindFirst<FlashLight>()!;

    [Fact]
    public void The_lamp_flickers_when_its_battery_is_empty_and_shines_on_with_a_new_one()
    {
        FlashLight lamp = Lamp;
        Light light = lamp.Entity.Get<Light>()!;
        Player.Instance!.FlashlightSwitch();
        _bag.Test.Run(50);
        Assert.Equal((FlashLight.STATE.On, true), (lamp.State, light.ComponentEnabled));
        Assert.Equal(299f, lamp.BatteryCharge, 0.1f);

        lamp.BatteryCharge = 0.1f;
        _bag.Test.Run(200);
        Assert.Equal(FlashLight.STATE.Blink, lamp.State);
        Assert.InRange(light.Intensity, 0.1f, lamp.LightIntensity * 0.9f);

        EventManager.Instance.UseItem(BagFixture.Carry("Batteries").Item);
        _bag.Test.Run(50);
        Assert.Equal((FlashLight.STATE.On, true, lamp.LightIntensity), (lamp.State, light.ComponentEnabled, light.Intensity));

        lamp.BatteryCharge = 0f;
        // Left without charge for 850 frames, the lamp goes from flickering to off, and the switch
        // below can no longer turn it on.
        _bag.Test.Run(50 * 17);
        Assert.Equal((FlashLight.STATE.Off, false), (lamp.State, light.ComponentEnabled));
        Player.Instance.FlashlightSwitch();
        Assert.Equal(FlashLight.STATE.Off, lamp.State);
    }

    [Fact]
    public void Night_vision_is_as_it_was_left_and_ends_with_the_battery()
    {
        IconItem goggles = Wear(BagFixture.Carry("NightVision"));
        _bag.Test.Run(5);
        Objects.FindFirst<NightVision>()!.OnToggle(true);
        _bag.Test.Run(50);
        Assert.Equal(1, NightVision.NightVisionsCount);
        Assert.Equal(299f, Lamp.BatteryCharge, 0.2f);

        Outfit.Instance!.TakeOffItem(goggles.Item, playSound: false);
        _bag.Test.Run(5);
        Assert.Equal(0, NightVision.NightVisionsCount);
        // Taking the goggles off moved them back to the bag, so their icon is looked up again. No
        // toggle follows: they must come on by themselves, from the state kept with the item.
        goggles = Wear(BagFixture.Find(BagFixture.Bag.Grid, "NightVision"));
        _bag.Test.Run(5);
        Assert.Equal(1, NightVision.NightVisionsCount);

        Lamp.BatteryCharge = 0.3f;
        _bag.Test.Run(50);
        Assert.Equal(0, NightVision.NightVisionsCount);
        // The default is true, so this passes only if false was really written to the item.
        Assert.False(goggles.Item.GetPropertyOrDefault("turned on", true));
    }

    /// <summary>One ahead, which a wall hides once it is looked at, and one behind.</summary>
    [Fact]
    public void A_detector_adds_up_what_no_wall_shields()
    {
        Assets.Load<Entity>("Fields/BurningField")!.Copy(new Vector3(0f, 0f, 12f), Quaternion.Identity);
        Assets.Load<Entity>("Fields/BurningField")!.Copy(new Vector3(0f, 0f, -12f), Quaternion.Identity);
        Wear(BagFixture.Carry("Detector"));
        _bag.Test.Run(10);
        ZoneDetector heat = Objects.FindAll<ZoneDetector>().Find(detector => detector.SearchingType == DamageInfo.DamageType.Heat)!;
        // Each field adds 6, and the one behind the player counts as well.
        Assert.Equal((12f, true), (heat.Level, heat.HasArtefactZones));

        // The ground before one's feet is no wall.
        Player.Instance!.FPCamera.SetRotation(new Vector2(15f, 0f));
        _bag.Test.Run(5);
        Assert.Equal(12f, heat.Level);
        Player.Instance.FPCamera.SetRotation(Vector2.Zero);
        // The wall stands between the player and the field at z = 12, whose 6 drop out. The field
        // behind still gives its 6.
        Yard.Box("Wall", new Vector3(0f, 2f, 4f), new Vector3(8f, 4f, 0.5f));
        _bag.Test.Run(5);
        Assert.Equal(6f, heat.Level);
    }

    [Fact]
    public void Nothing_shields_who_stands_in_a_field()
    {
        Assets.Load<Entity>("Fields/BurningField")!.Copy(new Vector3(0f, 0f, 12f), Quaternion.Identity);
        Yard.Box("Stone", new Vector3(0f, 2f, 4f), new Vector3(1f, 4f, 0.5f));
        Wear(BagFixture.Carry("Detector"));
        _bag.Test.Run(10);
        ZoneDetector heat = Objects.FindAll<ZoneDetector>().Find(detector => detector.SearchingType == DamageInfo.DamageType.Heat)!;
        Assert.Equal(0f, heat.Level);

        // The one field reads 0 from behind the stone and 6 from here, past the stone and two
        // units from the field's middle.
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, 10f));
        _bag.Test.Run(10);
        Assert.Equal(6f, heat.Level);
    }

    [Fact]
    public void A_detector_falls_silent_when_a_field_goes_out_round_it()
    {
        Entity field = Assets.Load<Entity>("Fields/BurningField")!.Copy(new Vector3(0f, 0f, 12f), Quaternion.Identity);
        Wear(BagFixture.Carry("Detector"));
        _bag.Test.Run(10);
        ZoneDetector heat = Objects.FindAll<ZoneDetector>().Find(detector => detector.SearchingType == DamageInfo.DamageType.Heat)!;
        // The field is switched off in place and nobody walks out of it, yet its collider must
        // leave the detector's count. Switched on again it must count once, giving 6 and not 12.
        field.SetActive(false);
        _bag.Test.Run(5);
        Assert.Equal((0f, 0), (heat.Level, heat.CollidersCount));

        field.SetActive(true);
        _bag.Test.Run(5);
        Assert.Equal(6f, heat.Level);
    }

    [Fact]
    public void An_ember_grows_back_unseen_but_never_beside_another()
    {
        Entity field = Assets.Load<Entity>("Fields/PoisonedField")!.Copy(new Vector3(0f, 0f, -20f), Quaternion.Identity);
        CyclicItemSpawner spawner = field.GetInChildren<CyclicItemSpawner>()!;
        _bag.Test.Run(60);
        PickUpItem first = spawner.FindOwn()!;
        Assert.Equal("MossEmber", first.Item!.PrefabName);

        // Makes game time race by, so what follows depends on the other conditions. The first
        // ember is still there, and no second may replace or join it.
        TimeCounter.Instance!.TimeSpeed = 3600f * 700f;
        _bag.Test.Run(100);
        Assert.Same(first, spawner.FindOwn());

        // What is in sight is known a little later.
        Player.Instance!.FPCamera.SetRotation(new Vector2(0f, 180f));
        _bag.Test.Run(10);
        // Taken while the player looks at the place, where nothing grows back however much time
        // goes by. Turning away is then enough.
        first.OnUse(Player.Instance);
        _bag.Test.Run(100);
        Assert.Null(spawner.FindOwn());
        Player.Instance.FPCamera.SetRotation(Vector2.Zero);
        _bag.Test.Run(100);
        Assert.NotNull(spawner.FindOwn());
    }

    [Fact]
    public void A_place_of_finds_gives_one_to_who_wears_the_right_thing_and_then_rests()
    {
        // Least and greatest rest are both 10 hours, which leaves no chance in when the place
        // gives again.
        _bag.Place("""
            { layer: "Trigger", position: [0, 1, 20], components: [
              { $type: "SphereCollider", isTrigger: true, radius: 3 },
              { $type: "ItemSpawner", id: "glade", restoreMinHours: 10, restoreMaxHours: 10, spawnGroups: [{
                Requirement: { Item: "Detector" },
                SpawnInfo: [{ Reference: "DewEmber", Probability: 1 }],
              }] },
            ] }
            """);
        _bag.Test.Run(5);
        Assert.Equal(0, Visit());

        Wear(BagFixture.Carry("Detector"));
        Assert.Equal(1, Visit());
        // Still resting, so the count stays at 1. Eleven hours later the place gives another, and
        // since the first was never picked up there are 2.
        Assert.Equal(1, Visit());
        TimeCounter.Instance!.AddTimeAmount(11 * TimeCounter.SecondsInHour);
        Assert.Equal(2, Visit());

        // Walks into the trigger and back out, so that each visit enters it anew. Returns all dew
        // embers lying about, not just those of this visit.
        int Visit()
        {
            Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, 20f));
            _bag.Test.Run(10);
            Player.Instance.FPController.SetPosition(new Vector3(0f, 0.05f, 0f));
            _bag.Test.Run(10);
            return Objects.FindAll<PickUpItem>().Count(static found => found.Item?.PrefabName == "DewEmber");
        }
    }

    [Fact]
    public void With_a_detector_beside_a_field_frames_make_no_garbage()
    {
        Assets.Load<Entity>("Fields/CracklingField")!.Copy(new Vector3(0f, 0f, 6f), Quaternion.Identity);
        Wear(BagFixture.Carry("Detector"));
        Player.Instance!.FlashlightSwitch();
        // Gets what is allocated once, at first use, out of the way before measuring.
        _bag.Test.Run(600);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _bag.Test.Run(300);
        // An average over 300 frames on this thread. Up to 100 bytes a frame pass, about 30,000 in
        // all, so a rare small allocation does not fail the test.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 300, 0, 100);
    }

    public void Dispose() => _bag.Dispose();

    /// <summary>
    /// Runs no frames itself, so callers do that before they look at what the worn item does.
    /// </summary>
    private static IconItem Wear(IconItem icon)
    {
        BagFixture.Wear(icon);
        return icon;
    }
}
