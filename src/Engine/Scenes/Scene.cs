namespace Emberwold.Engine;

/// <summary>Names a scene: "TestLevel1" and "Content/Loadable/Levels/TestLevel1.scene".</summary>
public sealed record Scene(string Name, string Path);
