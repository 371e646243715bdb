/*
 * Builds a button for each key of StatStateHolder whenever the page is shown, and StatButton.Init
 * ties each one to its skill. Hiding the page leaves the buttons in place until the next showing
 * replaces them.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The palmtop's page of skills: a button for each.</summary>
public sealed class StatsPage : Component
{
    /// <summary>Copied for each skill.</summary>
    [Authored] private Entity template = null!;

    private readonly List<Entity> buttons = new();

    protected override void OnCreated()
    {
        template.SetActive(false);
        Entity.Get<PalmtopPage>()!.onStateChanged += MakeButtons;
    }

    private void MakeButtons(bool isShown)
    {
        if (!isShown)
        {
            return;
        }

        // The former buttons go first, or each showing would add a second set.
        buttons.ForEach(static button => Objects.Destroy(button));
        buttons.Clear();
        foreach (string key in StatStateHolder.Keys)
        {
            Entity button = template.Copy(template.Transform.Parent!.Entity);
            button.SetActive(true);
            button.Get<StatButton>()!.Init(StatStateHolder.Instance![key]!);
            buttons.Add(button);
        }
    }
}
