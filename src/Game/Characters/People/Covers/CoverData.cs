using System.Numerics;

namespace Emberwold.Vantrel;

/// <summary>Where to hide and from where to fire. The default is no cover.</summary>
public readonly record struct CoverData(
    bool foundCover, Vector3 hidingPosition, Vector3 firingPosition, bool isDynamicCover, CoverNodeScript? coverNodeScript);
