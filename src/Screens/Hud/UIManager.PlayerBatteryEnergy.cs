using System;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The gauge of the lamp's battery.</summary>
    public sealed class PlayerBatteryEnergy
    {
        private readonly Text? text;
        private readonly Image? slider;
        private readonly FlashLight? flashlight = Objects.FindFirst<FlashLight>();

        /// <summary>It changes with each frame, its number only now and then.</summary>
        private int shown = -1;

        public PlayerBatteryEnergy()
        {
            StatusSliderText? display = StatusSliderText.Find("Energy");
            text = display.IfExists()?.Text;
            slider = TakeBar(display);
            Fill(slider, 1.1f);
        }

        public void Follow()
        {
            if (flashlight != null)
            {
                Update(flashlight.ChargeAmount * 100f);
            }
        }

        /// <summary>What is not quite empty has at least 1 %.</summary>
        public void Update(float currentValue)
        {
            float charge = currentValue > 0f ? MathF.Max(currentValue, 1f) : 0f;
            if ((int)charge != shown)
            {
                shown = (int)charge;
                Write(text, PersentStringsHolder.GetPersent(charge));
                Fill(slider, 0.05f + (0.01f * charge));
            }
        }
    }
}
