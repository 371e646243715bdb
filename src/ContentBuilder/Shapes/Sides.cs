using System;

namespace Emberwold.ContentBuilder;

/// <summary>The sides of a box, for leaving out those that nobody can see.</summary>
[Flags]
public enum Sides
{
    None = 0,
    Left = 1,
    Right = 2,
    Bottom = 4,
    Top = 8,
    Back = 16,
    Front = 32,
}
