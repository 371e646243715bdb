using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// The middle of the screen. It takes the look that the weapon in hand has for it, or the picture of what can be used there, and
/// the colour of what stands there. Whoever shoots by himself asks it for enemies.
/// </summary>
public sealed class Crosshair : Singleton<Crosshair>
{
    private const float ProbeRadius = 0.2f;
    private const float ProbeLength = 200f;

    [Authored] private Vector2 itemImageSize = new(30f);

    /// <summary>The colour of the crosshair for each layer that it points at.</summary>
    [Authored] private LayerSetup[] layerView = [];

    private Image m_image = null!;
    private int mask;
    private Color defaultColor;
    private Sprite? defaultSprite;
    private Vector2 defaultRectSize;
    private CrosshairSetup? lastSetup;
    private Sprite? itemSprite;
    private bool aimingEnemy;
    private bool isEnabled = true;

    public enum STATE
    {
        None = 0,

        /// <summary>The crosshair shows the picture of a thing that can be used.</summary>
        ItemSelected = 1,
    }

    public static Crosshair? CurrentCrosshair => Instance;

    public STATE State => itemSprite == null ? STATE.None : STATE.ItemSelected;

    /// <summary>An enemy is in the middle, near enough for the weapon in hand.</summary>
    public bool AimingEnemy => aimingEnemy && !EventManager.Instance.IsInputFreezed;

    /// <summary>Sights, telescopes and windows have the middle for themselves.</summary>
    public bool ShouldBeVisible
    {
        get
        {
            FPPlayerEventHandler player = Player.Instance!.FPPlayer;
            return !EventManager.Instance.IsInputFreezed && !player.Zoom.Active && !player.Binoculars.Active;
        }
    }

    /// <summary>Takes a weapon's look, or its own without one.</summary>
    public void UpdateView(CrosshairSetup? setup)
    {
        lastSetup = setup;
        Show();
    }

    public void SetDefault() => UpdateView(null);

    public void SetImageEnabled(bool enable) => isEnabled = enable;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_image = Entity.Get<Image>()!;
        defaultColor = m_image.Color;
        defaultSprite = m_image.Sprite;
        defaultRectSize = ((RectTransform)Transform).SizeDelta;
        mask = 0;
        foreach (LayerSetup layer in layerView)
        {
            mask |= 1 << layer.Layer;
        }
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnUpdateCrosshair += UpdateView;
        EventManager.Instance.OnLevelReloadEnd += ForgetItem;
        EventManager.Instance.OnGetInteractionObject += SetSprite;
        UpdateManager.RegisterLateUpdateHandler(Probe);
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnUpdateCrosshair -= UpdateView;
        EventManager.Instance.OnLevelReloadEnd -= ForgetItem;
        EventManager.Instance.OnGetInteractionObject -= SetSprite;
        UpdateManager.UnregisterLateUpdateHandler(Probe);
    }

    /// <summary>All beasts are on one layer, whatever they think of him. People's bodies aren't below their minds.</summary>
    private static bool IsFriendlyBeast(Collider body)
    {
        return body.Entity.GetInParents<TargetScript>() is { } beast && Player.Instance!.TargetScript.IfExists() is { } player
            && TargetScript.IsFriends(beast, player);
    }

    private void ForgetItem() => SetSprite(null);

    /// <summary>Heard in every frame.</summary>
    private void SetSprite(InteractionObject? found)
    {
        Sprite? sprite = found.Exists() ? found.GetSprite : null;
        if (sprite != itemSprite)
        {
            itemSprite = sprite;
            Show();
        }
    }

    private void Show()
    {
        (m_image.Sprite, Vector2 size) = itemSprite != null ? (itemSprite, itemImageSize)
            : lastSetup is null ? (defaultSprite, defaultRectSize) : (lastSetup.Sprite, lastSetup.Size);
        ((RectTransform)Transform).SizeDelta = size;
        m_image.Color = itemSprite != null ? Color.White : defaultColor;
    }

    private void Probe()
    {
        m_image.ComponentEnabled = isEnabled && m_image.Sprite != null && ShouldBeVisible;
        if (EventManager.Instance.IsInputFreezed || State == STATE.ItemSelected)
        {
            aimingEnemy = false;
            return;
        }

        LayerSetup? seen = null;
        float distance = 0f;
        FPCamera eyes = Player.Instance!.FPCamera;
        if (Physics.SphereCast(
            eyes.Transform.Position, ProbeRadius, eyes.Forward, ProbeLength, out CastHit hit, mask, TriggerRule.Ignore))
        {
            seen = FindView(hit.Collider.Entity.Layer);
            seen = seen is { IsEnemy: true } && IsFriendlyBeast(hit.Collider) ? null : seen;
            distance = hit.Distance;
        }

        m_image.Color = seen?.LayerColor ?? defaultColor;
        aimingEnemy = seen is { IsEnemy: true } && Player.Instance.UsedWeapon.IfExists()?.EffectiveDistance >= distance;
    }

    private LayerSetup? FindView(int layer)
    {
        foreach (LayerSetup view in layerView)
        {
            if (view.Layer == layer)
            {
                return view;
            }
        }

        return null;
    }

    /// <summary>The colour of whatever is on a layer.</summary>
    public sealed class LayerSetup
    {
        [Authored, UsesName("layer")] private string layerName = "";
        [Authored] private Color layerColor = Color.Black;
        [Authored] private bool isEnemy;

        private int layer = -1;

        public string LayerName => layerName;

        public Color LayerColor => layerColor;

        public bool IsEnemy => isEnemy;

        public int Layer => layer < 0 ? layer = Layers.Find(layerName) : layer;
    }
}
