namespace Emberwold;

/// <summary>Hears when a named character is as the game remembers him and may begin to live.</summary>
public interface IEnableAIHandler
{
    void EnableAI();
}
