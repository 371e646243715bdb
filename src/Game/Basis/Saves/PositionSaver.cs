namespace Emberwold;

/// <summary>Puts its object back where it stood when the game was saved.</summary>
public sealed class PositionSaver : SavedComponent<TransformData>
{
    protected override string? StateKey => GetObjectKey(" world position");

    protected override TransformData Capture() => new() { position = Transform.Position, rotation = Transform.Rotation };

    protected override void Restore(TransformData state)
    {
        if (SavedPlace.IsReal(state.position, state.rotation))
        {
            Transform.SetPose(state.position, state.rotation);
        }
    }
}
