using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The screen that shows what the player wears: a frame for each place of his body and each quick slot. It is open beside the
/// backpack, a container and a trader's goods.
/// </summary>
public sealed partial class Equpment : Outfit
{
    private readonly List<EqupmentFrame> bodyFrame = new();
    private readonly List<EqupmentFrameQuickSelect> quickSelectFrame = new();
    private Routine? clearing;

    /// <inheritdoc cref="Singleton{T}.Instance"/>
    public static new Equpment? Instance => Outfit.Instance as Equpment;

    public IReadOnlyList<EqupmentFrame> BodyFrames => bodyFrame;

    public IReadOnlyList<EqupmentFrameQuickSelect> QuickFrames => quickSelectFrame;

    /// <summary>
    /// Half a second later the game lets go of what it no longer needs, such as the model of what was taken off. It fits
    /// <see cref="Outfit.OnTakeOffItem"/>, but nobody has it listen, as it holds up the game for a moment.
    /// </summary>
    public void UnloadAssets(BaseItem item, bool playSound)
    {
        if (clearing is not { IsDone: false })
        {
            clearing = StartRoutine(ClearAssets());
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        quickSelectFrame.AddRange(Entity.GetAllInChildren<EqupmentFrameQuickSelect>());
        bodyFrame.AddRange(Entity.GetAllInChildren<EqupmentFrame>().FindAll(static frame => !frame.Slot.IsQuick));
        quickSelectFrame.ForEach(frame => AddSlot(frame.Slot));
        bodyFrame.ForEach(frame => AddSlot(frame.Slot));
        BindScreen();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        ReleaseScreen();
    }

    private static IEnumerator<Wait> ClearAssets()
    {
        yield return Wait.Seconds(0.5f);
        Assets.ReleaseUnused();
    }
}
