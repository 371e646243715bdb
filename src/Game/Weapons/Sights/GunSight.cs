using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A sight with a picture of its own, on a weapon's model: who aims sees the world through it.</summary>
public sealed class GunSight : Component
{
    private const float UsualFov = 90f;

    [Authored] private Sprite? scopeView;
    [Authored] private List<Zoom> zooms = new();
    [Authored] private TYPE type;
    [Authored] private bool isEnabled = true;

    public enum TYPE
    {
        None = 0,

        /// <summary>A telescope. Its steps say how many degrees one sees.</summary>
        Sniper = 1,

        /// <summary>A pane over the weapon. Its step says by how many degrees the view changes.</summary>
        ReflexSight = 2,
    }

    public Sprite? ScopeView => scopeView;

    public TYPE Type => type;

    public bool IsEnabled => isEnabled;

    public int ZoomStepCount => zooms.Count;

    public float DefaultFov
    {
        get
        {
            if (zooms.Count > 0)
            {
                return zooms[0].fov;
            }

            Log.Error("There are no zooms", this);
            return UsualFov;
        }
    }

    public float this[int zoom]
    {
        get
        {
            if (zoom >= 0 && zoom < zooms.Count)
            {
                return zooms[zoom].fov;
            }

            Log.Error($"There are no zoom {zoom}", this);
            return UsualFov;
        }
    }

    public void SetState(bool state) => isEnabled = state;

    public sealed class Zoom
    {
        public float fov = UsualFov;
    }
}
