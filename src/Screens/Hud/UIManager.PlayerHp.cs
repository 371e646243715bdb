/*
 * Writes the player's health as a number and a bar into the display named "Health"; without that
 * display, both fields stay null.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The gauge of the player's health.</summary>
    public sealed class PlayerHp
    {
        private readonly Text? hp;
        private readonly Image? hp_slider;

        public PlayerHp()
        {
            StatusSliderText? display = StatusSliderText.Find("Health");
            hp = display.IfExists()?.Text;
            hp_slider = TakeBar(display);

            Fill(hp_slider, 1.1f);
        }

        /// <summary>Whoever lives at all has at least 1 %.</summary>
        public void Update(float hpPercent)
        {
            // 0.3 is raised to 1, giving "1%" and a bar value of 0.06; zero gives "0%" and 0.05.
            float shown = hpPercent > 0f ? MathF.Max(hpPercent, 1f) : 0f;
            Write(hp, PersentStringsHolder.GetPersent(shown));
            Fill(hp_slider, 0.05f + (0.01f * shown));
        }
    }
}
