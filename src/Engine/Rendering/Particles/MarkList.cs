using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Flat marks on surfaces: holes, blood, soot, glowing cracks. All lie in one buffer that is written only where something
/// changes; they fade by themselves, and the oldest give way.
/// </summary>
public sealed class MarkList
{
    internal const int MostQuads = 4096;

    /// <summary>So many quads are for what fades; the others, behind them, for what stays.</summary>
    internal const int Fading = 1024;

    /// <summary>The clock of a view begins anew after so many seconds.</summary>
    internal const double ClockLength = 10000.0;

    private const float Forever = 1e9f;
    private const float Lift = 0.004f;
    private const float LayerHeight = 0.008f;
    private const int MostPieces = 12;

    /// <summary>The room of a mark is looked for a little before it: walls lie at the borders of rooms.</summary>
    private const float FromSurface = 0.3f;

    /// <summary>How much of a cell of the atlas is shown, so that its neighbours don't shine in.</summary>
    private const float CellShare = 0.94f;

    private readonly MarkCorner[] _corners = new MarkCorner[MostQuads * 4];

    /// <summary>What each fading quad lies on, where that was, and its count of changes then.</summary>
    private readonly (Transform? On, int Change, Matrix4x4 Place)[] _grounds = new (Transform?, int, Matrix4x4)[Fading];
    private int _next;
    private int _nextLasting = Fading;
    private int _nextToForget;

    /// <summary>That of the mark which is being laid.</summary>
    private Vector4 _room;

    /// <summary>How many of the fading quads have been used.</summary>
    internal int FadingCount { get; private set; }

    internal int LastingCount { get; private set; }

    internal Burns Burns { get; } = new();

    internal ReadOnlySpan<MarkCorner> Corners => _corners;

    /// <summary>The corners that have changed since <see cref="TakeChanges"/> was called.</summary>
    private (int From, int To) Changed { get; set; }

