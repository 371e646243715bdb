namespace Emberwold;

/// <summary>Hears when a character that was made at run time begins to live.</summary>
public interface IStartNPCHandler
{
    void StartNPC();
}
