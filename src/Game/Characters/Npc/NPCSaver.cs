using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On a character without a name, such as a beast: he is saved with his level and made anew from his template when it begins
/// again. Whatever a level changes in a copy that it places is therefore lost, unless a <see cref="INPCStateSaver"/> keeps it.
/// </summary>
public sealed class NPCSaver : Component, ITemplateReader
{
    private static readonly List<NPCSaver> savers = new();

    /// <summary>There is only one of him: he is never made anew.</summary>
    [Authored] private bool hasName;

    /// <summary>His template's own path, such as "Creatures/Wolf". It is filled in as the template is read.</summary>
    [Authored] private string prefabPath = "";

    /// <summary>The templates from which his own is made, filled in likewise.</summary>
    [Authored] private List<string> madeFrom = new();

    /// <summary>Objects that lie elsewhere and go with him.</summary>
    [Authored] private List<Transform> relatedTransforms = new();

    /// <summary>Where he came into the world.</summary>
    private Vector3 origin;

    public string PrefabPath => prefabPath;

    public bool IsMadeAnew => prefabPath.Length > 0;

    public int RelatedTransformsCount => relatedTransforms.Count;

    /// <summary>The first one that fits, or none. The dead are there until their bodies go.</summary>
    public static NPCSaver? FindSaver(Predicate<NPCSaver> predicate) => savers.Find(predicate);

    /// <summary>How many fit; the list is filled with them.</summary>
    public static int FindSavers(Predicate<NPCSaver> predicate, List<NPCSaver>? list = null)
    {
        list?.Clear();
        int count = 0;
        foreach (NPCSaver saver in savers)
        {
            if (predicate(saver))
            {
                list?.Add(saver);
                count++;
            }
        }

        return count;
    }

    /// <summary>Whether he is of the template's kind, or of one that is made from it. Who has a name is of none.</summary>
    public bool IsOf(NPCSaver template)
    {
        return IsMadeAnew && (prefabPath == template.prefabPath || madeFrom.Contains(template.prefabPath));
    }

    public Transform GetRelatedTransform(int index) => relatedTransforms[index];

    public NPCSaveInfo GetSaveInfo()
    {
        return new NPCSaveInfo
        {
            prefabPath = prefabPath,
            position = Transform.Position,
            rotation = Transform.Rotation,
            origin = origin,
            states = Entity.GetAll<INPCStateSaver>().ConvertAll(
                static saver => new NPCState { tag = saver.Tag, state = saver.SaveInfo }),
        };
    }

    public void Restore(NPCSaveInfo info)
    {
        origin = info.origin;
        foreach (INPCStateSaver saver in Entity.GetAll<INPCStateSaver>())
        {
            if (info.GetState(saver.Tag)?.state is { } state)
            {
                saver.Restore(state);
            }
        }
    }

    /// <summary>Lets him live from the next frame on.</summary>
    public void StartAI() => StartRoutine(Start());

    void ITemplateReader.OnTemplateRead(string path)
    {
        if (IsMadeAnew)
        {
            madeFrom.Add(prefabPath);
        }

        prefabPath = hasName ? "" : path;
    }

    protected override void OnEnabled()
    {
        savers.Add(this);
        origin = origin == default ? Transform.Position : origin;
    }

    protected override void OnDisabled() => savers.Remove(this);

    private IEnumerator<Wait> Start()
    {
        yield return Wait.NextFrame;
        var handlers = new List<IStartNPCHandler>();
        Entity.GetAllInChildren(handlers, includeInactive: true);
        handlers.ForEach(static handler => handler.StartNPC());
    }
}
