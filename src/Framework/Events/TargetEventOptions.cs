using System;

namespace Emberwold;

[Flags]
public enum TargetEventOptions
{
    DontRequireReceiver = 1,

    /// <summary>A send that finds nobody is logged as an error.</summary>
    RequireReceiver = 2,

    /// <summary>Also switched-off targets receive.</summary>
    IncludeInactive = 4,
}
