using Emberwold.Engine;

namespace Emberwold;

internal static class FactExtensions
{
    /// <summary>The fact in the game in progress; one that is missing or of another kind is an error.</summary>
    public static T? Find<T>(this DatabaseVaribleReference? reference, object asker, string error = "Can't get variable")
        where T : class
    {
        if (reference?.Variable is T fact)
        {
            return fact;
        }

        Log.Error(error, asker);
        return null;
    }
}
