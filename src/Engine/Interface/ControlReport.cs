using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The answer to the remote control's "control": where something of the interface is, and what it shows.</summary>
public sealed record ControlReport
{
    /// <summary>The middle, in pixels from the lower left corner of the window.</summary>
    public float X { get; init; }

    /// <inheritdoc cref="X"/>
    public float Y { get; init; }

    /// <summary>The state of a switch or slider, the place of a scrolled list, else the first text.</summary>
    public string Value { get; init; } = "";

    public bool IsFocused { get; init; }

    /// <summary>Finds the first active entity of a name that has a rectangle.</summary>
    internal static ControlReport? Find(World world, string name)
    {
        foreach (Entity root in world.Roots)
        {
            if (Find(root, name) is { } entity)
            {
                return Describe(entity, (RectTransform)entity.Transform);
            }
        }

        return null;
    }

    private static Entity? Find(Entity entity, string name)
    {
        if (!entity.IsActive || (entity.Name == name && entity.Transform is RectTransform))
        {
            return entity.IsActive ? entity : null;
        }

        Entity? found = null;
        for (int i = 0; found is null && i < entity.Transform.ChildCount; i++)
        {
            found = Find(entity.Transform.GetChild(i).Entity, name);
        }

        return found;
    }

    private static ControlReport Describe(Entity entity, RectTransform rectangle)
    {
        Vector3 middle = rectangle.PointToWorld(new Vector3(rectangle.Rect.Center, 0f));
        return new ControlReport
        {
            X = middle.X,
            Y = middle.Y,
            IsFocused = entity.Get<Control>() is { IsFocused: true },
            Value = entity.Get<Toggle>()?.IsOn.ToString()
                ?? entity.Get<Slider>()?.Value.ToString(System.Globalization.CultureInfo.InvariantCulture)
                ?? entity.Get<ScrollView>()?.VerticalPosition.ToString(System.Globalization.CultureInfo.InvariantCulture)
                ?? entity.Get<TextInput>()?.Content
                ?? entity.GetInChildren<Text>()?.Content
                ?? "",
        };
    }
}
