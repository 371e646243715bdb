using Emberwold.Engine;

namespace Emberwold;

/// <summary>The base of a component type with one instance that everybody may reach.</summary>
public abstract class Singleton<T> : Component
    where T : Singleton<T>
{
    private static T? instance;

    /// <summary>
    /// The first one created, or after its end the first active one in the scene. None when there is no such object: compare
    /// with null where it may be missing.
    /// </summary>
    public static T Instance
    {
        get
        {
            if (instance == null)
            {
                instance = Objects.FindFirst<T>();
            }

            return instance!;
        }
    }

    /// <summary>Makes this the instance, also where there is one already.</summary>
    protected void TakePlace() => instance = (T)this;

    /// <summary>Derived types that override this call it first.</summary>
    protected override void OnCreated()
    {
        if (instance == null)
        {
            instance = (T)this;
        }
    }
}
