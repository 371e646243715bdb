namespace Emberwold;

/// <summary>Part of a device that works while it is worn. It is told by which mount, and so by which item.</summary>
public interface IInitializableSpecialItem
{
    void Init(SpecialItemHolder holder);
}
