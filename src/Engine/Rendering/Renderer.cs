using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Something of a component's entity is seen: the base of all that cameras draw.</summary>
public abstract class Renderer : Component
{
    [Authored] private Material?[] _materials = [];

    /// <summary>Whether it darkens what lies behind it, seen from the sun.</summary>
    [Authored] private bool _castsShadow = true;

    private Material?[] _own = [];
    private GameEvent<bool>? _seenChanged;
    private bool _wasSeen;

    /// <summary>The materials that were given to this renderer, in the order of its parts. Changing one changes it for all that share it.</summary>
    public IReadOnlyList<Material?> Materials => _materials;

    public bool CastsShadow
    {
        get => _castsShadow;
        set
        {
            _castsShadow = value;
            OnLookChanged();
        }
    }

    /// <summary>Whether a camera saw it in the last frame.</summary>
    public bool IsVisible => LastSeen >= World.Current.Clock.FrameNumber - 1;

    /// <summary>At the end of a frame in which it came into the view of some camera (true), or was seen by none any more (false).</summary>
    public GameEvent<bool> SeenChanged
    {
        get
        {
            if (_seenChanged is null)
            {
                _seenChanged = new GameEvent<bool>();
                World.Current.GetSystem<Drawing>().WatchedRenderers.Add(this);
            }

            return _seenChanged;
        }
    }

    /// <summary>The number of the frame in which a camera saw it last.</summary>
    internal int LastSeen { get; set; } = -10;

    /// <summary>The number of parts that can have materials.</summary>
    public abstract int PartCount { get; }

    /// <summary>The material that a part is drawn with.</summary>
    public Material? GetMaterial(int part = 0)
    {
        return part < _materials.Length && _materials[part] != null ? _materials[part] : GetDefaultMaterial(part);
    }

    public void SetMaterial(Material? material, int part = 0)
    {
        if (part < 0 || part >= Math.Max(PartCount, 1))
        {
            throw new ArgumentOutOfRangeException(nameof(part));
        }

        if (part >= _materials.Length)
        {
            Array.Resize(ref _materials, part + 1);
        }

        _materials[part] = material;
        OnLookChanged();
    }

    /// <summary>
    /// A copy of the part's material that belongs to this renderer alone, made when it is first asked for. Things with
    /// materials of their own are drawn one by one.
    /// </summary>
    public Material GetOwnMaterial(int part = 0)
    {
        Material? present = GetMaterial(part);
        if (part < _own.Length && _own[part] != null && ReferenceEquals(_own[part], present))
        {
            return present!;
        }

        Material copy = present == null ? new Material() : Objects.CopyAsset(present!);
        Array.Resize(ref _own, Math.Max(_own.Length, part + 1));
        _own[part] = copy;
        SetMaterial(copy, part);
        return copy;
    }

    internal void TellWhetherSeen()
    {
        if (IsDead)
        {
            World.Current.GetSystem<Drawing>().WatchedRenderers.Remove(this);
        }

        bool isSeen = !IsDead && LastSeen == World.Current.Clock.FrameNumber;
        if (isSeen != _wasSeen)
        {
            _wasSeen = isSeen;
            _seenChanged!.Raise(isSeen);
        }
    }

    protected virtual Material? GetDefaultMaterial(int part) => null;

    /// <summary>The mesh, the materials or the shadow are others now.</summary>
    protected abstract void OnLookChanged();
}
