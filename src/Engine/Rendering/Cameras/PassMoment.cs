namespace Emberwold.Engine;

/// <summary>When a camera draws a step that the game has added.</summary>
public enum PassMoment
{
    /// <summary>After all that is solid, before what lets light through.</summary>
    AfterSolid,

    /// <summary>After everything else, before the picture's edges are smoothed.</summary>
    AfterAll,
}
