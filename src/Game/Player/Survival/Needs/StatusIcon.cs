using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A need's own sign on the HUD. It gives way to the options while they are open. Where the HUD has no sign of that name, the
/// need goes on unseen.
/// </summary>
public sealed class StatusIcon
{
    private readonly Image? _back;
    private readonly Image? _highlight;
    private bool _isWanted;
    private bool _isHidden;

    public StatusIcon(string name)
    {
        StatusImage? image = StatusImage.Find(name);
        _back = image.IfExists()?.Back;
        _highlight = image.IfExists()?.Highlight;
        Apply();
    }

    public bool IsShown
    {
        get => _isWanted;
        set
        {
            if (_isWanted != value)
            {
                _isWanted = value;
                Apply();
            }
        }
    }

    /// <summary>How bad it is.</summary>
    public Color Tint
    {
        get => _highlight.IfExists()?.Color ?? Color.White;
        set
        {
            if (_highlight != null)
            {
                _highlight.Color = value;
            }
        }
    }

    /// <summary>The options open (true) or close.</summary>
    public void Hide(bool isHidden)
    {
        _isHidden = isHidden;
        Apply();
    }

    private void Apply() => _back.IfExists()?.Entity.SetActive(_isWanted && !_isHidden);
}
