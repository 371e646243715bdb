namespace Emberwold;

/// <summary>The four quarters of a need.</summary>
public static class ColorTransition
{
    /// <summary>Lowest first. He feels it from green on; yellow and red hurt.</summary>
    public enum State
    {
        None = 0,
        Green = 1,
        Yellow = 2,
        Red = 3,
    }

    /// <summary>What a quarter does to him.</summary>
    public sealed class DamageData
    {
        public float damage = 1f;

        /// <summary>Seconds from one blow to the next. The quarter in which the pain begins decides it.</summary>
        public float delay = 1f;
    }
}
