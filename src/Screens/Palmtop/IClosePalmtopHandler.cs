namespace Emberwold;

/// <summary>A component on the <see cref="Palmtop"/> that has something to end when that closes.</summary>
public interface IClosePalmtopHandler
{
    void OnClose();
}
