namespace Emberwold.WorldMachine;

/// <summary>A layer that is stepped from outside.</summary>
public interface IUpdatableLayer
{
    void UpdateLayer();
}
