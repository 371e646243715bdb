namespace Emberwold.ContentBuilder;

/// <summary>
/// A template that stands on a land. Its shade is how far it darkens the ground round it, 0 for not at all, and its clearing how
/// far from it nothing grows. Levels reach it by its name, and can't reach what has none.
/// </summary>
internal readonly record struct Thing(
    string Template, float X, float Z, float Yaw = 0f, float Shade = 0f, float Clearing = 0f, string Name = "");
