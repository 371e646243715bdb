namespace Emberwold.ContentBuilder;

/// <summary>One of the tones of a thing that rings.</summary>
/// <param name="Frequency">In hertz.</param>
/// <param name="Fall">Seconds until it has fallen by 60 dB.</param>
/// <param name="Gain">Its share.</param>
internal readonly record struct Overtone(float Frequency, float Fall, float Gain);
