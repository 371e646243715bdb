using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something in a character's hand that is seen only while he uses the item of its name.</summary>
public sealed class DecorativeItem : Component
{
    private const float ChangeTime = 0.25f;

    [Authored, GivesName("thing in the hand")] private string itemName = "";

    private bool isActive;
    private Vector3 initialScale;

    /// <summary>Grows when it is the one that is asked for, else shrinks and goes.</summary>
    public void OnActivationRequest(string name)
    {
        bool isWanted = itemName == name;
        if (isWanted == isActive)
        {
            return;
        }

        Tweens.Complete(Transform);
        Tween change = Tweens.Scale(Transform, isWanted ? initialScale : Vector3.Zero, ChangeTime);
        if (isWanted)
        {
            Entity.SetActive(true);
        }
        else
        {
            change.Then(() => Entity.SetActive(false));
        }

        isActive = isWanted;
    }

    protected override void OnCreated()
    {
        initialScale = Transform.LocalScale;
        Transform.LocalScale = Vector3.Zero;
        Entity.SetActive(false);
    }
}
