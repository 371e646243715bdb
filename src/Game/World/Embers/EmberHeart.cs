using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Holds the ember in the middle of its field: larger than it is in the hand, turning and floating, until somebody takes it. It
/// finds it again after a load.
/// </summary>
public sealed class EmberHeart : Component
{
    private const float Reach = 2f;
    private const float SearchPause = 0.5f;
    private const float HoverSpeed = 1.3f;

    [Authored] private CyclicItemSpawner? spawner;
    [Authored] private float size = 3.4f;

    /// <summary>Degrees a second.</summary>
    [Authored] private float turning = 22f;

    /// <summary>Metres up and down.</summary>
    [Authored] private float hover = 0.06f;
    [Authored] private GameEvent onTaken = new();

    private PickUpItem? ember;
    private bool hasEmber;
    private double nextSearch;

    protected override void OnFrame()
    {
        if (ember != null)
        {
            Float(ember.Transform);
            return;
        }

        if (hasEmber && !SceneLoadManager.Instance.LevelLoading)
        {
            onTaken.Raise();
        }

        hasEmber = false;
        if (Time.Now >= nextSearch && spawner != null)
        {
            nextSearch = Time.Now + SearchPause;
            Find(spawner.FindOwn());
        }
    }

    /// <summary>Without its field the ember lies on the ground, as whoever loads or comes later finds it.</summary>
    protected override void OnDisabled()
    {
        if (ember != null)
        {
            ember.Transform.LocalScale = Vector3.One;
            if (ember.Body.IfExists() is { } body)
            {
                body.IsKinematic = false;
                body.UseGravity = true;
            }
        }

        ember = null;
        hasEmber = false;
    }

    /// <summary>Finds the ember that grew here. One that was carried off and lies elsewhere stays there.</summary>
    private void Find(PickUpItem? found)
    {
        if (found == null || Vector3.Distance(found.Transform.Position, Transform.Position) > Reach)
        {
            return;
        }

        ember = found;
        hasEmber = true;
        ember.Transform.LocalScale = new Vector3(size);
        if (ember.Body.IfExists() is { } body)
        {
            body.IsKinematic = true;
        }
    }

    private void Float(Transform thing)
    {
        float time = (float)Time.Now;
        Vector3 place = Transform.Position + new Vector3(0f, hover * float.Sin(time * HoverSpeed), 0f);
        thing.SetPose(place, Angles.ToRotation(new Vector3(0f, turning * time, 0f)));
    }
}
