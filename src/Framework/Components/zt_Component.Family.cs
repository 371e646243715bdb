using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What lies round the component, found once at its creation, and how it is switched on and off with that.</summary>
public abstract partial class zt_Component
{
    /// <summary>Those of the direct child objects.</summary>
    [RunTimeOnly] public List<zt_Component> Children = new();

    /// <summary>The others of the same object.</summary>
    [RunTimeOnly] public List<zt_Component> Siblings = new();

    /// <summary>All others under the root.</summary>
    [RunTimeOnly] public List<zt_Component> Family = new();

    /// <summary>Those of this object and below, as are the sources.</summary>
    [RunTimeOnly] public List<Renderer> Renderers = new();
    [RunTimeOnly] public List<AudioSource> AudioSources = new();

    private readonly Timer.Handle m_DeactivationTimer = new();
    private Transform? m_Parent;
    private Transform? m_Root;
    private AudioSource? m_Audio;
    private Collider? m_Collider;

    public Transform? Parent
    {
        get
        {
            if (m_Parent == null)
            {
                m_Parent = Transform.Parent;
            }

            return m_Parent;
        }
    }

    public Transform Root
    {
        get
        {
            if (m_Root == null)
            {
                m_Root = Transform.Root;
            }

            return m_Root;
        }
    }

    /// <summary>The source on the same object, or none.</summary>
    public AudioSource? Audio
    {
        get
        {
            if (m_Audio == null)
            {
                m_Audio = Entity.Get<AudioSource>();
            }

            return m_Audio;
        }
    }

    /// <summary>The collider on the same object, or none.</summary>
    public Collider? Collider
    {
        get
        {
            if (m_Collider == null)
            {
                m_Collider = Entity.Get<Collider>();
            }

            return m_Collider;
        }
    }

    /// <summary>Whether the first renderer draws; setting switches them all.</summary>
    public bool Rendering
    {
        get => Renderers.Count > 0 && Renderers[0].ComponentEnabled;
        set
        {
            foreach (Renderer renderer in Renderers)
            {
                if (renderer != null)
                {
                    renderer.ComponentEnabled = value;
                }
            }
        }
    }

    /// <summary>Switches the object on, or off as soon as its sounds have ended.</summary>
    public void ActivateObject(bool setActive = true)
    {
        if (setActive)
        {
            Activate();
            foreach (zt_Component sibling in Siblings)
            {
                sibling.Activate();
            }

            VerifyRenderers();
            return;
        }

        DeactivateWhenSilent();
        foreach (zt_Component sibling in Siblings)
        {
            sibling.DeactivateWhenSilent();
        }
    }

    public virtual void Activate()
    {
        m_DeactivationTimer.Cancel();
        ActivateInternal(Entity, true);
    }

    public virtual void Deactivate() => Entity.SetActive(false);

    /// <summary>An object that is active already passes through its disable and enable hooks again.</summary>
    protected static void ActivateInternal(Entity subject, bool activate)
    {
        if (activate && subject.IsActive)
        {
            subject.SetActive(false);
        }

        subject.SetActive(activate);
    }

    /// <summary>Hides the object while one of its sounds plays out, then switches it off.</summary>
    protected void DeactivateWhenSilent()
    {
        if (this == null)
        {
            return;
        }

        if (Entity.IsSelfActive && AudioSources.Exists(static source => source != null && source.IsPlaying && !source.Loop))
        {
            Rendering = false;
            Timer.In(0.1f, DeactivateWhenSilent, m_DeactivationTimer);
            return;
        }

        Deactivate();
    }

    /// <summary>Looks for the renderers anew when those known lie elsewhere or are gone.</summary>
    protected void VerifyRenderers()
    {
        if (Renderers.Count > 0 && (Renderers[0] == null || !zt_Utility.IsDescendant(Renderers[0].Transform, Transform)))
        {
            CacheRenderers();
        }
    }

    private void CacheRelatives()
    {
        Children.Clear();
        foreach (zt_Component found in Entity.GetAllInChildren<zt_Component>(includeInactive: true))
        {
            if (ReferenceEquals(found.Transform.Parent, Transform))
            {
                Children.Add(found);
            }
        }

        Siblings.Clear();
        Entity.GetAll(Siblings);
        Siblings.Remove(this);

        Family.Clear();
        Root.Entity.GetAllInChildren(Family, includeInactive: true);
        Family.Remove(this);

        CacheRenderers();
        AudioSources.Clear();
        Entity.GetAllInChildren(AudioSources, includeInactive: true);
    }

    private void CacheRenderers()
    {
        Renderers.Clear();
        Entity.GetAllInChildren(Renderers, includeInactive: true);
    }
}