    /// <summary>Of several marks at one place each has a layer of its own, the highest on top.</summary>
    public void Add(MarkKind kind, Vector3 place, Vector3 normal, Transform? on = null, int layer = 0)
    {
        if (kind.looks.Length == 0)
        {
            return;
        }

        _room = World.Current.GetSystem<Drawing>().FindTint(place + (normal * FromSurface));
        float radius = Chance.Between(kind.radius.X, kind.radius.Y);
        float turn = Chance.Between(kind.turn.X, kind.turn.Y) * Angles.ToRadians;
        MarkLook look = kind.looks[Chance.Below(kind.looks.Length)];
        if (kind.pieces > 0)
        {
            if (TrySpread(kind, look, place, radius, turn, Lift + ((layer + 1) * LayerHeight)) && look == MarkLook.Scorch)
            {
                Burns.Add(place, radius, kind.life > 0f ? World.Current.Clock.Now + kind.life : double.MaxValue);
            }

            return;
        }

        int quad = Take(1, kind.life <= 0f);
        Vector3 right = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, normal));
        Vector3 up = Vector3.Cross(normal, right);
        (float sine, float cosine) = MathF.SinCos(turn);
        for (int i = 0; i < 4; i++)
        {
            Vector2 at = CornerOf(i);
            Vector2 turned = new Vector2((at.X * cosine) - (at.Y * sine), (at.X * sine) + (at.Y * cosine)) * radius;
            Vector3 corner = place + (normal * (Lift + (layer * LayerHeight))) + (right * turned.X) + (up * turned.Y);
            Set((quad * 4) + i, kind, look, corner, normal, at);
        }

        if (quad < Fading && on != null)
        {
            _grounds[quad] = (on, on!.ChangeCount, on.LocalToWorld);
        }
    }

    public void Clear()
    {
        Array.Clear(_corners);
        Array.Clear(_grounds);
        (_next, _nextLasting, FadingCount, LastingCount) = (0, Fading, 0, 0);
        Changed = (0, _corners.Length);
        Burns.Clear();
    }

    /// <summary>Marks on things that have moved follow them, and go with those that are gone.</summary>
    internal void Follow(double now)
    {
        Burns.Forget(now);
        for (int quad = 0; quad < FadingCount; quad++)
        {
            ref (Transform? On, int Change, Matrix4x4 Place) ground = ref _grounds[quad];
            if (ground.On is not { } on)
            {
                continue;
            }

            if (on.IsDead || !on.Entity.IsActive)
            {
                Remove(quad);
            }
            else if (on.ChangeCount != ground.Change)
            {
                Matrix4x4 place = on.LocalToWorld;
                Matrix4x4.Invert(ground.Place, out Matrix4x4 back);
                Move(quad, back * place);
                ground = (on, on.ChangeCount, place);
            }
        }

        // One each frame is enough, long before the clock begins anew and what has faded would be young again.
        if (FadingCount > 0)
        {
            _nextToForget = (_nextToForget + 1) % FadingCount;
            ref MarkCorner corner = ref _corners[_nextToForget * 4];
            if (corner.Life > 0f && GetAge(corner, now) > corner.Life)
            {
                Remove(_nextToForget);
            }
        }
    }

    /// <summary>The range of corners that have changed since the last time.</summary>
    internal Range TakeChanges()
    {
        Range changed = Changed.From..Changed.To;
        Changed = default;
        return changed;
    }

    private static float GetAge(in MarkCorner corner, double now)
    {
        double age = (now % ClockLength) - corner.Born;
        return (float)(age < 0.0 ? age + ClockLength : age);
    }

    /// <summary>The corners go round the square from the lower left.</summary>
    private static Vector2 CornerOf(int i) => new(i is 1 or 2 ? 1f : -1f, i > 1 ? 1f : -1f);

    /// <summary>
    /// The point of the next ring inwards from which the ground goes on. Where it has ended on the straight way, as on a narrow step,
    /// that is one beside it.
    /// </summary>
    private static GroundPoint FindBefore(ReadOnlySpan<GroundPoint> ground, int pieces, int column, int row)
    {
        int side = pieces + 1, ring = Math.Max(Math.Abs(column), Math.Abs(row));
        GroundPoint before = ground[(Inwards(row) * side) + Inwards(column)];
        for (int i = 0; i < 9 && before.IsLast; i++)
        {
            int x = column + (i % 3 * 2) - 2, y = row + (i / 3 * 2) - 2;
            if (Math.Max(Math.Abs(x), Math.Abs(y)) == ring - 2)
            {
                GroundPoint beside = ground[((y + pieces) / 2 * side) + ((x + pieces) / 2)];
                before = beside.IsLast ? before : beside;
            }
        }

        return before;

        int Inwards(int at) => (int)MathF.Round(((at * (ring - 2f) / ring) + pieces) / 2f);
    }

    /// <summary>
    /// Lays a grid of pieces on the ground, found from the middle outwards. Where that ends, the pieces beyond shrink to nothing.
    /// </summary>
    private bool TrySpread(MarkKind kind, MarkLook look, Vector3 middle, float radius, float turn, float lift)
    {
        if (!GroundPoint.TryFind(middle, kind.layers, out GroundPoint first))
        {
            return false;
        }

        int pieces = Math.Min(kind.pieces, MostPieces);
        int side = pieces + 1;
        Span<GroundPoint> ground = stackalloc GroundPoint[side * side];
        Vector2 right = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * radius, ahead = new(-right.Y, right.X);
        for (int ring = pieces % 2; ring <= pieces; ring += 2)
        {
            for (int i = 0; i < ground.Length; i++)
            {
                int column = (i % side * 2) - pieces, row = (i / side * 2) - pieces;
                if (Math.Max(Math.Abs(column), Math.Abs(row)) != ring)
                {
                    continue;
                }

                GroundPoint before = ring < 2 ? first : FindBefore(ground, pieces, column, row);
                Vector2 place = ((right * column) + (ahead * row)) / pieces;
                ground[i] = before.Step(place - GetFlat(before), kind.layers);
            }
        }

        int corner = Take(pieces * pieces, kind.life <= 0f) * 4;
        for (int piece = 0; piece < pieces * pieces; piece++)
        {
            for (int i = 0; i < 4; i++)
            {
                Vector2 at = CornerOf(i);
                int column = (piece % pieces) + (at.X > 0f ? 1 : 0), row = (piece / pieces) + (at.Y > 0f ? 1 : 0);
                GroundPoint point = ground[(row * side) + column];
                Vector2 place = GetFlat(point) / (radius * radius);
                at = new Vector2(Vector2.Dot(place, right), Vector2.Dot(place, ahead));
                Set(corner++, kind, look, point.Place + new Vector3(0f, lift, 0f), point.Normal, at);
            }
        }

        return true;

        Vector2 GetFlat(in GroundPoint point) => new(point.Place.X - middle.X, point.Place.Z - middle.Z);
    }

    private void Set(int index, MarkKind kind, MarkLook look, Vector3 place, Vector3 normal, Vector2 at)
    {
        var cell = new Vector2((int)look % 4, (int)look / 4);
        _corners[index] = new MarkCorner
        {
            Place = place,
            Born = (float)(World.Current.Clock.Now % ClockLength),
            Normal = normal,
            Life = kind.life <= 0f ? Forever : kind.life,
            Uv = (cell + new Vector2(0.5f) + (at * new Vector2(0.5f, -0.5f) * CellShare)) / 4f,
            Glow = kind.glow,
            Pulse = kind.pulse,
            Color = kind.color.ToVector() * Vector4.SquareRoot(_room with { W = 1f }),
            Taken = _room.W,
        };
        Note(index);
    }

    private void Move(int quad, in Matrix4x4 way)
    {
        for (int i = quad * 4; i < (quad * 4) + 4; i++)
        {
            _corners[i].Place = Vector3.Transform(_corners[i].Place, way);
            _corners[i].Normal = Vector3.TransformNormal(_corners[i].Normal, way);
            Note(i);
        }
    }

    private void Remove(int quad)
    {
        _grounds[quad] = default;
        for (int i = quad * 4; i < (quad * 4) + 4; i++)
        {
            _corners[i].Life = 0f;
            Note(i);
        }
    }

    /// <summary>The first of so many quads side by side. What lay there gives way.</summary>
    private int Take(int quads, bool isLasting)
    {
        if (isLasting)
        {
            int place = _nextLasting + quads > MostQuads ? Fading : _nextLasting;
            _nextLasting = place + quads;
            LastingCount = Math.Max(LastingCount, _nextLasting - Fading);
            return place;
        }

        int first = _next + quads > Fading ? 0 : _next;
        _next = first + quads;
        FadingCount = Math.Max(FadingCount, _next);
        Array.Clear(_grounds, first, quads);
        return first;
    }

    private void Note(int corner)
    {
        Changed = Changed.To == 0 ? (corner, corner + 1) : (Math.Min(Changed.From, corner), Math.Max(Changed.To, corner + 1));
    }
}
