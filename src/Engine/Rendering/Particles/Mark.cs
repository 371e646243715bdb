namespace Emberwold.Engine;

/// <summary>
/// Leaves marks on the surface on which it is put, facing along the surface's normal. They stay when it goes, and follow what
/// it hangs on; if that goes, they do too.
/// </summary>
public sealed class Mark : Component
{
    [Authored] private MarkKind[] _kinds = [];

    internal void Lay(MarkList list)
    {
        for (int i = 0; i < _kinds.Length; i++)
        {
            list.Add(_kinds[i], Transform.Position, Transform.Forward, Transform.Parent, i);
        }
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<ParticleSystem>().Add(this);
}
