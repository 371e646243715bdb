using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it draw everything with one shader, which finds two colours in "_MainColor" and "_HighColor". For
/// makers of levels: see OutlineYard.
/// </summary>
public sealed class ShaderReplacer : Component
{
    /// <summary>Such as "Shaders/TwoTones".</summary>
    [Authored, UsesName("shader")] private string shader = "";
    [Authored] private Color mainColor = Color.White;
    [Authored] private Color highColor = Color.White;

    public void SetValues()
    {
        Material globals = Entity.World.GetSystem<Drawing>().Globals;
        globals.SetColor("_MainColor", mainColor);
        globals.SetColor("_HighColor", highColor);
    }

    protected override void OnEnabled()
    {
        Entity.Get<Camera>()!.Replacement = new Material { ShaderName = shader };
        SetValues();
    }

    protected override void OnDisabled()
    {
        if (Entity.TryGet(out Camera? camera))
        {
            camera.Replacement = null;
        }
    }
}
