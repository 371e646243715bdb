namespace Emberwold.ContentBuilder;

/// <summary>Where a mouth is on its way through a sentence.</summary>
/// <param name="At">Seconds.</param>
/// <param name="Low">The first hollow, in hertz for a man; the next two follow.</param>
/// <param name="Middle">The second.</param>
/// <param name="High">The third.</param>
/// <param name="Voice">How much the folds sound.</param>
/// <param name="Breath">Air beside it.</param>
/// <param name="Tune">The pitch against that of the speaker.</param>
internal readonly record struct MouthMoment(float At, float Low, float Middle, float High, float Voice, float Breath, float Tune)
{
    /// <summary>Half open, silent.</summary>
    public static MouthMoment Rest(float at, float tune = 1f) => new(at, 480f, 1400f, 2450f, 0f, 0f, tune);
}
