using System;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The gauge of the player's breath.</summary>
    public sealed class PlayerEnergy
    {
        private readonly Text? energy;
        private readonly Image? energy_slider;

        /// <summary>It changes with each frame, its number only now and then.</summary>
        private int shown = -1;

        public PlayerEnergy()
        {
            StatusSliderText? display = StatusSliderText.Find("Pulse");
            energy = display.IfExists()?.Text;
            energy_slider = TakeBar(display);
        }

        /// <summary>0 to 100.</summary>
        public void Update(float n_energy)
        {
            int percent = (int)MathF.Round(n_energy);
            if (percent != shown)
            {
                shown = percent;
                Write(energy, PersentStringsHolder.GetPersent(percent));
                Fill(energy_slider, 0.05f + (0.01f * n_energy));
            }
        }
    }
}
