/*
 * Runs the panel of the weapon in hand: picture, rounds, hints and the buttons for firing,
 * reloading and zooming. Init ties the buttons to the player's actions and to the HUD's fire
 * handlers, and must come before they are pressed. Show brings up a weapon, SetHidden dims it when
 * it is put away, and Hide clears the panel when there is none. ShowRounds and ShowShare write
 * into the same text, so the later call wins.
 */
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The panel of the weapon in hand. Its buttons are for fingers; keys have a hint in the same place.</summary>
    public sealed class PlayerWeapon
    {
        /// <summary>Stays for the whole run: a burst goes through the same numbers again and again.</summary>
        private static readonly Dictionary<(int Loaded, int Reserve), string> strings = new();

        [Authored] private EventTrigger? fireTrigger;

        /// <summary>A second trigger, for the other thumb.</summary>
        [Authored] private EventTrigger? alternativeFireTrigger;
        [Authored] private Button? reload;
        [Authored] private Button? zoom;
        [Authored] private Entity? reloadHint;

        /// <summary>Shown when the weapon was put away, by the player or for a talk, and he has to draw it himself.</summary>
        [Authored] private Entity? drawHint;
        [Authored] private Image? skin;
        [Authored] private Text? ammo;

        /// <summary>Of a weapon that was put away.</summary>
        [Authored] private Color hiddenColor = Color.Black;

        private FPPlayerEventHandler m_player = null!;

        /// <summary>Whether there is one that a finger can hold.</summary>
        public bool HasTrigger => IsShown(fireTrigger) || IsShown(alternativeFireTrigger);

        /// <summary>
        /// Meant to be called once, as each call adds its handlers to the buttons.
        /// </summary>
        public void Init(UIManager hud)
        {
            m_player = hud.FPPlayer;
            reload.IfExists()?.onClick.Add(() => m_player.Reload.TryStart());
            zoom.IfExists()?.onClick.Add(() => m_player.Zoom.PingPong());
            // Both triggers get the same handlers, so either thumb fires in the same way.
            foreach (EventTrigger? trigger in new[] { fireTrigger, alternativeFireTrigger })
            {
                trigger.IfExists()?.Add(PointerEventKind.Down, hud.OnStartFire);
                trigger.IfExists()?.Add(PointerEventKind.Up, hud.OnStopFire);
            }
        }

        public void Show(Sprite? picture, Weapon weapon)
        {
            if (skin != null)
            {
                skin.Sprite = picture;
                // An image without a sprite is switched off instead of being drawn empty.
                skin.ComponentEnabled = picture != null;
            }

            // Also undoes an earlier SetHidden or Hide: the tint is white again, and the rounds
            // and buttons return.
            SetHidden(false, weapon);
        }

        /// <summary>
        /// Changes the tint of the picture but not whether it is enabled; after Hide, only Show
        /// brings it back.
        /// </summary>
        public void SetHidden(bool isHidden, Weapon weapon)
        {
            if (skin != null)
            {
                skin.Color = isHidden ? hiddenColor : Color.White;
            }

            SetEnabled(ammo, !isHidden);
            // The player is asked only when the weapon is hidden, so drawing it needs no
            // Player.Instance here.
            drawHint.IfExists()?.SetActive(isHidden && !Player.Instance!.AreHandsTaken);
            ShowButtons(!isHidden, weapon);
        }

        public void Hide()
        {
            SetEnabled(skin, false);
            SetEnabled(ammo, false);
            drawHint.IfExists()?.SetActive(false);
            ShowButtons(false, null);
        }

        /// <summary>
        /// The magazine size has no part in the text, only in the choice of the reload button. With
        /// 12 loaded, room for 30 and 90 in reserve, the text is "12/90" and a reloadable weapon
        /// shows the button; with 30 loaded it does not.
        /// </summary>
        public void ShowRounds(int loaded, int magazine, int reserve)
        {
            // The pair of numbers is the key, so each text is built once and later found without a
            // new string.
            if (!strings.TryGetValue((loaded, reserve), out string? text))
            {
                text = string.Create(CultureInfo.InvariantCulture, $"{loaded}/{reserve}");
                strings.Add((loaded, reserve), text);
            }

            Write(ammo, text);
            Weapon? weapon = Player.Instance!.UsedWeapon;
            bool hasRoom = loaded < magazine && reserve > 0 && weapon.IfExists() is IReloadableWeapon;
            // After a misfire the button is offered even with a full magazine or no reserve.
            ShowReload(hasRoom || weapon.IfExists() is { HadMissfire: true });
        }

        /// <summary>
        /// For an amount given as a share of 1. The cast cuts the fraction off: 0.756 gives "75%".
        /// </summary>
        public void ShowShare(float amount)
        {
            Write(ammo, string.Create(CultureInfo.InvariantCulture, $"{(int)(amount * 100f)}%"));
        }

        public void ClearRounds() => Write(ammo, "");

        private static bool IsShown(EventTrigger? trigger) => trigger.IfExists() is { Entity.IsActive: true };

        private static void SetEnabled(Graphic? graphic, bool isEnabled)
        {
            if (graphic != null)
            {
                graphic.ComponentEnabled = isEnabled;
            }
        }

        /// <summary>
        /// The weapon may be null, as it is from Hide; the type tests then fail, and zoom and
        /// reload stay hidden.
        /// </summary>
        private void ShowButtons(bool isShown, Weapon? weapon)
        {
            fireTrigger.IfExists()?.Entity.SetActive(isShown);
            alternativeFireTrigger.IfExists()?.Entity.SetActive(isShown);
            zoom.IfExists()?.Entity.SetActive(isShown && weapon.IfExists() is IZoomableWeapon);
            // A weapon that cannot be reloaded at all gives null here, which the comparison with
            // true turns into false.
            ShowReload(isShown && (weapon.IfExists() as IReloadableWeapon)?.CanReload() == true);
        }

        /// <summary>
        /// Button and hint share one state, so fingers and keys are offered a reload at the same
        /// moments.
        /// </summary>
        private void ShowReload(bool isShown)
        {
            reload.IfExists()?.Entity.SetActive(isShown);
            reloadHint.IfExists()?.SetActive(isShown);
        }
    }
}
