using Emberwold.Engine;

namespace Emberwold;

/// <summary>One property of an item: a picture, what it is and how much of it.</summary>
public sealed class ItemPropertiesLine : BaseUIWindow
{
    [Authored] private Image skin = null!;
    [Authored] private Text text = null!;
    [Authored] private Text count = null!;

    /// <summary>Of a value by which the player gains, and of one by which he loses.</summary>
    [Authored] private Color gain = Color.Green;
    [Authored] private Color loss = Color.Red;

    public enum LineColor
    {
        /// <summary>The label's own colour.</summary>
        Basic = 0,

        Green = 1,
        Red = 2,
    }

    public void Setup(ItemProperties.LineDescription description, string value, LineColor color)
    {
        skin.Entity.SetActive(true);
        skin.ComponentEnabled = description.sprite != null;
        skin.Sprite = description.sprite;
        text.Content = description.text;
        count.Content = value;
        if (color != LineColor.Basic)
        {
            count.Color = color == LineColor.Green ? gain : loss;
        }

        SetActive(true);
    }
}
