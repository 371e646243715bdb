using Emberwold.Engine;

namespace Emberwold;

/// <summary>Bears what others see and hit of the player, and is as tall as he makes himself.</summary>
public sealed class PlayerFigure : Component
{
    private CharacterBody? body;
    private float tallest;

    protected override void OnStarted()
    {
        body = Entity.GetInParents<CharacterBody>();
        tallest = body == null ? 1f : body.Height;
    }

    protected override void OnFrame()
    {
        float share = body == null ? 1f : body.Height / tallest;
        if (Transform.LocalScale.Y != share)
        {
            Transform.LocalScale = Transform.LocalScale with { Y = share };
        }
    }
}
