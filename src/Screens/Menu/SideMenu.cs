using System.Collections.Generic;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>A column of texts of which one is chosen. The others are dim.</summary>
public sealed class SideMenu : Component
{
    private const float DimAlpha = 0.37f;

    [Authored] private List<Item> items = new();

    /// <summary>Heard at every click, also at one on what is chosen already.</summary>
    [Authored] private AudioSource? audio;

    private readonly ReactiveProperty<Item?> current = new(null);

    /// <summary>Every click, also one on what is chosen already.</summary>
    public Subject<Item> OnAnyItemClick { get; } = new();

    public IReadOnlyList<Item> Items => items;

    protected override void OnStarted()
    {
        foreach (Item item in items)
        {
            Graphic? clicked = item.Image != null ? item.Image : item.Button;
            if (clicked != null)
            {
                Button button = clicked.Entity.Get<Button>() ?? clicked.Entity.Add<Button>();
                button.onClick.Add(() => Choose(item));
            }
        }

        current.Subscribe(Show);
        current.Value = items.Count > 0 ? items[0] : null;
    }

    protected override void OnRemoved()
    {
        current.Dispose();
        OnAnyItemClick.Dispose();
        items.ForEach(static item => item.OnStateChanged.Dispose());
    }

    private void Choose(Item item)
    {
        OnAnyItemClick.OnNext(item);
        current.Value = item;
        audio.IfExists()?.Play();
    }

    private void Show(Item? chosen)
    {
        if (chosen is null)
        {
            return;
        }

        foreach (Item item in items)
        {
            bool isChosen = ReferenceEquals(item, chosen);
            if (item.Button != null)
            {
                item.Button.Color = item.Button.Color with { A = isChosen ? 1f : DimAlpha };
            }

            item.ObjectToEnable.IfExists()?.SetActive(isChosen);
            item.OnStateChanged.OnNext(isChosen);
        }
    }

    public sealed class Item
    {
        public Text? Button;

        /// <summary>Takes the clicks in the text's place.</summary>
        public Image? Image;

        /// <summary>Is there while the item is chosen.</summary>
        public Entity? ObjectToEnable;

        /// <summary>Tells after each change of the choice whether this is it.</summary>
        public Subject<bool> OnStateChanged { get; } = new();
    }
}
