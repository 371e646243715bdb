using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>Fields that only content sets and nobody in the game asks for.</summary>
internal static class ContentFields
{
    public static T Read<T>(this object owner, string field)
    {
        return (T)ClassInfo.Of(owner.GetType()).FindField(field)!.Info.GetValue(owner)!;
    }
}
