using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>An item that lies in the level. One that nobody has given an item removes itself.</summary>
public class PickUpItem : Component, InteractionObject, IAdditionalTextProvider
{
    private static readonly LocalizedStringBundle questText = new(
        new LocalizedString("Quest", Language.English),
        new LocalizedString("Для задания", Language.Russian),
        new LocalizedString("Missão", Language.Portuguese),
        new LocalizedString("Misión", Language.Spanish));

    private static readonly Color s_questColor = new(1f, 165f / 255f, 0f);
    private static readonly Color s_usualColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>The stored row, or −1.</summary>
    [RunTimeOnly] public int Id = -1;

    [Authored] private GameEvent onSeenByPlayer = new();

    private Sprite? icon;
    private RigidBody? body;
    private string name = "";
    private Language nameLanguage = Language.Unknown;

    public BaseItem? Item { get; private set; }

    public RigidBody? Body => body == null ? body = Entity.Get<RigidBody>() : body;

    /// <summary>The picture of the item's icon.</summary>
    public Sprite? GetSprite
    {
        get
        {
            if (icon == null && ObjectManager.Instance.GetTemplate(Item?.IconPath).IfExists() is { } template)
            {
                icon = template.GetInChildren<Image>(includeInactive: true)?.Sprite;
            }

            return icon;
        }
    }

    /// <summary>
    /// Asked for in every frame in which the player looks at the item, so it is taken out of the stored text once.
    /// </summary>
    public string GetName
    {
        get
        {
            Language language = LocalizationManager.CurrentLanguage;
            if (Item is not null && language != nameLanguage)
            {
                name = LocalizationManager.GetLocalized(Item.Name, language, throwOnError: false);
                nameLanguage = language;
            }

            return name;
        }
    }

    public Color AdditionalTextColor => Item is { IsQuestItem: true } ? s_questColor : s_usualColor;

    public string AdditionalText
    {
        get
        {
            string text = Item is { IsQuestItem: true } ? questText + " " : "";
            return Item is WeaponItem { AmmoCount: not 0 } weapon ? $"{text}{weapon.Ammo?.Count ?? 0}/{weapon.AmmoCount}" : text;
        }
    }

    public void Initialize(BaseItem item) => Initialize(-1, item);

    public void Initialize(int id, BaseItem item)
    {
        Id = id;
        Item = item;
        nameLanguage = Language.Unknown;
    }

    public bool CanInteract(Player player) => true;

    /// <summary>Goes into the inventory.</summary>
    public void OnUse(Player player)
    {
        if (!ComponentEnabled)
        {
            return;
        }

        // The level forgets it now and not at the end of the frame: a save in between would have it twice.
        ComponentEnabled = false;
        EventManager.Instance.PickUp(Item!);
        if (AudioManager.Instance != null)
        {
            ItemSoundProvider? sounds = Entity.Get<ItemSoundProvider>();
            if (sounds != null && sounds.PickupSound != null)
            {
                AudioManager.Instance.PlaySound(sounds.PickupSound);
            }
            else
            {
                AudioManager.Instance.PlaySound(AudioManager.SoundName.pickUpItem);
            }
        }

        Objects.Destroy(Entity);
    }

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();

    protected override void OnCreated()
    {
        if (Body != null)
        {
            Body.IsInterpolated = true;

            // Thin items that are thrown would fly through walls otherwise.
            Body.IsContinuous = true;
        }
    }

    protected override void OnStarted()
    {
        if (Item is null)
        {
            Objects.Destroy(Entity);
        }
    }

    protected override void OnDisabled() => EventManager.Instance.OnDestroyPickUpItem?.Invoke(this);
}
