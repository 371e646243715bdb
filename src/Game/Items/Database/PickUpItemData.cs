using System.Numerics;

namespace Emberwold;

/// <summary>An item that lies loose in a level, as it is stored.</summary>
public sealed record PickUpItemData(int Id, Vector3 Position, Quaternion Rotation, string Scene, BaseItem Item);
