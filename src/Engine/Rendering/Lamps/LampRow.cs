using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The shadows of one lamp: six pictures of what lies round it, one for each side of a cube.</summary>
internal sealed class LampRow
{
    public const int Sides = 6;
    private const int AllSides = (1 << Sides) - 1;

    private readonly Vector3[] _drawnFrom = new Vector3[Sides];
    private Vector3 _place;
    private int _old;
    private int _moving;
    private int _next;

    /// <summary>None while nobody needs the row.</summary>
    public Light? Light { get; private set; }

    /// <summary>How much the shadows darken, 0 to 1: they come and go slowly, or one would see it happen.</summary>
    public float Strength { get; set; }

    /// <summary>Whether a side is missing altogether.</summary>
    public bool IsIncomplete { get; private set; }

    /// <summary>From where each side was drawn; a lamp that is carried gets them one by one.</summary>
    public ReadOnlySpan<Vector3> DrawnFrom => _drawnFrom;

    public void Take(Light? light, float strength)
    {
        Light = light;
        Strength = strength;
        IsIncomplete = light is not null;
        _old = AllSides;
        _moving = 0;
        _place = light is null ? default : light.Transform.Position;
    }

    /// <summary>Notes whether the lamp itself has moved, and that last frame's bodies may have left.</summary>
    public void BeginFrame()
    {
        Vector3 place = Light!.Transform.Position;
        _old |= Vector3.DistanceSquared(place, _place) > 1e-6f ? AllSides : _moving;
        _moving = 0;
        _place = place;
    }

    /// <summary>Something has changed or moves within a sphere.</summary>
    public void NoteChange(Vector4 sphere, bool isMoving)
    {
        Vector3 way = sphere.AsVector3() - _place;
        float reach = Light!.Range + sphere.W;
        if (way.LengthSquared() > reach * reach)
        {
            return;
        }

        // The sides of a side's pyramid are slanted by half a right angle.
        float radius = sphere.W * 1.5f;
        Vector3 size = Vector3.Abs(way);
        for (int side = 0; side < Sides; side++)
        {
            int axis = side / 2;
            float ahead = side % 2 == 0 ? way[axis] : -way[axis];
            if (ahead + radius >= MathF.Max(size[(axis + 1) % 3], size[(axis + 2) % 3]))
            {
                _old |= 1 << side;
                _moving |= isMoving ? 1 << side : 0;
            }
        }
    }

    /// <summary>The next side that has to be drawn, and from where; −1 if all are up to date.</summary>
    public int TakeOldSide()
    {
        for (int i = 0; i < Sides && _old != 0; i++)
        {
            _next = (_next + 1) % Sides;
            if ((_old & (1 << _next)) != 0)
            {
                _old &= ~(1 << _next);
                _drawnFrom[_next] = _place;
                return _next;
            }
        }

        IsIncomplete = false;
        return -1;
    }
}
