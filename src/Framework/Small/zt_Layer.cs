/*
 * Names layer numbers, assigns them to objects and combines them into masks. A mask built with ~
 * lists what it leaves out, so a layer added later is in it until it is named there.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The numbers of the game's layers. Which of them collide stands in the project's layer table.</summary>
public static class zt_Layer
{
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int MovableObject = 21;
    public const int Ragdoll = 22;
    public const int RemotePlayer = 23;
    public const int IgnoreBullets = 24;
    public const int Enemy = 25;
    public const int Pickup = 26;
    public const int Trigger = 27;
    public const int MovingPlatform = 28;
    public const int Debris = 29;
    public const int LocalPlayer = 30;
    public const int Weapon = 31;

    public static void Set(Entity obj, int layer, bool recursive = false)
    {
        // Checked before anything is written, so a bad number leaves the object and its children
        // unchanged.
        if (layer is < 0 or > 31)
        {
            Log.Error("qk_Layer: Attempted to set layer id out of range [0-31].");
            return;
        }

        obj.Layer = layer;
        for (int i = 0; recursive && i < obj.Transform.ChildCount; i++)
        {
            Set(obj.Transform.GetChild(i).Entity, layer, true);
        }
    }

    /// <summary>Beware: true when the layer is <em>not</em> in the mask.</summary>
    public static bool IsInMask(int layer, int layerMask) => (layerMask & (1 << layer)) == 0;

    public static class Mask
    {
        public static readonly LayerMask BulletBlockers =
            ~LayerMask.Of(IgnoreRaycast, Water, IgnoreBullets, Pickup, Trigger, Debris, LocalPlayer);

        /// <summary>
        /// Unlike BulletBlockers, this includes Water, IgnoreBullets and Pickup, and leaves out
        /// Ragdoll and RemotePlayer.
        /// </summary>
        public static readonly LayerMask ExternalBlockers =
            ~LayerMask.Of(IgnoreRaycast, Ragdoll, RemotePlayer, Trigger, Debris, LocalPlayer);

        /// <summary>
        /// Built without ~, so a new layer stays out until it is added here.
        /// </summary>
        public static readonly LayerMask PhysicsBlockers = LayerMask.Of(MovableObject, MovingPlatform, LocalPlayer);

        /// <summary>
        /// The same layers as BulletBlockers, plus LocalPlayer.
        /// </summary>
        public static readonly LayerMask IgnoreWalkThru =
            ~LayerMask.Of(IgnoreRaycast, Water, IgnoreBullets, Pickup, Trigger, Debris);
    }
}
