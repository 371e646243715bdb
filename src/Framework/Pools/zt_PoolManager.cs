/*
 * Hands out and takes back copies through two global events, registered while the component is
 * enabled. Each template name owns two lists: a request moves a copy from the front of the idle
 * list to the end of the used one, and a destroy moves it back. InstantiateInternal makes a copy
 * only when none is idle; DestroyInternal sends delayed calls through a timer back to itself. The
 * name is the only link between a copy and its pool, so a renamed copy no longer finds its lists.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Answers the framework's requests to make and destroy objects from pools, one for each name of a template, as long as it is
/// enabled. A template grows up to <see cref="MaxAmount"/> copies; then the copy that has been in use longest is taken back.
/// For makers of levels.
/// </summary>
public class zt_PoolManager : Singleton<zt_PoolManager>
{
    /// <summary>
    /// zt_Utility sends both events under the same literal strings, so a change here must be made
    /// there too.
    /// </summary>
    private const string InstantiateEvent = "qk_PoolManager Instantiate";
    private const string DestroyEvent = "qk_PoolManager Destroy";

    public int MaxAmount = 25;

    /// <summary>Whether destroying an object without a pool opens one.</summary>
    public bool PoolOnDestroy = true;
    public List<Entity> IgnoredTemplates = new();

    /// <summary>Templates with a fixed number of copies, made at the start.</summary>
    public List<zt_CustomPooledObject> CustomTemplates = new();

    /// <summary>
    /// AddObjects adds a name to both dictionaries together, so a name found here can be looked up
    /// in m_UsedObjects without a check.
    /// </summary>
    private readonly Dictionary<string, List<Entity>> m_AvailableObjects = new();

    /// <summary>The oldest first.</summary>
    private readonly Dictionary<string, List<Entity>> m_UsedObjects = new();

    /// <summary>The last one made counts.</summary>
    protected override void OnSecond() => TakePlace();

    protected override void OnStarted()
    {
        foreach (zt_CustomPooledObject custom in CustomTemplates)
        {
            AddObjects(custom.Template, Vector3.Zero, Quaternion.Identity, custom.Buffer);
        }
    }

    protected override void OnEnabled()
    {
        GlobalEventReturn<Entity, Vector3, Quaternion, Entity>.Register(InstantiateEvent, InstantiateInternal);
        GlobalEvent<Entity, float>.Register(DestroyEvent, DestroyInternal);
    }

    protected override void OnDisabled()
    {
        GlobalEventReturn<Entity, Vector3, Quaternion, Entity>.Unregister(InstantiateEvent, InstantiateInternal);
        GlobalEvent<Entity, float>.Unregister(DestroyEvent, DestroyInternal);
    }

    protected virtual void AddObjects(Entity? obj, Vector3 position, Quaternion rotation, int amount)
    {
        if (obj == null)
        {
            return;
        }

        m_AvailableObjects.TryAdd(obj.Name, new List<Entity>());
        m_UsedObjects.TryAdd(obj.Name, new List<Entity>());
        for (int i = 0; i < amount; i++)
        {
            Entity copy = obj.Copy(position, rotation);
            // PutAway and DestroyInternal find the lists by name, so the copy needs the template's
            // name before it is put away.
            copy.Name = obj.Name;
            PutAway(copy);
        }
    }

    protected virtual Entity InstantiateInternal(Entity template, Vector3 position, Quaternion rotation)
    {
        if (IsIgnored(template.Name))
        {
            return template.Copy(position, rotation);
        }

        if (!m_AvailableObjects.ContainsKey(template.Name))
        {
            AddObjects(template, position, rotation, 1);
        }

        List<Entity> available = m_AvailableObjects[template.Name];
        List<Entity> used = m_UsedObjects[template.Name];
        available.RemoveAll(static copy => copy == null);
        if (available.Count == 0)
        {
            used.RemoveAll(static copy => copy == null);
            // With MaxAmount 25 and 24 copies in use a new one is made; with 25 the oldest is
            // reused. A template with a fixed number reuses as soon as none is idle, but a Buffer
            // of 0 still gets one copy at the first request, because nothing is in use to take
            // back.
            if (used.Count == 0 || (used.Count < MaxAmount && !HasFixedNumber(template.Name)))
            {
                AddObjects(template, position, rotation, 1);
            }
            else
            {
                // Switched off first, so that switching it on below is a real change and the
                // enable hooks run again.
                used[0].SetActive(false);
                available.Add(used[0]);
                used.RemoveAt(0);
            }
        }

        Entity result = available[0];
        available.RemoveAt(0);
        used.Add(result);
        // Placed before it is enabled, so that code run on enabling sees the new position.
        result.Transform.SetPose(position, rotation);
        result.SetActive(true);
        return result;
    }

    protected virtual void DestroyInternal(Entity? obj, float t)
    {
        if (obj == null)
        {
            return;
        }

        bool hasPool = m_AvailableObjects.TryGetValue(obj.Name, out List<Entity>? available);
        if (IsIgnored(obj.Name) || (!hasPool && !PoolOnDestroy))
        {
            Objects.Destroy(obj, t);
            return;
        }

        if (t != 0f)
        {
            // The object may be gone when the timer fires; the null check at the top catches that.
            Timer.In(t, later => DestroyInternal((Entity?)later, 0f), obj);
            return;
        }

        if (hasPool && m_UsedObjects[obj.Name].Remove(obj))
        {
            PutAway(obj);
            return;
        }

        if (!hasPool)
        {
            // The new pool starts with a copy of the object, taken before the object itself is
            // destroyed below.
            AddObjects(obj, Vector3.Zero, Quaternion.Identity, 1);
        }
        else if (available!.Contains(obj))
        {
            // Already idle, so a second destroy must neither list it twice nor destroy it.
            return;
        }

        // It never came from here, so it can't go back.
        Objects.Destroy(obj);
    }

    private bool HasFixedNumber(string name)
    {
        foreach (zt_CustomPooledObject custom in CustomTemplates)
        {
            if (custom.Template != null && custom.Template.Name == name)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsIgnored(string name)
    {
        foreach (Entity ignored in IgnoredTemplates)
        {
            // With Axe ignored, Axe and Axe(Clone) match but Axehead doesn't.
            if (ignored != null && name.StartsWith(ignored.Name, StringComparison.Ordinal)
                && name.AsSpan(ignored.Name.Length) is "" or "(Clone)")
            {
                return true;
            }
        }

        return false;
    }

    private void PutAway(Entity copy)
    {
        copy.Transform.SetParent(Transform);
        copy.SetActive(false);
        m_AvailableObjects[copy.Name].Add(copy);
    }

    public sealed class zt_CustomPooledObject
    {
        public Entity? Template;
        public int Buffer = 15;
    }
}
