namespace Emberwold.Engine;

/// <summary>Two colliders, one of them a trigger volume, that overlap. The numbers are those of passes.</summary>
internal struct TriggerPair
{
    public Collider A;
    public Collider B;
    public int BegunAt;
    public int SeenAt;
}
