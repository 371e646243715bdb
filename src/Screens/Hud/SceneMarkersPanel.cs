namespace Emberwold;

/// <summary>Takes in the markers that stand on the screen over points of the world.</summary>
public sealed class SceneMarkersPanel : Singleton<SceneMarkersPanel>
{
    protected override void OnSecond() => TakePlace();
}
