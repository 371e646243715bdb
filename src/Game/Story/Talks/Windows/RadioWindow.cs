namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Shows what comes over the radio, beside whatever else is being said.</summary>
public sealed class RadioWindow : MessageWindow;
