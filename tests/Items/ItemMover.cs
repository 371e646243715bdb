/*
 * Drives the game's own windows and handlers with seeded random choices, one move at a time, and
 * returns a description of what it did. Move draws from the private actions and draws again when
 * one returns null because it isn't possible at the moment. While moving, the class keeps the
 * books for its caller: Gone records units that leave or enter play by use, handing in or
 * crafting, and Deals counts the presses of trade buttons. A caller can then compare the world
 * before and after.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>
/// Moves items at random by every way that a player has: taps, drags, keys, questions answered or not. Each way gives what it did,
/// or none where it isn't open.
/// </summary>
internal sealed class ItemMover(int seed, Box crate, NPC trader)
{
    /// <summary>
    /// The seed makes a failing run repeatable, as the choices here are drawn from this one
    /// generator.
    /// </summary>
    private readonly Random _random = new(seed);
    private readonly ActionPopUp _actions = Objects.FindFirst<ActionPopUp>()!;
    private readonly PopUpHowMany _question = Objects.FindFirst<PopUpHowMany>()!;
    /// <summary>
    /// The windows and grids are looked up once, so they must exist before the mover is made.
    /// </summary>
    private readonly List<CellHolder> _grids = Objects.FindAll<CellHolder>();

    private readonly PopUpSell _offer = Objects.FindFirst<PopUpSell>()!;

    /// <summary>Each may let somebody off less than a coin.</summary>
    public int Deals { get; private set; }

    /// <summary>Units that were used up or given away, by pick-up path.</summary>
    public Dictionary<string, int> Gone { get; } = new();

    private static Inventory Bag => Inventory.Instance!;

    public string Move()
    {
        while (true)
        {
            // An open question or offer comes before anything else. Otherwise repeated entries act
            // as weights: Tap and Drag each have 3 chances in 15. The loop ends because
            // OpenOrClose and PressKey never return null.
            string? done = _question.isActive ? Answer()
                : _offer.isActive ? Press(Pick("Sell for less", "Sell for less", "Keep goods"))
                : Pick(
                    TakeOrGive, OpenOrClose, Tap, Tap, Tap, Drag, Drag, Drag, Detach, DragFromSlot, TakeAll, Work, PressKey, Deal,
                    SaveAndLoad)();
            if (done is not null)
            {
                return done;
            }
        }
    }

    /// <summary>What is in and on a weapon.</summary>
    public static IEnumerable<BaseItem> GetParts(BaseItem item)
    {
        // An item that isn't a weapon has no parts here. Rounds and attachments have counts of
        // their own and must be counted apart from the weapon.
        return item is WeaponItem weapon ? [.. weapon.Attachments!.AttachedItems, weapon.Ammo!]
            : (IEnumerable<BaseItem>)[];
    }

    /// <summary>
    /// Meant as a handler for the event of using an item: one use takes one unit, whatever the size
    /// of the stack.
    /// </summary>
    public void NoteUse(BaseItem item) => Note(item, 1);

    private static bool IsOpen(Component part)
    {
        // Only a parent group that is not interactable closes a part; without a group it counts as
        // open.
        return part.Entity.GetInParents<CanvasGroup>() is not { Interactable: false };
    }

    private static string Describe(IconItem icon) => $"{icon.Item.PrefabName} {icon.Item.Count} ({icon.Item.wearState})";

    private T Pick<T>(params IReadOnlyList<T> things) => things[_random.Next(things.Count)];

    private IconItem? PickIcon()
    {
        IconItem[] icons = _grids.Where(IsOpen).SelectMany(grid => grid.Icons).ToArray();
        return icons.Length == 0 ? null : Pick(icons);
    }

    private string Answer()
    {
        if (_random.Next(3) == 0)
        {
            return PressKey() + " while asked";
        }

        Slider slider = _question.Entity.GetInChildren<Slider>()!;
        // Half of the answers take the whole amount, the others a number from 1 to the maximum.
        // Next leaves out its upper bound, hence the + 1.
        slider.Value = _random.Next(2) == 0 ? slider.Max : _random.Next(1, (int)slider.Max + 1);
        string button = _random.Next(6) == 0 ? "Cancel moving" : "Move items";
        Buttons.Click(button);
        return $"{button} {slider.Value}";
    }

    private string OpenOrClose()
    {
        switch (_random.Next(4))
        {
            case 0:
                UIManager.Instance!.OnInventoryButtonClick();
                return "backpack key";
            // While input is frozen, cases 1 and 2 fall through to the default and close the
            // window instead.
            case 1 when !EventManager.Instance.IsInputFreezed:
                crate.OnUse(Player.Instance!);
                return "open the crate";
            case 2 when !EventManager.Instance.IsInputFreezed:
                trader.OnUse(Player.Instance!);
                return "trade";
            default:
                UIManager.Instance!.OnEqupmentExitClick();
                return "back";
        }
    }

    private string? Deal() => UIManager.Instance!.ShopActive ? Press(Pick("Buy", "Sell")) : null;

    private string Press(string button)
    {
        // Counts each press, whether or not a sale comes of it, so the allowance for rounding can
        // be wider than needed but not too narrow.
        Deals++;
        Buttons.Click(button);
        return button;
    }

    private string? Tap()
    {
        IconItem? icon = PickIcon();
        if (icon == null)
        {
            return null;
        }

        // Described before the click, because the click may change the item's count or state.
        string name = Describe(icon);
        icon.OnPointerClick(new PointerEvent());
        // The tap may already have done something by itself. If it offers no actions, it counts as
        // the whole move.
        ActionButton[] buttons = _actions.Entity.GetAllInChildren<ActionButton>().Where(button => button.IsSet).ToArray();
        if (buttons.Length == 0)
        {
            return "tap " + name;
        }

        ActionButton pressed = Pick(buttons);
        pressed.Button.Click();
        return $"{pressed.Entity.Name} {name}";
    }

    /// <summary>A tap on a piece that the card shows. Those of a trader's weapon stay.</summary>
    private string? Detach()
    {
        IconItem[] weapons = _grids.Where(IsOpen).SelectMany(grid => grid.Icons)
            .Where(icon => icon.Item.Attachments is { devices.Count: > 0 }).ToArray();
        if (weapons.Length == 0)
        {
            return null;
        }

        IconItem weapon = Pick(weapons);
        // The tap fills the card with the weapon's pieces, and only then is there an
        // AttachmentItem to click.
        weapon.OnPointerClick(new PointerEvent());
        _actions.Entity.GetInChildren<AttachmentItem>()!.Entity.Get<Button>()!.Click();
        return $"detach from {Describe(weapon)}";
    }

    private string? Drag()
    {
        IconItem? icon = PickIcon();
        return icon == null ? null : Drop(icon, fromFastSlot: false);
    }

    private string? DragFromSlot()
    {
        EqupmentFrameQuickSelect slot = Pick(Equpment.Instance!.QuickFrames);
        return slot.Full && IsOpen(slot) ? Drop(slot.IconItem!, fromFastSlot: true) : null;
    }

    private string? Drop(IconItem icon, bool fromFastSlot)
    {
        // Chance is drawn anew for each target: an icon stays in with 1 in 3, another target with
        // 2 in 3. Of 9 icons and 6 other places about 3 and 4 remain, so that crowded grids don't
        // drown out the frames. An icon is never dropped on itself.
        IDropHandler[] targets = Objects.FindAll<IDropHandler>()
            .Where(target => target is IconItem == (_random.Next(3) == 0) && target != (object)icon && IsOpen((Component)target)).ToArray();
        if (targets.Length == 0)
        {
            return null;
        }

        IDropHandler target = Pick(targets);
        string move = $"drag {Describe(icon)} to {((Component)target).Entity.Name}";
        target.OnItemDrop(icon, fromFastSlot);
        return move;
    }

    private string PressKey()
    {
        int slot = _random.Next(1, 6);
        EventManager.Instance.UseSlot(slot);
        return $"key of slot {slot}";
    }

    private string? TakeAll()
    {
        Entity? button = DropBag.Instance!.isActive && _random.Next(3) == 0 ? Objects.FindByName("Take all") : null;
        if (button == null)
        {
            return null;
        }

        button.Get<Button>()!.Click();
        return "take all";
    }

    /// <summary>Makes something or takes it apart, as often as there are things for it.</summary>
    private string? Work()
    {
        // Needs the window to be open, the crate to be a workbench and at least one recipe with
        // enough ingredients; otherwise another move is drawn.
        if (!DropBag.Instance!.isActive || crate is not Workbench bench
            || Recipe.AllRecipes.FindAll(recipe => bench.GetPossibleCraftCount(recipe) > 0) is not { Count: > 0 } possible)
        {
            return null;
        }

        Recipe recipe = Pick(possible);
        int times = _random.Next(1, bench.GetPossibleCraftCount(recipe) + 1);
        // Ingredients count as gone and products as negative, so that crafting balances out. Used
        // 2 times, an ingredient of 3 adds 6, while a product with a count of 2 subtracts 2.
        recipe.Ingredients.ForEach(item => Note(item, times));
        bench.Craft(recipe, times, _random.Next(recipe.ResultingItems.Count), create: true)
            .ForEach(item => Note(item, -1));
        return $"{times} times {recipe.Name}";

        void Note(Recipe.CraftItemInfo item, int share) =>
            Gone[item.PrefabName] = Gone.GetValueOrDefault(item.PrefabName) + (item.Count * share);
    }

    private string? TakeOrGive()
    {
        // Picks up a loose item in 3 of 4 tries if the one found is enabled. Otherwise something
        // from the backpack is handed in, in 1 of 6 tries.
        if (Objects.FindFirst<PickUpItem>() is { ComponentEnabled: true } lying && _random.Next(4) > 0)
        {
            lying.OnUse(Player.Instance!);
            return $"pick up {lying.Item!.PrefabName} {lying.Item.Count}";
        }

        if (Bag.Items.Count == 0 || _random.Next(6) > 0)
        {
            return null;
        }

        BaseItem given = Pick(Bag.Items);
        // The whole stack leaves the game with its parts, so it is noted in full while the item is
        // still untouched.
        Note(given, given.Count);
        Bag.RemoveItemFromInventory(given);
        return $"hand in {given.PrefabName}";
    }

    private string? SaveAndLoad()
    {
        if (_random.Next(10) > 0)
        {
            return null;
        }

        // Both saves come before the crate is unloaded and the reload is announced, so that what
        // is loaded afterwards matches this moment.
        ItemHolderSaveHandler.Save();
        Player.Instance!.Save();
        UIManager.Instance!.OnEqupmentExitClick();
        crate.Unload();
        EventManager.Instance.LevelReloadEnd();
        return "save and load";
    }

    private void Note(BaseItem item, int count)
    {
        // Parts are booked under their own paths. A weapon with 30 rounds and a silencer adds 1,
        // 30 and 1 to three entries.
        Gone[item.PickUpPath] = Gone.GetValueOrDefault(item.PickUpPath) + count;
        foreach (BaseItem part in GetParts(item))
        {
            Gone[part.PickUpPath] = Gone.GetValueOrDefault(part.PickUpPath) + part.Count;
        }
    }
}
