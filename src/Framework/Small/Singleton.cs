using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The base of a component type with one instance that everybody may reach: the first one made, until its end. A type may
/// say otherwise in <see cref="OnSecond"/>.
/// </summary>
public abstract class Singleton<T> : Component
    where T : Singleton<T>
{
    private static T? instance;

    /// <summary>When the scene was last searched; see <see cref="World.Awakenings"/>.</summary>
    private static int lastSearch = -1;

    private bool isMade;

    /// <summary>
    /// Also found while its level comes to life, before its own creation hook has run. None where there is no active object of
    /// the type.
    /// </summary>
    public static T? Instance
    {
        get
        {
            if (instance == null && (lastSearch != World.Awakenings || !ReferenceEquals(instance, null)))
            {
                instance = Objects.FindFirst<T>();
                lastSearch = World.Awakenings;
            }

            return instance;
        }
    }

    /// <summary>
    /// There is one whose creation hook has run. Level markers go by this: who comes to life before them hears of the level from
    /// their events, and mustn't hear of it twice.
    /// </summary>
    public static bool HasInstance => instance != null && instance.isMade;

    /// <summary>
    /// For a type that nobody puts into a level: the instance, or a new one on an object of its own that outlives the scenes.
    /// </summary>
    protected static T FindOrMake(string objectName)
    {
        T? present = Instance;
        if (present != null)
        {
            return present;
        }

        var host = new Entity(objectName);
        host.KeepAcrossScenes();
        return (T)host.Add(typeof(T));
    }

    /// <summary>Makes this the instance in place of the one before.</summary>
    protected void TakePlace() => instance = (T)this;

    /// <summary>Derived types that override this call it first.</summary>
    protected override void OnCreated()
    {
        isMade = true;
        if (instance == null)
        {
            TakePlace();
        }
        else if (instance != this)
        {
            OnSecond();
        }
    }

    /// <summary>This one was made while another is the instance. Unless overridden, it lives beside it.</summary>
    protected virtual void OnSecond()
    {
    }
}
