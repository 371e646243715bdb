using Emberwold.Engine;

namespace Emberwold;

public static class CameraExtention
{
    private const string Tag = "MainCamera";

    /// <summary>The player's camera, also while it is switched off; none without one.</summary>
    public static Camera? GetDisabledMainCamera() => Objects.FindByTag(Tag)?.GetInChildren<Camera>(includeInactive: true);
}
