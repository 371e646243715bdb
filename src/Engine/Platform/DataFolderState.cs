namespace Emberwold.Engine;

/// <summary>What became of the wish to have the data folder.</summary>
public enum DataFolderState
{
    /// <summary>The folder belongs to this program until that ends.</summary>
    Reserved,

    /// <summary>Another program has the folder.</summary>
    Taken,

    /// <summary>There are files in it, but nothing can be written.</summary>
    ReadOnly,

    /// <summary>There is no folder and none can be made, or it is closed to this user.</summary>
    OutOfReach,
}
