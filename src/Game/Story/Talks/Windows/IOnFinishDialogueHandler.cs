namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>A window that hears when the talk in it is over.</summary>
public interface IOnFinishDialogueHandler
{
    void OnDialogueFinish();
}
