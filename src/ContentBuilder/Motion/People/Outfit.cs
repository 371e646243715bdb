namespace Emberwold.ContentBuilder;

/// <summary>
/// Clothes that go together: the dice choose one of the hats, and each of the last things in every second case.
/// </summary>
internal sealed record Outfit(Coat Coat, Hat[] Hats, Wear Always, params Wear[] Often);
