namespace Emberwold;

/// <summary>An activity with an argument, which its methods read from <see cref="zt_Activity.Argument"/>.</summary>
public class zt_Activity<T>(string name) : zt_Activity(name)
{
    public bool TryStart(T argument)
    {
        if (Active)
        {
            return false;
        }

        Argument = argument;
        return TryStart(true);
    }
}
