namespace Emberwold.WorldMachine;

/// <summary>A condition that begins to count only when all ordinary ones of its transition hold.</summary>
public interface ISecondaryCondition
{
    void InitCondition();

    /// <summary>An ordinary condition no longer holds.</summary>
    void OnFailed();
}
