namespace Emberwold.Vantrel;

/// <summary>Hears on the body or the mind of a person that he is dead.</summary>
public interface IAiDeathHandler
{
    /// <param name="isLoading">He is dead since long: a save brings him back as he lay.</param>
    void OnAiDied(bool isLoading);
}
