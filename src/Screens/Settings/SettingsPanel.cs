using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks the panel with the settings.</summary>
public sealed class SettingsPanel : Component;
