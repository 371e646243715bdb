namespace Emberwold;

/// <summary>Puts what all loaded containers hold into the save store.</summary>
public static partial class ItemHolderSaveHandler
{
    /// <summary>Before every save and before a level is left. So far nothing holds items.</summary>
    public static void Save()
    {
    }
}
