using System.Numerics;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>
/// Where a way leads: a level, and in it either the <see cref="EntryPoint"/> with a tag, which is looked up when the level is
/// there, or a pose. Saves keep the level and the pose only.
/// </summary>
[SavedAs("Transfer")]
public sealed class Transfer
{
    [Authored] private SceneReference scene = new();

    /// <summary>Empty: the pose below counts.</summary>
    [Authored, JsonIgnore, UsesName("arrival", Within = nameof(scene))] private string tag = "";
    [Authored] private Vector3 position;
    [Authored] private Quaternion rotation = Quaternion.Identity;

    [RunTimeOnly] private EntryPoint? entryPoint;
    [RunTimeOnly] private bool positionIsCatched;
    [RunTimeOnly] private bool rotationIsCatched;

    public Transfer()
    {
    }

    public Transfer(SceneReference scene, string tag)
    {
        this.scene = scene;
        this.tag = tag;
    }

    public Transfer(SceneReference scene, Vector3 position, Quaternion rotation)
    {
        this.scene = scene;
        this.position = position;
        this.rotation = rotation;
    }

    public SceneReference Scene => scene;

    public string Tag => tag;

    public bool UseTag => !string.IsNullOrEmpty(tag);

    public EntryPoint? EntryPoint => entryPoint == null ? entryPoint = GetEntryPoint() : entryPoint;

    /// <summary>Found in the level that is loaded when this is first read, and kept from then on.</summary>
    public Vector3 Position
    {
        get
        {
            if (UseTag && !positionIsCatched)
            {
                position = FindArrival().IfExists()?.Position ?? position;
                positionIsCatched = true;
            }

            return position;
        }
    }

    public Quaternion Rotation
    {
        get
        {
            if (UseTag && !rotationIsCatched)
            {
                rotation = FindArrival().IfExists()?.Rotation ?? rotation;
                rotationIsCatched = true;
            }

            return rotation;
        }
    }

    private EntryPoint? GetEntryPoint() => Objects.FindAll<EntryPoint>(includeInactive: true).Find(point => point.Tag == tag);

    private Transform? FindArrival()
    {
        if (EntryPoint.IfExists() is { } point)
        {
            return point.Transform;
        }

        Log.Error($"There is no entry point with tag {tag}");
        return Objects.FindFirst<GlobalMapController>()?.Transform;
    }
}
