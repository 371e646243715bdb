namespace Emberwold;

/// <summary>A weapon that throws out cases.</summary>
public interface IEjector
{
    void Eject();
}
