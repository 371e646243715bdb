using System.Numerics;

namespace Emberwold;

/// <summary>Above something that can burn: hears again and again that it does.</summary>
public interface IBurnHandler
{
    /// <param name="from">Where whoever did it stands, or the fire itself when nobody did.</param>
    void OnBurning(Vector3 from);
}
